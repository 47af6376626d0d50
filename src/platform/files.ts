import { Directory, File } from 'expo-file-system';
import {
  cacheDirectory,
  createDownloadResumable,
  deleteAsync,
  documentDirectory,
  moveAsync,
  writeAsStringAsync,
} from 'expo-file-system/legacy';
import type { DownloadResult, FolderEntry, OnDownloadProgress } from './fileTypes';

/** The address of the app's own folder, ending in "/"; the addresses of all files below begin with it. */
export const getDocumentsFolder = (): string | null => documentDirectory;

/** The same for files that the system may delete when it needs room. */
export const getCacheFolder = (): string | null => cacheDirectory;

/** The size in bytes, null when there is no such file. */
export function getFileSize(uri: string): number | null {
  const file = new File(uri);
  return file.exists ? file.size : null;
}

export const isFolder = (uri: string): boolean => new Directory(uri).exists;

/** Creates the folder and those above it; one that is there stays as it is. */
export const createFolder = (uri: string): void => new Directory(uri).create({ intermediates: true, idempotent: true });

export const listFolder = (uri: string): FolderEntry[] =>
  new Directory(uri).list().map((entry) => ({ name: entry.name, isFolder: entry instanceof Directory }));

export const downloadFile = (url: string, uri: string, onProgress: OnDownloadProgress) =>
  createDownloadResumable(url, uri, {}, ({ totalBytesWritten, totalBytesExpectedToWrite }) =>
    onProgress(totalBytesWritten, totalBytesExpectedToWrite),
  ).downloadAsync() satisfies Promise<DownloadResult | undefined>;

export const readTextFile = (uri: string): Promise<string> => new File(uri).text();

/** Its folder must be there. */
export const writeTextFile = (uri: string, text: string): Promise<void> => writeAsStringAsync(uri, text);

/** Takes the place of a file that is already there, in one step. */
export const moveFile = (from: string, to: string): Promise<void> => moveAsync({ from, to });

/** Deletes a file, or a folder with all it holds; nothing happens when there is none. */
export const deleteFile = (uri: string): Promise<void> => deleteAsync(uri, { idempotent: true });
