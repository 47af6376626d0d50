import { createFolder, getCacheFolder, moveFile, readTextFile, writeTextFile } from '@/platform/files';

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

/** The file gets its name only when it is whole: a full device, or the end of the app, would leave half of it. */
export async function writeCacheFile(uri: string | null, text: string): Promise<void> {
  if (!uri) throw new Error('There is no cache folder');
  createFolder(uri.slice(0, uri.lastIndexOf('/')));
  await writeTextFile(`${uri}.part`, text);
  await moveFile(`${uri}.part`, uri);
}
