import shippedDictionary from '@assets/db/words_en_fa.db';
import { Asset } from 'expo-asset';
import { copyAsync } from 'expo-file-system/legacy';
import { openDatabaseAsync } from 'expo-sqlite';
import type { Db } from './databaseTypes';
import { deleteFile, getFileSize, moveFile } from './files';

/**
 * Copies the dictionary that ships with the app to `uri`, unless a file is there. It gets its name only when it is
 * complete, so that a copy cut off by a full disk or a killed app is made anew.
 */
export async function importDatabaseIfMissing(uri: string): Promise<void> {
  if (getFileSize(uri)) return;
  const { localUri } = await Asset.fromModule(shippedDictionary).downloadAsync();
  if (!localUri) throw new Error('The dictionary is missing in the app package');
  const part = `${uri}.part`;
  try {
    await copyAsync({ from: localUri, to: part });
    await moveFile(part, uri);
  } catch (error) {
    await deleteFile(part).catch(() => undefined); // it would take the last room from the learner's cards
    throw error;
  }
}

/** Opens a finished database file that is only read, on a connection of its own. */
export const openDictionaryFile = (folder: string, name: string): Promise<Db> =>
  openDatabaseAsync(name, { enableChangeListener: false, useNewConnection: true }, folder);
