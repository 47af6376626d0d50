import { openDatabaseAsync } from 'expo-sqlite';
import type { Db } from './databaseTypes';

/**
 * Changes are written beside the database, and taken in when there are so many pages of them. By itself SQLite lets 4 MB
 * come together. Where a phone is nearly full, that takes the last room, and nothing more can be saved.
 */
const MOST_PAGES_BESIDE = 16;

/** Opens (or creates) the database file `name` among the app's databases. Nobody else can have it on a phone. */
export async function openDb(name: string, _onElsewhere?: () => void): Promise<Db> {
  const db = await openDatabaseAsync(name);
  await db.execAsync(
    `PRAGMA journal_mode=WAL; PRAGMA synchronous=NORMAL; PRAGMA wal_autocheckpoint=${MOST_PAGES_BESIDE}`,
  );
  // Gives back the room that the last run has taken beside it. Where there is none left even for that, all stays readable.
  await db.execAsync('PRAGMA wal_checkpoint(TRUNCATE)').catch(() => undefined);
  return db;
}
