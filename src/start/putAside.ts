import { runSerializedDbAccess } from '@/core/sqliteQueue';
import { inTransaction, type Db, type Param } from '@/platform/databaseTypes';

// What a learner leaves on the device unsent waits here, where nobody sees it. The tables are then free for whoever uses
// the app without an account.

const TABLES = [
  'leitner_words',
  'leitner_earlier_grades',
  'leitner_deleted_cards',
  'smart_grammar_queue',
  'active_words',
  'playback_event_queue',
];

export const initPutAsideSchema = (db: Db): Promise<void> =>
  runSerializedDbAccess(() => db.execAsync('CREATE TABLE IF NOT EXISTS put_aside (place TEXT NOT NULL, rows TEXT)'));

export const putAside = (db: Db): Promise<void> =>
  runSerializedDbAccess(() =>
    inTransaction(db, async () => {
      for (const place of TABLES) {
        const rows = JSON.stringify(await db.getAllAsync(`SELECT * FROM ${place}`, []));
        await db.runAsync('INSERT INTO put_aside VALUES (?, ?)', [place, rows]);
        await db.execAsync(`DELETE FROM ${place}`);
      }
    }),
  );

export const hasPutAside = (db: Db): Promise<boolean> =>
  runSerializedDbAccess(async () => (await db.getFirstAsync('SELECT 1 FROM put_aside', [])) !== null);

export const forgetPutAside = (db: Db): Promise<void> =>
  runSerializedDbAccess(() => db.execAsync('DELETE FROM put_aside'));

/** The learner is back. What was made on the device meanwhile is theirs as well. */
export const bringBack = (db: Db): Promise<void> =>
  runSerializedDbAccess(() =>
    inTransaction(db, async () => {
      const kept = await db.getAllAsync<{ place: string; rows: string }>('SELECT place, rows FROM put_aside', []);
      for (const { place, rows } of kept) {
        for (const row of JSON.parse(rows) as Record<string, Param>[]) {
          const columns = Object.keys(row);
          await db.runAsync(
            `INSERT OR REPLACE INTO ${place} (${columns.join()}) VALUES (${columns.map(() => '?').join()})`,
            Object.values(row),
          );
        }
      }
      await db.execAsync('DELETE FROM put_aside');
    }),
  );
