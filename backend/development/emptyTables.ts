import type { Database } from 'better-sqlite3';

/** Forgets everybody and all that they have done. The key that signs sessions stays, as a running backend goes on using it. */
export function emptyTables(db: Database): void {
  const tables = db
    .prepare("select name from sqlite_master where type = 'table' and name not like 'sqlite_%' and name <> 'secret'")
    .pluck()
    .all() as string[];
  db.pragma('foreign_keys = OFF');
  db.transaction(() => {
    for (const table of tables) db.exec(`delete from "${table}"`);
  })();
  db.pragma('foreign_keys = ON');
}
