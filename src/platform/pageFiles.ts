/**
 * A browser gives a page no folders of its own. Files at work are held in memory, finished databases go to the
 * database worker, and a small list of those answers at once whether one is there.
 */
export const DOCUMENTS_FOLDER = 'page:/documents/';
const DATABASES_FOLDER = `${DOCUMENTS_FOLDER}SQLite/`;
const LIST_KEY = 'noka.databaseFiles';

export const heldFiles = new Map<string, Uint8Array<ArrayBuffer>>();

/** The name under which the worker keeps a file of the database folder, null for other files. */
export const storedDatabaseName = (uri: string): string | null =>
  uri.startsWith(DATABASES_FOLDER) ? uri.slice(DATABASES_FOLDER.length) : null;

export const getStoredSize = (name: string): number | null => readList()[name] ?? null;

export function noteStoredSize(name: string, size: number | null): void {
  const { [name]: _, ...others } = readList();
  const list = size === null ? others : { ...others, [name]: size };
  localStorage.setItem(LIST_KEY, JSON.stringify(list));
}

function readList(): Record<string, number> {
  try {
    return JSON.parse(localStorage.getItem(LIST_KEY) ?? '{}');
  } catch {
    return {};
  }
}
