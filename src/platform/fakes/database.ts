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

/** What a connection has for itself ends with it: after this it is like the one of the next start. */
export async function connectAnew(db: Db): Promise<void> {
  const own = await db.getAllAsync<{ type: string; name: string }>('SELECT type, name FROM temp.sqlite_master', []);
  for (const { type, name } of own) await db.execAsync(`DROP ${type} temp.${name}`);
}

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
