import { runSerializedDbAccess } from '@/core/sqliteQueue';
import { inTransaction, type Db } from '@/platform/databaseTypes';
import type { ActiveResultInput, ActiveSessionWord } from '../model/activeWord';
import { nextActiveState, type ActiveNextState } from '../model/practiceRules';
import { findCard } from './buildActiveSession';

// How far the learner has come with each practised word. It never leaves the device.

export function initActiveWordsSchema(db: Db): Promise<void> {
  return runSerializedDbAccess(() =>
    db.execAsync(`
      CREATE TABLE IF NOT EXISTS active_words (
        word_key TEXT PRIMARY KEY NOT NULL,
        word TEXT NOT NULL,
        leitner_id TEXT,
        stage INTEGER NOT NULL DEFAULT 0,
        next_due TEXT NOT NULL,
        attempts INTEGER NOT NULL DEFAULT 0,
        passes INTEGER NOT NULL DEFAULT 0,
        last_result TEXT,
        last_input TEXT,
        activated_at TEXT,
        created_at TEXT NOT NULL,
        updated_at TEXT NOT NULL
      );
      CREATE INDEX IF NOT EXISTS idx_active_words_due ON active_words (next_due);
    `),
  );
}

/**
 * Writes an answer, and tells where it has brought the word. Fails when its flashcard is gone: the learner's session may
 * have ended, and the row would become the next one's.
 */
export function recordActiveWordResult(
  db: Db,
  { wordKey, word, leitnerId, stage }: ActiveSessionWord,
  { passed, verdict, input }: ActiveResultInput,
): Promise<ActiveNextState> {
  const time = new Date();
  const now = time.toISOString();
  const next = nextActiveState(stage, passed, time);
  const pass = passed ? 1 : 0;
  return runSerializedDbAccess(() =>
    inTransaction(db, async () => {
      if (!(await findCard(db, { word, leitner_id: leitnerId }))) throw new Error('The card is gone');
      await followEditedCard(db, { wordKey, word, leitnerId });
      await db.runAsync(
        `INSERT INTO active_words
           (word_key, word, leitner_id, stage, next_due, attempts, passes, last_result, last_input, activated_at,
            created_at, updated_at)
         VALUES (?, ?, ?, ?, ?, 1, ?, ?, ?, ?, ?, ?)
         ON CONFLICT (word_key) DO UPDATE SET
           stage = excluded.stage, next_due = excluded.next_due,
           attempts = attempts + 1, passes = passes + excluded.passes,
           last_result = excluded.last_result, last_input = excluded.last_input,
           activated_at = COALESCE(activated_at, excluded.activated_at),
           leitner_id = COALESCE(excluded.leitner_id, leitner_id),
           updated_at = excluded.updated_at`,
        [
          wordKey,
          word,
          leitnerId || null,
          next.stage,
          next.nextDue,
          pass,
          verdict,
          input,
          next.activatedNow ? now : null,
          now,
          now,
        ],
      );
      return next;
    }),
  );
}

/** A flashcard whose text was changed keeps its one row: the old text would stay due for ever. */
async function followEditedCard(db: Db, card: Pick<ActiveSessionWord, 'wordKey' | 'word' | 'leitnerId'>) {
  const { wordKey, word, leitnerId } = card;
  if (!leitnerId) return;
  await db.runAsync('UPDATE OR IGNORE active_words SET word_key = ?, word = ? WHERE leitner_id = ? AND word_key <> ?', [
    wordKey,
    word,
    leitnerId,
    wordKey,
  ]);
  // What is left stands beside a row that the new text has already.
  await db.runAsync('DELETE FROM active_words WHERE leitner_id = ? AND word_key <> ?', [leitnerId, wordKey]);
}
