import { rmSync } from 'node:fs';
import { join } from 'node:path';
import { createBackend, isDamage, openDatabase } from './backend';
import { emptyTables } from './development/emptyTables';
import { settings } from './settings';

// Forgets everything and makes the ready learners anew, also under a backend that is running.
try {
  const db = openDatabase(settings.dataFolder);
  emptyTables(db);
  db.close();
} catch (error) {
  if (!isDamage(error)) throw error;
  for (const ending of ['', '-wal', '-shm']) rmSync(join(settings.dataFolder, `noka.db${ending}`), { force: true });
}
rmSync(join(settings.dataFolder, 'store'), { recursive: true, force: true });

await createBackend(settings);
console.log('The backend has forgotten everything; the ready learners are back.');
