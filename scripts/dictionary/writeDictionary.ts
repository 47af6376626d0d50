import { mkdirSync, renameSync, rmSync } from 'node:fs';
import { dirname } from 'node:path';
import Sqlite from 'better-sqlite3';

type Cell = string | null;

/**
 * Writes a database with the table `dictionary`, and the licences of what it is made from beside it: the same rows give
 * the same bytes, and a broken run leaves no file.
 */
export function writeDictionary(path: string, columns: string[], rows: Iterable<Cell[]>, licences: string[]): void {
  const unfinished = `${path}.part`;
  mkdirSync(dirname(path), { recursive: true });
  rmSync(unfinished, { force: true });
  const db = new Sqlite(unfinished);
  db.pragma('journal_mode = OFF');
  db.exec(`CREATE TABLE dictionary (id INTEGER PRIMARY KEY, ${columns.map((name) => `${name} TEXT`).join(', ')})`);
  const insert = db.prepare(
    `INSERT INTO dictionary (${columns.join(', ')}) VALUES (${columns.map(() => '?').join(', ')})`,
  );
  db.transaction(() => {
    for (const row of rows) insert.run(row);
  })();
  db.exec('CREATE TABLE licence (text TEXT)');
  for (const licence of licences) db.prepare('INSERT INTO licence VALUES (?)').run(licence);
  db.exec(`CREATE INDEX dictionary_headword ON dictionary (${columns[0]}); ANALYZE; VACUUM`);
  db.close();
  renameSync(unfinished, path);
}
