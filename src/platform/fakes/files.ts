/*
 * Gives the app real files in a temporary folder and a network that answers from a map. The first
 * request for the documents folder creates the folder, and later ones share it until `forgetFiles`
 * removes it. The file functions take `file:` addresses and turn them into paths. `downloadFile`
 * looks its address up in `downloads`, reports progress and writes the body, while `documents`
 * decides whether a folder is offered and whether text writes fail.
 */
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import type { DownloadResult, FolderEntry, OnDownloadProgress } from '../fileTypes';

/** Real files below a folder of the computer that lasts until `forgetFiles`. */
let root: string | null = null;
const PREFIX = 'noka-files-';

/** What the network answers under an address. */
export const downloads = new Map<string, { body?: Uint8Array; status?: number; hidesSize?: boolean; error?: Error }>();
export const requestedDownloads: string[] = [];

/** What the device gives the app: no folder at all, or no room for more than half a text. */
export const documents = { areAvailable: true, areFull: false };

/**
 * Empties the shared objects in place, because importers hold references to them. The next request
 * for the documents folder makes a new one, so older addresses no longer lead to files.
 */
export function forgetFiles(): void {
  if (root) rmSync(root, { recursive: true, force: true });
  root = null;
  downloads.clear();
  requestedDownloads.length = 0;
  Object.assign(documents, { areAvailable: true, areFull: false });
}

export function getDocumentsFolder(): string | null {
  // The folder is made even while `areAvailable` is false; just the answer becomes null.
  root ??= createRoot();
  return documents.areAvailable ? `${pathToFileURL(root).href}/` : null;
}

export function getCacheFolder(): string | null {
  const folder = getDocumentsFolder();
  // This only names the folder: a write below it fails until `createFolder` has made it.
  return folder && `${folder}cache/`;
}

function createRoot(): string {
  // Jest tells a module nothing of the end, so each run clears away what older ones left.
  for (const name of readdirSync(tmpdir())) {
    const folder = join(tmpdir(), name);
    // Old means unchanged for more than an hour (3,600,000 ms), so a younger folder of a parallel
    // run stays. A folder that vanished meanwhile gets time 0 and counts as old; `force` lets its
    // removal pass.
    const isOld = () => Date.now() - (statSync(folder, { throwIfNoEntry: false })?.mtimeMs ?? 0) > 3_600_000;
    if (name.startsWith(PREFIX) && isOld()) rmSync(folder, { recursive: true, force: true });
  }
  return mkdtempSync(join(tmpdir(), PREFIX));
}

export function getFileSize(uri: string): number | null {
  const stat = statSync(fileURLToPath(uri), { throwIfNoEntry: false });
  // An empty file gives 0 and a missing one null, so a caller that just checks for a truthy size
  // treats both alike.
  return stat?.isFile() ? stat.size : null;
}

export const isFolder = (uri: string): boolean => existsSync(fileURLToPath(uri));

export function createFolder(uri: string): void {
  mkdirSync(fileURLToPath(uri), { recursive: true });
}

export const listFolder = (uri: string): FolderEntry[] =>
  readdirSync(fileURLToPath(uri), { withFileTypes: true }).map((entry) => ({
    name: entry.name,
    isFolder: entry.isDirectory(),
  }));

export async function downloadFile(
  url: string,
  uri: string,
  onProgress: OnDownloadProgress,
): Promise<DownloadResult | undefined> {
  requestedDownloads.push(url);
  // An address without a prepared answer gets status 404 and an empty body, which is still written
  // to the file.
  const answer = downloads.get(url) ?? { status: 404 };
  const body = answer.body ?? Buffer.from('');
  const expected = answer.hidesSize ? -1 : body.length;
  // A body of 5 bytes reports 2 and then 5. A prepared `error` strikes between the two, before
  // anything is written.
  onProgress(Math.floor(body.length / 2), expected);
  if (answer.error) throw answer.error;
  onProgress(body.length, expected);
  writeFileSync(fileURLToPath(uri), body);
  return { status: answer.status ?? 200, uri };
}

export const readTextFile = async (uri: string): Promise<string> => readFileSync(fileURLToPath(uri), 'utf8');
export async function writeTextFile(uri: string, text: string): Promise<void> {
  // A full disk keeps the first half and then fails: of 5 characters, 2 are left in the file.
  writeFileSync(fileURLToPath(uri), documents.areFull ? text.slice(0, text.length / 2) : text);
  if (documents.areFull) throw new Error('No space left on device');
}

export async function moveFile(from: string, to: string): Promise<void> {
  renameSync(fileURLToPath(from), fileURLToPath(to));
}

export async function deleteFile(uri: string): Promise<void> {
  // A missing file is no error, and a folder goes with all it holds.
  rmSync(fileURLToPath(uri), { recursive: true, force: true });
}

/** For tests that lay a file or look into one. */
export const writeFile = (uri: string, content: Uint8Array | string): void =>
  writeFileSync(fileURLToPath(uri), content);
export const readFile = (uri: string): Buffer => readFileSync(fileURLToPath(uri));
