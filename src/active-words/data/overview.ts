import { queryOptions } from '@tanstack/react-query';
import { runSerializedDbAccess } from '@/core/sqliteQueue';
import { firstCards } from '@/leitner/data/leitnerReads';
import type { Db } from '@/platform/databaseTypes';
import { ACTIVE_STAGE_DONE } from '../model/practiceRules';

export const activeWordsQueryKey = ['active-words'];

export interface ActiveWordsOverview {
  /** Words that the learner knows from reviews, and could practise. */
  masteredCount: number;
  /** Words that have been practised to the end. */
  activeCount: number;
  inProgressCount: number;
  dueCount: number;
  /** Words that have never been practised. */
  freshCount: number;
}

/** Flashcards that are practised: mastered words and short phrases. */
export const PRACTISABLE = `
  level = 'mastered' AND COALESCE(word_type, 'word') <> 'grammar' AND LENGTH(TRIM(word)) BETWEEN 2 AND 40
  AND LENGTH(TRIM(word)) - LENGTH(REPLACE(TRIM(word), ' ', '')) <= 3`;

/** Flashcards without an answer so far. A practised word is known by its text, where a hyphen is a space, or its card. */
export const NEVER_PRACTISED = `
  LOWER(REPLACE(TRIM(word), '-', ' ')) NOT IN (SELECT word_key FROM active_words)
  AND id NOT IN (SELECT leitner_id FROM active_words WHERE leitner_id IS NOT NULL)`;

export async function getActiveWordsOverview(db: Db): Promise<ActiveWordsOverview> {
  const now = new Date().toISOString();
  const counts = await runSerializedDbAccess(async () => ({
    ...(await db.getFirstAsync<Pick<ActiveWordsOverview, 'masteredCount' | 'freshCount'>>(
      `SELECT COUNT(DISTINCT LOWER(TRIM(word))) AS masteredCount,
         COUNT(DISTINCT CASE WHEN ${NEVER_PRACTISED} THEN LOWER(TRIM(word)) END) AS freshCount
       FROM leitner_words WHERE ${PRACTISABLE}`,
      [],
    )),
    ...(await db.getFirstAsync<Pick<ActiveWordsOverview, 'activeCount' | 'inProgressCount' | 'dueCount'>>(
      `SELECT COUNT(CASE WHEN stage >= ? THEN 1 END) AS activeCount,
         COUNT(CASE WHEN stage > 0 AND stage < ? THEN 1 END) AS inProgressCount,
         COUNT(CASE WHEN next_due <= ? THEN 1 END) AS dueCount
       FROM active_words`,
      [ACTIVE_STAGE_DONE, ACTIVE_STAGE_DONE, now],
    )),
  }));
  return { masteredCount: 0, activeCount: 0, inProgressCount: 0, dueCount: 0, freshCount: 0, ...counts };
}

export const activeWordsOverviewQuery = (db: Db) =>
  queryOptions({
    queryKey: [...activeWordsQueryKey, 'overview'],
    async queryFn() {
      await firstCards.wait(); // before them, a learner on a new phone would seem to know nothing
      return getActiveWordsOverview(db);
    },
  });
