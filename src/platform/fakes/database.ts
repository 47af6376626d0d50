import Sqlite from 'better-sqlite3';
import type { Db, Param } from '../databaseTypes';

const files = new Map<string, Sqlite.Database>();

/** A real SQLite database that lives in memory until `forgetDatabases`, also over a close and a new open. */
export async function openDb(name: string): Promise<Db> {
  const raw = files.get(name) ?? new Sqlite(':memory:');
  files.set(name, raw);
  return wrapSqlite(raw, () => undefined);
}

/** A database of its own for one test. */
export const memoryDb = (): Db => {
  const raw = new Sqlite(':memory:');
  return wrapSqlite(raw, () => raw.close());
};

export function forgetDatabases() {
  for (const raw of files.values()) raw.close();
  files.clear();
}

/** Puts the app's own database interface over a better-sqlite3 connection. */
export function wrapSqlite(raw: Sqlite.Database, close: () => void): Db {
  const bind = (params: Param[]) =>
    params.map((value) =>
      typeof value === 'boolean' ? Number(value) : value instanceof Uint8Array ? Buffer.from(value) : value,
    );
  return {
    async execAsync(sql) {
      attempt(() => raw.exec(sql));
    },
    async runAsync(sql, params) {
      const done = attempt(() => raw.prepare(sql).run(...bind(params)));
      return { changes: done.changes, lastInsertRowId: Number(done.lastInsertRowid) };
    },
    async getFirstAsync<T>(sql: string, params: Param[]) {
      return (attempt(() => raw.prepare(sql).get(...bind(params))) as T | undefined) ?? null;
    },
    async getAllAsync<T>(sql: string, params: Param[]) {
      return attempt(() => raw.prepare(sql).all(...bind(params))) as T[];
    },
    async prepareAsync(sql) {
      const statement = attempt(() => raw.prepare(sql));
      return {
        executeAsync: async (params) => attempt(() => statement.run(...bind(params))),
        finalizeAsync: async () => undefined,
      };
    },
    async closeAsync() {
      close();
    },
  };
}

/** The library's errors belong to the first test file of the process: to the next one they would be no `Error`. */
function attempt<T>(statement: () => T): T {
  try {
    return statement();
  } catch (error) {
    const { code, message } = error as { code?: string; message: string };
    throw new Error(code ? `${code}: ${message}` : message);
  }
}
