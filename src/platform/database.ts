import { openDatabaseAsync } from 'expo-sqlite';
import type { Db } from './databaseTypes';

/** Opens (or creates) the database file `name` among the app's databases. Nobody else can have it on a phone. */
export async function openDb(name: string, _onElsewhere?: () => void): Promise<Db> {
  const db = await openDatabaseAsync(name);
  await db.execAsync('PRAGMA journal_mode=WAL; PRAGMA synchronous=NORMAL');
  return db;
}
