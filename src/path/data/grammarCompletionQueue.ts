import type { QueryClient } from '@tanstack/react-query';
import { postApiV1ChallengesIdDaysDayIndexItemsItemIdComplete } from '@/api/paths';
import type { DayItemCompletionRequest } from '@/api/shapes/paths';
import { logger } from '@/core/logger';
import { currentLearner } from '@/core/sync/flight';
import { createKeptList } from '@/core/sync/keptList';
import { createOfflineQueue } from '@/core/sync/offlineQueue';
import { invalidateAfterComplete, markItemCompletedInCache } from './pathCache';
import { extractPathErrorCode, isNetworkError, type PathErrorCode } from './pathErrors';

interface GrammarCompletion extends DayItemCompletionRequest {
  challengeId: string;
  dayIndex: number;
  itemId: string;
}

interface GrammarCompleteQueueItem extends GrammarCompletion {
  queuedAt: string;
}

const TAG = 'GrammarQueue';
const MOST_ANSWERS = 20;
/** The lesson is gone, or belongs elsewhere: sending it again would not help. */
const HOPELESS: readonly PathErrorCode[] = [
  'CHALLENGE_DAY_NOT_FOUND',
  'CHALLENGE_DAY_ITEM_NOT_FOUND',
  'CHALLENGE_DAY_WRONG_ITEM_TYPE',
  'PATH_CHALLENGE_NOT_FOUND',
  'CHALLENGE_NOT_DAY_MODEL',
  'PATH_NODE_LOCKED',
];

let cache: QueryClient | null = null;

/** Grammar lessons that were finished without a network. */
const waiting = createKeptList<GrammarCompleteQueueItem>('noka-path-grammar-complete-queue');
const queue = createOfflineQueue({
  list: waiting,
  tag: TAG,
  idOf: ({ itemId }) => itemId,
  timeOf: ({ queuedAt }) => queuedAt,
  afterStartMs: 2_500,
  send: sendOneByOne,
});

export const enqueueGrammarComplete = ({ answers, ...lesson }: GrammarCompletion): Promise<void> =>
  queue.add({ ...lesson, answers: answers.slice(0, MOST_ANSWERS), queuedAt: new Date().toISOString() });
export const scheduleGrammarFlush = queue.schedule;
export const flushGrammarQueue = queue.flush;
export const readGrammarQueue = waiting.read;
export const clearGrammarQueue = () => waiting.change(() => []);

export function createGrammarQueueListeners(queryClient: QueryClient, isAuthenticated: () => boolean): () => void {
  cache = queryClient;
  return queue.listen(isAuthenticated);
}

async function sendOneByOne(items: GrammarCompleteQueueItem[], learner: string | null): Promise<string[]> {
  const done: string[] = [];
  for (const { challengeId, dayIndex, itemId, answers } of items) {
    if (currentLearner() !== learner) break;
    try {
      await postApiV1ChallengesIdDaysDayIndexItemsItemIdComplete(challengeId, dayIndex, itemId, { answers });
      if (cache) markItemCompletedInCache(cache, { challengeId, dayIndex, itemId });
    } catch (error) {
      if (isNetworkError(error)) break;
      const code = extractPathErrorCode(error);
      if (!code || !HOPELESS.includes(code)) continue;
      logger.warn(TAG, 'dropped', code, itemId);
    }
    done.push(itemId);
    if (cache) void invalidateAfterComplete(cache, { challengeId, dayIndex });
  }
  return done;
}
