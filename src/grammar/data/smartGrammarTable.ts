import { runSerializedDbAccess, runSerializedWrite } from '@/core/sqliteQueue';
import { inTransaction, type Db } from '@/platform/databaseTypes';
import {
  SRS_INTERVAL_LADDER,
  SRS_MAX_INTERVAL_DAYS,
  toIsoAfterDays,
  type SmartGrammarRow,
  type SrsNextState,
} from '../model/schedule';

// The grammar concepts that the learner keeps reviewing. What happens to them is written here first.

/** What every screen shows of the queue as a whole is cached under this key. */
export const smartGrammarStatsQueryKey = ['smart-grammar', 'stats'] as const;

const INSERT = `INSERT OR IGNORE INTO smart_grammar_queue
  (concept_key, next_review_date, interval_days, ease_factor, last_result, pending_sync, created_at, updated_at)
  VALUES (?, ?, ?, NULL, ?, ?, ?, ?)`;

const nowIso = () => new Date().toISOString();

export function initSmartGrammarSchema(db: Db): Promise<void> {
  return runSerializedWrite(() =>
    db.execAsync(`
      CREATE TABLE IF NOT EXISTS smart_grammar_queue (
        concept_key TEXT PRIMARY KEY NOT NULL,
        next_review_date TEXT NOT NULL,
        interval_days INTEGER NOT NULL DEFAULT 1,
        ease_factor REAL,
        last_result TEXT NOT NULL DEFAULT 'new',
        pending_sync INTEGER NOT NULL DEFAULT 0,
        created_at TEXT NOT NULL,
        updated_at TEXT NOT NULL
      )
    `),
  );
}

/** Adds a concept, due at once. One that is there already stays as it is. */
export function upsertSmartGrammarConcept(db: Db, conceptKey: string): Promise<SmartGrammarRow> {
  const now = nowIso();
  return runSerializedWrite(async () => {
    await db.runAsync(INSERT, [conceptKey, now, SRS_INTERVAL_LADDER[0], 'new', 1, now, now]);
    const row = await readConcept(db, conceptKey);
    if (!row) throw new Error(`Failed to enroll smart grammar concept: ${conceptKey}`);
    return row;
  });
}

/** A concept as the backend's roadmap reports it. */
export interface RemoteGrammarEnrollment {
  conceptKey: string;
  mastered: boolean;
  quizPassed: boolean;
}

/** Brings back what the learner had on another device. What is here already wins. Tells how many were added. */
export async function hydrateSmartGrammarFromRemote(db: Db, concepts: RemoteGrammarEnrollment[]): Promise<number> {
  const known = concepts
    .map((concept) => ({ ...concept, conceptKey: concept.conceptKey.trim() }))
    .filter(({ conceptKey, mastered, quizPassed }) => conceptKey !== '' && (mastered || quizPassed));
  if (known.length === 0) return 0;
  const now = new Date();
  const iso = now.toISOString();
  return runSerializedWrite(() =>
    inTransaction(db, async () => {
      let added = 0;
      for (const { conceptKey, mastered } of known) {
        const state = mastered
          ? [toIsoAfterDays(now, SRS_MAX_INTERVAL_DAYS), SRS_MAX_INTERVAL_DAYS, 'correct']
          : [iso, SRS_INTERVAL_LADDER[0], 'new'];
        added += (await db.runAsync(INSERT, [conceptKey, ...state, 0, iso, iso])).changes;
      }
      return added;
    }),
  );
}

/** Puts a concept off. The backend knows nothing of dates, so there is nothing to upload. */
export async function deferSmartGrammarConcept(db: Db, conceptKey: string, days = 1): Promise<void> {
  const now = new Date();
  await runSerializedWrite(() =>
    db.runAsync('UPDATE smart_grammar_queue SET next_review_date = ?, updated_at = ? WHERE concept_key = ?', [
      toIsoAfterDays(now, days),
      now.toISOString(),
      conceptKey,
    ]),
  );
}

/** Writes the result of a review; null when the concept is not in the queue. */
export async function applySmartGrammarReview(
  db: Db,
  conceptKey: string,
  next: SrsNextState & { last_result: 'correct' | 'wrong' },
): Promise<SmartGrammarRow | null> {
  const now = nowIso();
  await runSerializedWrite(() =>
    db.runAsync(
      `UPDATE smart_grammar_queue
       SET interval_days = ?, next_review_date = ?, last_result = ?, pending_sync = 1, updated_at = ?
       WHERE concept_key = ?`,
      [next.interval_days, next.next_review_date, next.last_result, now, conceptKey],
    ),
  );
  return getSmartGrammarByConcept(db, conceptKey);
}

/** What is to be reviewed now, the longest overdue first. */
export const getDueSmartGrammarConcepts = (db: Db): Promise<SmartGrammarRow[]> => {
  const now = nowIso();
  return runSerializedDbAccess(() =>
    db.getAllAsync('SELECT * FROM smart_grammar_queue WHERE next_review_date <= ? ORDER BY next_review_date ASC', [
      now,
    ]),
  );
};

export const getAllSmartGrammarRows = (db: Db): Promise<SmartGrammarRow[]> =>
  runSerializedDbAccess(() => db.getAllAsync('SELECT * FROM smart_grammar_queue ORDER BY next_review_date ASC', []));

export const getSmartGrammarByConcept = (db: Db, conceptKey: string): Promise<SmartGrammarRow | null> =>
  runSerializedDbAccess(() => readConcept(db, conceptKey));

const readConcept = (db: Db, conceptKey: string) =>
  db.getFirstAsync<SmartGrammarRow>('SELECT * FROM smart_grammar_queue WHERE concept_key = ? LIMIT 1', [conceptKey]);

export async function smartGrammarDueCount(db: Db): Promise<number> {
  const now = nowIso();
  const row = await runSerializedDbAccess(() =>
    db.getFirstAsync<{ count: number }>(
      'SELECT COUNT(*) AS count FROM smart_grammar_queue WHERE next_review_date <= ?',
      [now],
    ),
  );
  return row?.count ?? 0;
}

/** What the backend does not know yet, the oldest change first. */
export const getPendingSmartGrammarSync = (db: Db): Promise<SmartGrammarRow[]> =>
  runSerializedDbAccess(() =>
    db.getAllAsync('SELECT * FROM smart_grammar_queue WHERE pending_sync = 1 ORDER BY updated_at ASC', []),
  );

/** `updatedAt` is that of the row that was sent: one that has changed since must go up again. */
export async function markSmartGrammarSynced(db: Db, conceptKey: string, updatedAt: string): Promise<void> {
  await runSerializedWrite(() =>
    db.runAsync('UPDATE smart_grammar_queue SET pending_sync = 0 WHERE concept_key = ? AND updated_at = ?', [
      conceptKey,
      updatedAt,
    ]),
  );
}
