/*
 * Gathers the numbers of the learn tab from queries on the device's database and from the library
 * feed, which is asked only for a signed-in learner. The queries reduce their rows to counts
 * through `select`, and a failed read falls back to zeros. The state of the first fetch and of the
 * local reads are joined into one `arrival`, which holds back the analytics event until the
 * numbers are real.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect } from 'react';
import type { LibraryFeedResponse } from '@/api/shapes/feeds';
import { useLibraryFeedQuery } from '@/catalog/data/feedQueries';
import { useAuthStore } from '@/core/session/authStore';
import { useArrival } from '@/core/sync/firstFetch';
import { useUserDatabase } from '@/core/userDatabase';
import { useAppStore } from '@/shell/preferences/appStore';
import { daysSince, leitnerNokMoment } from '../model/hub';
import type { LeitnerWordRow } from '../model/leitnerWord';
import { aggregateLeitnerRowsByBucket } from '../model/levels';
import { dueLeitnerWordsQuery, lastLeitnerReviewQuery, leitnerWordsQuery, useFreshCards } from './leitnerCache';
import { leitnerNokAnalytics } from './leitnerNokAnalytics';
import { firstCards } from './leitnerReads';

/**
 * These selectors stand outside the hook so that their identity is stable; React Query would run
 * an inline one again on each render.
 */
const countCards = (rows: LeitnerWordRow[]) => ({ total: rows.length, boxes: aggregateLeitnerRowsByBucket(rows) });
const countDue = (rows: LeitnerWordRow[]) => ({
  due: rows.length,
  neverReviewed: rows.filter((row) => !row.next_review_date).length,
});
const streakOf = ({ user_stats }: LibraryFeedResponse) => user_stats.current_streak_days;

const NO_CARDS = countCards([]);
const NONE_DUE = countDue([]);

/** All that the learn tab shows: the cards on this device and, for who is signed in, the streak. */
export function useLearnHub() {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const isLearner = useAuthStore((state) => state.isAuthenticated);
  const isNokEnabled = useAppStore((state) => state.isLeitnerNokEnabled);
  const fetched = useArrival(firstCards);
  const today = useFreshCards();
  const all = useQuery({ ...leitnerWordsQuery(db), select: countCards });
  const due = useQuery({ ...dueLeitnerWordsQuery(db), select: countDue });
  const lastReview = useQuery(lastLeitnerReviewQuery(db));
  const feed = useLibraryFeedQuery({ enabled: isLearner, select: streakOf });

  useFocusEffect(
    useCallback(() => {
      // Marks the last review as stale whenever the tab gains focus. `exact` spares other queries
      // whose keys begin the same way.
      void queryClient.invalidateQueries({ queryKey: lastLeitnerReviewQuery(db).queryKey, exact: true });
    }, [db, queryClient]),
  );

  // What cannot be read counts as nothing.
  const isReading = all.isPending || due.isPending;
  // The fetch may be done while the device is still being read; the zeros shown until then must
  // not pass for an empty collection.
  const arrival = fetched === 'done' && isReading ? 'arriving' : fetched;
  const { due: dueCount, neverReviewed: newCount } = due.data ?? NONE_DUE;
  const streak = isLearner ? (feed.data ?? null) : null;
  const daysAway = daysSince(lastReview.data, today);
  // A failed read of due cards or of the last review keeps this false, and no view is reported. A
  // failed feed does not hold it back: the streak is then null.
  const isComplete = arrival === 'done' && due.isSuccess && lastReview.isSuccess && !(isLearner && feed.isLoading);
  // Reports again when a number changes while the tab is open, for example when the due count
  // falls from 5 to 4.
  useEffect(() => {
    if (!isComplete) return;
    const moment = isNokEnabled ? leitnerNokMoment({ dueCount, daysAway, streak }) : null;
    leitnerNokAnalytics.hubViewed({ dueCount, streak, nokEnabled: isNokEnabled, moment });
  }, [isComplete, dueCount, daysAway, streak, isNokEnabled]);

  // When the due cards cannot be read, dueCount is 0 but isHubShown is false, which tells that
  // case from nothing being due.
  return {
    ...(all.data ?? NO_CARDS),
    dueCount,
    newCount,
    streak,
    daysAway,
    today,
    isLearner,
    isHubShown: isNokEnabled && due.isSuccess,
    isReading,
    /** Only when it is done do the numbers say what the learner has. */
    arrival,
  };
}
