import { copyFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import Sqlite from 'better-sqlite3';
import type { Db } from '../databaseTypes';
import { wrapSqlite } from './database';
import { getFileSize } from './files';

/** The dictionary in the app package, and what became of it; `error` stands for a full disk. */
export const shipped = { path: 'assets/db/words_en_fa.db', copies: 0, error: null as Error | null };

/** The names of the files opened so far; `opened.fault` is called before each and may throw. */
export const opened = { names: [] as string[], fault: null as ((name: string) => void) | null };

export async function importDatabaseIfMissing(uri: string): Promise<void> {
  if (getFileSize(uri)) return;
  if (shipped.error) throw shipped.error;
  shipped.copies += 1;
  copyFileSync(shipped.path, fileURLToPath(uri));
}

export async function openDictionaryFile(folder: string, name: string): Promise<Db> {
  opened.names.push(name);
  opened.fault?.(name);
  const raw = new Sqlite(fileURLToPath(folder + name));
  return wrapSqlite(raw, () => raw.close());
}
