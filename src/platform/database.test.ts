/*
 * Checks on a real file that `openDb` empties the write-ahead log an earlier connection left, and
 * that later writes keep it small. The mocked expo-sqlite opens that same file through
 * better-sqlite3, so the log can be measured on disk.
 */
import { mkdtempSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import Sqlite from 'better-sqlite3';
import { openDb } from './database';
import { wrapSqlite } from './fakes/database';

const folder = mkdtempSync(join(tmpdir(), 'noka-database-'));
const file = join(folder, 'cards.db');
const kilobytesBeside = () => statSync(`${file}-wal`).size / 1024;

const mockOpen = async () => {
  const raw = new Sqlite(file);
  return wrapSqlite(raw, () => raw.close());
};
jest.mock('expo-sqlite', () => ({ openDatabaseAsync: () => mockOpen() }));

afterAll(() => rmSync(folder, { recursive: true }));

it('takes little room beside the database, and gives back what an earlier run has taken', async () => {
  // Stays open until the end: when the last connection closes, SQLite takes in the log and deletes
  // it.
  const earlier = new Sqlite(file);
  earlier.exec('PRAGMA journal_mode=WAL; CREATE TABLE cards (word TEXT)');
  const add = earlier.prepare('INSERT INTO cards VALUES (?)');
  for (let count = 0; count < 600; count++) add.run('word '.repeat(100));
  expect(kilobytesBeside()).toBeGreaterThan(1000);

  const db = await openDb('cards.db');
  expect(kilobytesBeside()).toBe(0);
  for (let count = 0; count < 600; count++) await db.runAsync('INSERT INTO cards VALUES (?)', ['word '.repeat(100)]);
  // At SQLite's usual 4 KB a page, taking the log in at 16 pages keeps it near 64 KB.
  expect(kilobytesBeside()).toBeLessThan(200);
  await db.closeAsync();
  earlier.close();
});
