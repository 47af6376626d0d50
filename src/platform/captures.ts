import { getPendingResultAsync } from 'expo-image-picker';
import { deleteFile, getCacheFolder } from './files';

// What the learner records, photographs or chooses. The libraries leave it in folders of their own.

export const deleteRecordings = (): Promise<void> => deleteCached('Audio');

export async function deleteCaptures(): Promise<void> {
  // A picture that nobody has asked for yet would be given to the next learner.
  await getPendingResultAsync().catch(() => undefined);
  await Promise.all([deleteRecordings(), deleteCached('ImagePicker')]);
}

async function deleteCached(name: string): Promise<void> {
  const cache = getCacheFolder();
  if (cache) await deleteFile(`${cache}${name}/`);
}
