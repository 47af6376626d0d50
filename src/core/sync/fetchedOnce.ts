import { createStore } from 'zustand/vanilla';
import type { Db } from '@/platform/databaseTypes';
import { logger } from '../logger';
import { runSerializedDbAccess } from '../sqliteQueue';

/** The names of what has been fetched once for the learner whose data is on this device, as in the table. */
export const fetchedOnce = createStore<{ names: string[] }>(() => ({ names: [] }));

/** Reads them before any screen asks. For each name, `confirmed` has rows that only the backend can have confirmed. */
export function initFetchedOnce(db: Db, confirmed: Record<string, string>): Promise<void> {
  // Older versions kept no such table. Where one has left rows that the backend knows, it had fetched the others, too.
  const older = Object.entries(confirmed).map(
    ([name, rows]) => `SELECT '${name}' AS name WHERE EXISTS (SELECT 1 FROM ${rows})`,
  );
  return runSerializedDbAccess(async () => {
    await db.execAsync(`CREATE TABLE IF NOT EXISTS fetched_once AS ${older.join(' UNION ALL ')}`);
    const rows = await db.getAllAsync<{ name: string }>('SELECT name FROM fetched_once', []);
    fetchedOnce.setState({ names: rows.map(({ name }) => name) });
  });
}

/** It goes with the learner's data. */
export function forgetFetchedOnce(db: Db): Promise<void> {
  return runSerializedDbAccess(async () => {
    fetchedOnce.setState({ names: [] });
    await db.execAsync('DELETE FROM fetched_once');
  });
}

export async function rememberFetchedOnce(db: Db, name: string, isStillHere: () => boolean): Promise<void> {
  if (fetchedOnce.getState().names.includes(name)) return;
  try {
    await runSerializedDbAccess(async () => {
      if (!isStillHere()) return;
      fetchedOnce.setState(({ names }) => ({ names: [...names, name] }));
      await db.runAsync('INSERT INTO fetched_once VALUES (?)', [name]);
    });
  } catch (error) {
    logger.warn('FirstFetch', `that all ${name} are here is known until the app ends only`, error);
  }
}
