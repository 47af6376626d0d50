import { createFolder, deleteFile, getCacheFolder, moveFile, readTextFile, writeTextFile } from '@/platform/files';

/** The address of a file in the app's own part of the cache folder; null where a device has no such folder. */
export function cacheFileUri(...path: string[]): string | null {
  const folder = getCacheFolder();
  return folder && `${folder}noka/${path.map(sanitizePathSegment).join('/')}.json`;
}

const sanitizePathSegment = (id: string): string => id.trim().replace(/[^\w-]/g, '_') || 'unknown';

/** Null when the file is missing, blank or cannot be read. */
export async function readCacheFile(uri: string | null): Promise<string | null> {
  const text = uri && (await readTextFile(uri).catch(() => null));
  return text?.trim() ? text : null;
}

/**
 * The file gets its name only when it is whole: the end of the app would leave half of it. So would a full device, where
 * that half then takes the last room from the learner's cards.
 */
export async function writeCacheFile(uri: string | null, text: string): Promise<void> {
  if (!uri) throw new Error('There is no cache folder');
  const part = `${uri}.part`;
  createFolder(uri.slice(0, uri.lastIndexOf('/')));
  try {
    await writeTextFile(part, text);
    await moveFile(part, uri);
  } catch (error) {
    await deleteFile(part).catch(() => undefined);
    throw error;
  }
}
