export type Param = string | number | boolean | null | Uint8Array;

interface Statement {
  executeAsync(params: Param[]): Promise<unknown>;
  finalizeAsync(): Promise<void>;
}

/** The part of an SQLite connection that the app uses; expo-sqlite's database fits it as it is. */
export interface Db {
  execAsync(sql: string): Promise<void>;
  runAsync(sql: string, params: Param[]): Promise<{ changes: number; lastInsertRowId: number }>;
  getFirstAsync<T>(sql: string, params: Param[]): Promise<T | null>;
  getAllAsync<T>(sql: string, params: Param[]): Promise<T[]>;
  /** For a statement that runs many times in a row. */
  prepareAsync(sql: string): Promise<Statement>;
  closeAsync(): Promise<void>;
}

/**
 * Runs the statements of `task` as one transaction. Call it from inside a task of the connection's queue
 * (`runSerializedDbAccess`): the queue keeps two transactions from meeting on one connection.
 */
export async function inTransaction<T>(db: Db, task: () => Promise<T>): Promise<T> {
  if (beingSetUp.has(db)) return task();
  await db.execAsync('BEGIN IMMEDIATE');
  try {
    const value = await task();
    await db.execAsync('COMMIT');
    return value;
  } catch (error) {
    await db.execAsync('ROLLBACK').catch(() => undefined); // SQLite may have rolled back by itself
    throw error;
  }
}

const beingSetUp = new WeakSet<Db>();

/**
 * Makes one transaction of all those of `task`: each costs a write to the disk, and the first screen waits for them. Only
 * for a connection that nobody else has yet.
 */
export async function setUpInOneTransaction(db: Db, task: () => Promise<void>): Promise<void> {
  await inTransaction(db, async () => {
    beingSetUp.add(db);
    try {
      await task();
    } finally {
      beingSetUp.delete(db);
    }
  });
}
