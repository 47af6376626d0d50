import type { QueryClient } from '@tanstack/react-query';
import type { ReplyKey } from '@/api/bindings';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import { currentLearner } from '@/core/sync/flight';
import { pathKeys } from '@/path/data/pathCache';
import { hasWaitingStudy } from '@/path/data/waitingStudy';

/**
 * The backend counts a day once it hears of it: what it answers before the work of this device has arrived may tell of a
 * streak that has ended. Until then the last count stays. Gives the stop function.
 */
export function keepLastStreak(client: QueryClient): () => void {
  let last = { learner: currentLearner(), count: 0 };
  const follow = <Reply>(
    key: ReplyKey<Reply>,
    countOf: (reply: Reply) => number,
    withCount: (reply: Reply, count: number) => Reply,
  ) =>
    client.getQueryCache().subscribe((event) => {
      if (event.type !== 'updated' || event.action.type !== 'success' || event.query.queryKey[0] !== key[0]) return;
      const reply = client.getQueryData(key);
      if (reply === undefined) return;
      const [learner, count] = [currentLearner(), countOf(reply)];
      if (learner !== last.learner || count >= last.count || !hasWaitingStudy()) last = { learner, count };
      else client.setQueryData(key, withCount(reply, last.count), { updatedAt: event.query.state.dataUpdatedAt });
    });
  const stops = [
    follow(
      pathKeys.home(),
      ({ data }) => data.streak.currentCount,
      ({ data }, currentCount) => ({ data: { ...data, streak: { ...data.streak, currentCount } } }),
    ),
    follow(
      getGetApiV1FeedLibraryQueryKey(),
      ({ user_stats }) => user_stats.current_streak_days,
      (library, count) => ({ ...library, user_stats: { ...library.user_stats, current_streak_days: count } }),
    ),
  ];
  return () => stops.forEach((stop) => stop());
}
