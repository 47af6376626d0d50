import { logger } from '@/core/logger';
import { createFolder, deleteFile, downloadFile, listFolder, moveFile } from '@/platform/files';
import { canUnzip, unzip } from '@/platform/zip';
import { replaceEnglishDictionaryFile } from './dictionaryDatabases';
import { useDictionaryStore } from './dictionaryStore';
import {
  ENGLISH_DICT_DB_NAME,
  ENGLISH_DICT_DIRECT_DB_URL,
  ENGLISH_DICT_ZIP_URL,
  getEnglishDictDbFile,
  getEnglishDictSqliteDirectory,
  getEnglishDictWorkFolder,
  isEnglishDictFilePresent,
} from './englishDictionaryFile';

const ARRIVED = 0.98;
const UNPACKED = 0.99;

/** Fetches the English–English dictionary and puts it in place, once at a time. Never fails: the store tells how it went. */
export async function downloadEnglishDictionary(): Promise<void> {
  const store = useDictionaryStore.getState();
  if (store.englishDictDownloading) return;
  store.setEnglishDictDownloading(true);
  store.setEnglishDictProgress(0);
  store.setEnglishDictError(null);

  let workFolder: string | null = null;
  try {
    workFolder = getEnglishDictWorkFolder();
    await deleteFile(workFolder); // left over from a download that the app's end cut off
    createFolder(workFolder);

    const source = canUnzip() ? await fetchArchive(workFolder) : await fetchDatabase(workFolder);
    advanceTo(UNPACKED);
    await replaceEnglishDictionaryFile(source, () => install(source));
    store.setEnglishDictProgress(1);
    store.setEnglishDictReady(true);
    store.setEnglishDictError(null);
  } catch (error) {
    // A dictionary that was there before still is.
    store.setEnglishDictReady(isEnglishDictFilePresent());
    store.setEnglishDictError(error instanceof Error ? error.message : 'Failed to prepare English dictionary.');
    logger.error('Dictionary', 'English dictionary download failed', error);
  } finally {
    if (workFolder) await deleteFile(workFolder).catch(() => undefined);
    store.setEnglishDictDownloading(false);
  }
}

async function fetchArchive(workFolder: string): Promise<string> {
  const archive = `${workFolder}english_dict.zip`;
  await fetchFile(ENGLISH_DICT_ZIP_URL, archive, 'English dictionary zip download failed.');
  advanceTo(ARRIVED);
  const unpacked = `${workFolder}unzipped/`;
  createFolder(unpacked);
  await unzip(archive, unpacked.slice(0, -1));
  const database = findDatabase(unpacked);
  if (!database) throw new Error('No .db file found in downloaded archive.');
  return database;
}

async function fetchDatabase(workFolder: string): Promise<string> {
  const database = workFolder + ENGLISH_DICT_DB_NAME;
  await fetchFile(ENGLISH_DICT_DIRECT_DB_URL, database, 'English dictionary download failed.');
  return database;
}

async function fetchFile(url: string, uri: string, failure: string): Promise<void> {
  const result = await downloadFile(url, uri, (written, expected) => {
    if (expected > 0)
      useDictionaryStore.getState().setEnglishDictProgress(Math.min(Math.max(written / expected, 0), 1));
  });
  if (!result?.uri || result.status < 200 || result.status >= 300) throw new Error(failure);
}

/** The first database in the order of the folder's list; a folder in it is searched at its place. */
function findDatabase(folder: string): string | null {
  for (const { name, isFolder: isInnerFolder } of listFolder(folder)) {
    const found = isInnerFolder ? findDatabase(`${folder}${name}/`) : /\.db$/i.test(name) ? folder + name : null;
    if (found) return found;
  }
  return null;
}

async function install(source: string): Promise<void> {
  getEnglishDictSqliteDirectory();
  const target = getEnglishDictDbFile();
  // What SQLite noted beside the old file must not be applied to the new one.
  for (const suffix of ['-wal', '-shm', '-journal']) await deleteFile(target + suffix);
  await moveFile(source, target);
}

function advanceTo(progress: number): void {
  const { englishDictProgress, setEnglishDictProgress } = useDictionaryStore.getState();
  setEnglishDictProgress(Math.max(englishDictProgress, progress));
}
