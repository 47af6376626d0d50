import type { Query, QueryClient } from '@tanstack/react-query';
import { activeWordsQueryKey } from '@/active-words/data/overview';
import { getGetApiV1AiUsageQueryKey } from '@/api/ai';
import type { ReplyKey } from '@/api/bindings';
import { getGetApiUserLibraryUpdatesQueryKey, getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import { getGetApiV1MeNotificationsQueryKey } from '@/api/notifications';
import { getGetApiV1MeDailySceneQueryKey } from '@/api/scenes';
import { onNetworkReturn } from '@/core/sync/online';
import { tehranDay } from '@/core/text/dates';
import { smartGrammarStatsQueryKey } from '@/grammar/data/smartGrammarTable';
import { pathKeys } from '@/path/data/pathCache';
import { turnWaitingSteps } from '@/path/data/waitingSteps';
import { hasWaitingStudy } from '@/path/data/waitingStudy';
import { hasStreakEnded, homeOfEarlier } from '@/path/model/homeOfEarlier';
import { onAppStateChange } from '@/platform/appState';

/** What the backend tells of a day, and open screens read only once. Home and the path ask at every return. */
const OF_THE_DAY = [
  getGetApiV1FeedLibraryQueryKey(),
  getGetApiV1MeDailySceneQueryKey(),
  getGetApiV1AiUsageQueryKey(),
  getGetApiUserLibraryUpdatesQueryKey(),
  getGetApiV1MeNotificationsQueryKey(),
];
/** What is due on this device may be so at any hour, and costs next to nothing to read. */
const DUE_HERE = [smartGrammarStatsQueryKey, activeWordsQueryKey];

/**
 * An app on a phone is seldom closed, so days end under it. Whoever comes back finds what a new start would show: at once
 * as far as the device can tell, then as the backend says. Gives the stop function.
 */
export function followTheDay(client: QueryClient): () => void {
  const stopAppState = onAppStateChange((state) => {
    if (state !== 'active') return;
    // Now, and not with the next answer: Nok greets in the same moment.
    turnThePage(client);
    for (const queryKey of DUE_HERE) void client.invalidateQueries({ queryKey });
  });
  // The learner's return is such an occasion, too.
  const stopNetwork = onNetworkReturn(() => askForToday(client));
  return () => {
    stopAppState();
    stopNetwork();
  };
}

function turnThePage(client: QueryClient): void {
  turnWaitingSteps();
  const studyWaits = hasWaitingStudy();
  restate(client, pathKeys.home(), ({ data }, readAt) => ({
    data: homeOfEarlier(data, readAt, { hasWaitingStudy: studyWaits }),
  }));
  restate(client, getGetApiV1AiUsageQueryKey(), ({ data }) => ({ data: { ...data, used: 0 } }));
  // The library does not say how long the streak lives; the path does.
  const streak = client.getQueryData(pathKeys.home())?.data.streak;
  restate(client, getGetApiV1FeedLibraryQueryKey(), ({ user_stats, ...lists }) => ({
    ...lists,
    user_stats: {
      ...user_stats,
      daily_study_time_minutes: 0,
      current_streak_days: streak && hasStreakEnded(streak) && !studyWaits ? 0 : user_stats.current_streak_days,
    },
  }));
}

/** Changes a reply of another day. It keeps the time at which it was read, and so goes on being one. */
function restate<TReply>(
  client: QueryClient,
  key: ReplyKey<TReply>,
  change: (reply: TReply, readAt: number) => TReply,
): void {
  const { data, dataUpdatedAt: updatedAt = 0 } = client.getQueryState(key) ?? {};
  if (data !== undefined && !isOfToday(updatedAt)) client.setQueryData(key, change(data, updatedAt), { updatedAt });
}

function askForToday(client: QueryClient): void {
  const queries = OF_THE_DAY.flatMap((queryKey) => client.getQueryCache().findAll({ queryKey, type: 'active' }));
  for (const query of queries) {
    if (query.state.data !== undefined && !isOfToday(query.state.dataUpdatedAt)) void readAnew(query);
  }
}

/** Nobody has asked for it: where it fails, the screen goes on showing what it holds. */
async function readAnew(query: Query): Promise<void> {
  await query.fetch().catch(() => undefined);
  const { status, data } = query.state;
  if (status === 'error' && data !== undefined) query.setState({ status: 'success', error: null });
}

const isOfToday = (time: number) => tehranDay(time) === tehranDay(Date.now());
