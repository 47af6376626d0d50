import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { createBackend, isDamage, openDatabase } from './backend';
import { settings } from './settings';

// Forgets everything and makes the ready learners anew, also under a backend that is running.
try {
  emptyTables();
} catch (error) {
  if (!isDamage(error)) throw error;
  for (const ending of ['', '-wal', '-shm']) rmSync(join(settings.dataFolder, `noka.db${ending}`), { force: true });
}
rmSync(join(settings.dataFolder, 'store'), { recursive: true, force: true });

await createBackend(settings);
console.log('The backend has forgotten everything; the ready learners are back.');

function emptyTables(): void {
  const db = openDatabase(settings.dataFolder);
  const tables = db
    .prepare("select name from sqlite_master where type = 'table' and name not like 'sqlite_%' and name <> 'secret'")
    .pluck()
    .all() as string[];
  db.pragma('foreign_keys = OFF');
  db.transaction(() => {
    for (const table of tables) db.exec(`delete from "${table}"`);
  })();
  db.close();
}
