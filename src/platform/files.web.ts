/*
 * Keeps files as bytes in the page's memory, under their full addresses, while addresses that name
 * a database belong to the database worker. A download always lands in memory first; `moveFile` to
 * a database address then imports it.
 */
import { callDatabaseWorker } from './database.web';
import type { DownloadResult, FolderEntry, OnDownloadProgress } from './fileTypes';
import { DOCUMENTS_FOLDER, getStoredSize, heldFiles, noteStoredSize, storedDatabaseName } from './pageFiles';

export const getDocumentsFolder = (): string | null => DOCUMENTS_FOLDER;

/** None: files held in memory are gone with the page. Who finds no folder keeps its texts in the user database. */
export const getCacheFolder = (): string | null => null;

export function getFileSize(uri: string): number | null {
  const database = storedDatabaseName(uri);
  // An empty file gives 0, since only a missing one falls through to null.
  return database ? getStoredSize(database) : (heldFiles.get(uri)?.length ?? null);
}

/** Folders are only the beginnings of names here. */
export const isFolder = (_uri: string): boolean => true;
export const createFolder = (_uri: string): void => undefined;

export function listFolder(uri: string): FolderEntry[] {
  const entries = new Map<string, FolderEntry>();
  for (const path of heldFiles.keys()) {
    if (!path.startsWith(uri)) continue;
    // For the folder "x/", the path "x/a/b.txt" gives the name "a" with "b.txt" below it, so "a"
    // is a folder. Further files under "a" fall on the same map key.
    const [name = '', ...below] = path.slice(uri.length).split('/');
    entries.set(name, { name, isFolder: below.length > 0 });
  }
  return [...entries.values()];
}

export async function downloadFile(url: string, uri: string, onProgress: OnDownloadProgress): Promise<DownloadResult> {
  const response = await fetch(url);
  const expected = Number(response.headers.get('Content-Length') ?? 0);
  const chunks: Uint8Array<ArrayBuffer>[] = [];
  let written = 0;
  const reader = response.body?.getReader();
  // Ends at the first part without a value, which is also the case at once when the answer has no
  // body.
  for (let part = await reader?.read(); part?.value; part = await reader?.read()) {
    chunks.push(part.value);
    written += part.value.length;
    onProgress(written, expected);
  }
  // Reached only when the body was read to its end. The bytes are kept whatever the status, so a
  // caller has to look at `status`.
  heldFiles.set(uri, new Uint8Array(await new Blob(chunks).arrayBuffer()));
  return { status: response.status, uri };
}

export async function readTextFile(uri: string): Promise<string> {
  const bytes = heldFiles.get(uri);
  if (!bytes) throw new Error(`There is no file ${uri}`);
  return new TextDecoder().decode(bytes);
}

export async function writeTextFile(uri: string, text: string): Promise<void> {
  heldFiles.set(uri, new TextEncoder().encode(text));
}

export async function moveFile(from: string, to: string): Promise<void> {
  const bytes = heldFiles.get(from);
  if (!bytes) throw new Error(`There is no file ${from}`);
  const database = storedDatabaseName(to);
  if (database) {
    await callDatabaseWorker('importFile', { name: database, bytes });
    noteStoredSize(database, bytes.length);
  } else {
    heldFiles.set(to, bytes);
  }
  // Comes last, so that a failed import leaves the source in place for another try.
  heldFiles.delete(from);
}

export async function deleteFile(uri: string): Promise<void> {
  const database = storedDatabaseName(uri);
  if (database) {
    await callDatabaseWorker('remove', { name: database });
    noteStoredSize(database, null);
  }
  // The added slash keeps "a/b" from taking "a/bc" with it.
  const folder = uri.endsWith('/') ? uri : `${uri}/`;
  for (const path of heldFiles.keys()) if (path === uri || path.startsWith(folder)) heldFiles.delete(path);
}
