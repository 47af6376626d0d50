/*
 * Fixes the name, addresses and folder of the English dictionary file and tells whether the file
 * is there. The folder is created by the first call that asks for it and then remembered in
 * `directory`. Asking for the path of the file creates nothing, so a presence check leaves the
 * disk as it was.
 */
import { toUploadUrl } from '@/core/objectStorage';
import { createFolder, getDocumentsFolder, getFileSize, isFolder } from '@/platform/files';

export const ENGLISH_DICT_DB_NAME = 'words_en_en.db';
export const ENGLISH_DICT_DIRECT_DB_URL = toUploadUrl(ENGLISH_DICT_DB_NAME);
export const ENGLISH_DICT_ZIP_URL = `${ENGLISH_DICT_DIRECT_DB_URL}.zip`;

let directory: string | null = null;

/** Where a download is unpacked. */
export const getEnglishDictWorkFolder = (): string => `${documentsUri()}english-dict-download/`;

/** The folder of the dictionary databases, created when it is missing. */
export function getEnglishDictSqliteDirectory(): string {
  directory ??= createDirectory();
  return directory;
}

/** Its address, ending in "/". */
export const getEnglishDictSqliteDirUri = getEnglishDictSqliteDirectory;

export const getEnglishDictDbFile = (): string => (directory ?? directoryUri()) + ENGLISH_DICT_DB_NAME;

/**
 * An empty file counts as absent, and so does one whose path or size cannot be read.
 */
export function isEnglishDictFilePresent(): boolean {
  try {
    return (getFileSize(getEnglishDictDbFile()) ?? 0) > 0;
  } catch {
    return false;
  }
}

function createDirectory(): string {
  const uri = directoryUri();
  try {
    createFolder(uri);
  } catch (error) {
    // When creation throws but the folder exists, it is used. Otherwise `directory` stays null and
    // the next call tries again.
    if (!isFolder(uri)) throw error;
  }
  return uri;
}

const directoryUri = () => `${documentsUri()}SQLite/`;

function documentsUri(): string {
  const documents = getDocumentsFolder();
  if (!documents) throw new Error('FileSystem document directory is unavailable.');
  return documents;
}
