import { queryOptions } from '@tanstack/react-query';
import { runSerializedDbAccess } from '@/core/sqliteQueue';
import type { Db } from '@/platform/databaseTypes';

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

/** As long as nothing records the practice, all mastered words are fresh. */
export async function getActiveWordsOverview(db: Db): Promise<ActiveWordsOverview> {
  const row = await runSerializedDbAccess(() =>
    db.getFirstAsync<{ count: number }>(
      `SELECT COUNT(DISTINCT LOWER(TRIM(word))) AS count FROM leitner_words
       WHERE level = 'mastered' AND word_type <> 'grammar' AND LENGTH(TRIM(word)) BETWEEN 2 AND 40
         AND LENGTH(TRIM(word)) - LENGTH(REPLACE(TRIM(word), ' ', '')) <= 3`,
      [],
    ),
  );
  const masteredCount = row?.count ?? 0;
  return { masteredCount, activeCount: 0, inProgressCount: 0, dueCount: 0, freshCount: masteredCount };
}

export const activeWordsOverviewQuery = (db: Db) =>
  queryOptions({ queryKey: [...activeWordsQueryKey, 'overview'], queryFn: () => getActiveWordsOverview(db) });
