/*
 * Sums up the whole review queue: each row's interval becomes a stage, which is tallied while the
 * row turns into a list item, and the query caches the result under the key that others invalidate
 * after a change.
 */
import { queryOptions } from '@tanstack/react-query';
import type { Db } from '@/platform/databaseTypes';
import { mapIntervalDaysToStage, type SmartGrammarRow, type SmartGrammarStage } from '../model/schedule';
import { getAllSmartGrammarRows, smartGrammarDueCount, smartGrammarStatsQueryKey } from './smartGrammarTable';

export interface SmartGrammarStatsItem {
  conceptKey: string;
  stage: SmartGrammarStage;
  nextReviewDate: string;
  lastResult: SmartGrammarRow['last_result'];
}

export interface SmartGrammarDashboardStats {
  /**
   * Those whose date has been reached at this moment, without those that fall later today.
   */
  dueTodayCount: number;
  totalEnrolled: number;
  masteredCount: number;
  boxDistribution: Record<SmartGrammarStage, number>;
  /** Every concept, the one that is due first at the top. */
  items: SmartGrammarStatsItem[];
}

export async function getSmartGrammarDashboardStats(db: Db): Promise<SmartGrammarDashboardStats> {
  const [rows, dueTodayCount] = await Promise.all([getAllSmartGrammarRows(db), smartGrammarDueCount(db)]);
  const boxDistribution = { new: 0, learning: 0, review: 0, mastered: 0 };
  const items = rows.map((row): SmartGrammarStatsItem => {
    // Only the interval decides, so a concept that was just missed can still be mastered.
    const stage = mapIntervalDaysToStage(row.interval_days);
    // Each row lands in one box, so the boxes add up to `totalEnrolled`.
    boxDistribution[stage] += 1;
    return { conceptKey: row.concept_key, stage, nextReviewDate: row.next_review_date, lastResult: row.last_result };
  });
  return { dueTodayCount, totalEnrolled: rows.length, masteredCount: boxDistribution.mastered, boxDistribution, items };
}

/** The queue as a whole, for the screens that show it. */
export const smartGrammarStatsQuery = (db: Db) =>
  queryOptions({
    queryKey: smartGrammarStatsQueryKey,
    queryFn: () => getSmartGrammarDashboardStats(db),
    staleTime: 2_000,
  });
