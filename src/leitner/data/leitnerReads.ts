import { runSerializedDbAccess } from '@/core/sqliteQueue';
import { createFirstFetch } from '@/core/sync/firstFetch';
import type { Db, Param } from '@/platform/databaseTypes';
import { normalizeLeitnerBucket } from '../model/levels';
import type { LeitnerBucket, LeitnerWordRow } from '../model/leitnerWord';
import { LEITNER_COLUMNS, OLDER_LEVELS } from './leitnerTable';

/** Before the learner's cards have been fetched to this device, what is read here may be only some of them. */
export const firstCards = createFirstFetch('cards');

const SELECT = `SELECT ${LEITNER_COLUMNS.join(', ')} FROM leitner_words`;
const IS_DUE = '(next_review_date IS NULL OR next_review_date <= ?)';

const read = <T>(db: Db, sql: string, params: Param[]) => runSerializedDbAccess(() => db.getAllAsync<T>(sql, params));

/** Cards without a date lead: they are due now. */
async function readCards(db: Db, condition = '', params: Param[] = []): Promise<LeitnerWordRow[]> {
  return withLevels(await read<LeitnerWordRow>(db, `${SELECT} ${condition} ORDER BY next_review_date, word`, params));
}

/** Each row is fresh from the database, so it can be put right in place. */
function withLevels(rows: LeitnerWordRow[]): LeitnerWordRow[] {
  for (const row of rows) row.level = normalizeLeitnerBucket(row.level);
  return rows;
}

const places = (values: readonly unknown[]) => values.map(() => '?').join(', ');

export const getLeitnerWordsLocal = (db: Db) => readCards(db);

export const getDueLeitnerWordsLocal = (db: Db, now: string) => readCards(db, `WHERE ${IS_DUE}`, [now]);

export const getWeeklyLeitnerWordsLocal = (db: Db, start: string, end: string) =>
  readCards(db, 'WHERE next_review_date BETWEEN ? AND ?', [start, end]);

export function getLeitnerWordsByLevelLocal(db: Db, bucket: LeitnerBucket) {
  const levels = [bucket, ...OLDER_LEVELS[bucket]];
  return readCards(db, `WHERE level IN (${places(levels)})`, levels);
}

export async function getLeitnerWordsByVideoIds(db: Db, videoIds: string[]): Promise<LeitnerWordRow[]> {
  return videoIds.length === 0 ? [] : readCards(db, `WHERE video_id IN (${places(videoIds)})`, videoIds);
}

/** In the order of the list; an id without a card is skipped. */
export async function getLeitnerWordsByIds(db: Db, ids: string[]): Promise<LeitnerWordRow[]> {
  if (ids.length === 0) return [];
  const rows = withLevels(await read<LeitnerWordRow>(db, `${SELECT} WHERE id IN (${places(ids)})`, ids));
  const byId = new Map(rows.map((row) => [row.id, row]));
  return ids.flatMap((id) => byId.get(id) ?? []);
}

export const hasLeitnerWords = async (db: Db): Promise<boolean> =>
  (await read(db, 'SELECT 1 FROM leitner_words LIMIT 1', [])).length > 0;

export const countLeitnerWordsDueThroughEndIso = (db: Db, end: string): Promise<number> =>
  runSerializedDbAccess(() => countDue(db, end));

async function countDue(db: Db, end: string): Promise<number> {
  const row = await db.getFirstAsync<{ count: number }>(`SELECT COUNT(*) AS count FROM leitner_words WHERE ${IS_DUE}`, [
    end,
  ]);
  return row?.count ?? 0;
}

export interface LeitnerDueSchedule {
  dueNow: number;
  /** The next review times, one for each card. */
  upcoming: string[];
}

export const getLeitnerDueSchedule = (db: Db, now: string, until: string, limit: number): Promise<LeitnerDueSchedule> =>
  runSerializedDbAccess(async () => {
    const dueNow = await countDue(db, now);
    const rows = await db.getAllAsync<{ next_review_date: string }>(
      `SELECT next_review_date FROM leitner_words WHERE next_review_date > ? AND next_review_date <= ?
       ORDER BY next_review_date LIMIT ?`,
      [now, until, limit],
    );
    return { dueNow, upcoming: rows.map((row) => row.next_review_date) };
  });

export async function getLastLeitnerReviewAt(db: Db): Promise<string | null> {
  const [row] = await read<{ latest: string | null }>(
    db,
    'SELECT MAX(last_reviewed_at) AS latest FROM leitner_words',
    [],
  );
  return row?.latest ?? null;
}

/** Cards that the backend does not have yet, oldest first. */
export const getPendingLeitnerWords = (db: Db) =>
  read<LeitnerWordRow>(db, `${SELECT} WHERE is_synced = 0 ORDER BY rowid`, []);

/** Cards with a grade that the backend does not have yet, oldest first. */
export const getPendingReviewSyncRows = (db: Db) =>
  read<LeitnerWordRow>(db, `${SELECT} WHERE needs_review_sync > 0 ORDER BY rowid`, []);

export interface Grade {
  quality: number;
  reviewedAt: string | null;
}

/** The grades of a card that wait for their upload, in the order in which they were given. */
export const getPendingGrades = (db: Db, cardId: string) =>
  read<Grade>(
    db,
    `SELECT quality, reviewedAt FROM (
       SELECT 0 AS isLatest, rowid AS number, quality, reviewed_at AS reviewedAt
       FROM leitner_earlier_grades WHERE card_id = ?
       UNION ALL
       SELECT 1, 0, last_review_quality, last_reviewed_at FROM leitner_words WHERE id = ? AND needs_review_sync > 0
     ) WHERE quality IS NOT NULL ORDER BY isLatest, number`,
    [cardId, cardId],
  );

/** The cards of a word that were deleted here and that the backend may still have, by what it knows them by. */
export const getPendingDeletions = (db: Db, wordKey: string) =>
  read<{ remoteId: string; deletedAt: string | null }>(
    db,
    `SELECT remote_id AS remoteId, deleted_at AS deletedAt FROM leitner_deleted_cards
     WHERE word_key = ? ORDER BY rowid`,
    [wordKey],
  );

/** For a caller that holds the queue. */
export async function readDeletedWords(db: Db): Promise<string[]> {
  const sql = 'SELECT DISTINCT word_key AS wordKey FROM leitner_deleted_cards';
  return (await db.getAllAsync<{ wordKey: string }>(sql, [])).map(({ wordKey }) => wordKey);
}

/** A deletion counts among the cards of which the backend has to learn. */
export const countPending = (db: Db): Promise<{ unsyncedCount: number; ungradedCount: number }> =>
  runSerializedDbAccess(async () => {
    const counts = await db.getFirstAsync<{ unsyncedCount: number; ungradedCount: number }>(
      `SELECT (SELECT COUNT(*) FROM leitner_words WHERE is_synced = 0)
                + (SELECT COUNT(*) FROM leitner_deleted_cards) AS unsyncedCount,
              (SELECT COUNT(*) FROM leitner_words WHERE needs_review_sync = 1) AS ungradedCount`,
      [],
    );
    return counts ?? { unsyncedCount: 0, ungradedCount: 0 };
  });
