import type { QueryClient } from '@tanstack/react-query';
import { postApiV1ChallengesIdDaysDayIndexItemsItemIdComplete } from '@/api/paths';
import type { DayItemCompletionRequest } from '@/api/shapes/paths';
import { isCanceled, isNetworkError } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import type { Send } from '@/core/sync/flight';
import { createKeptList } from '@/core/sync/keptList';
import { createOfflineQueue } from '@/core/sync/offlineQueue';
import { invalidateAfterComplete, markItemCompletedInCache } from './pathCache';
import { extractPathErrorCode, type PathErrorCode } from './pathErrors';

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

/** Grammar lessons that were finished, and that the backend does not have yet. */
const queue = createOfflineQueue({
  list: createKeptList<GrammarCompleteQueueItem>('noka-path-grammar-complete-queue', ({ itemId }) => itemId),
  tag: TAG,
  timeOf: ({ queuedAt }) => queuedAt,
  afterStartMs: 2_500,
  upload: sendOneByOne,
});

/** With a request that its caller makes. Null when there was no answer, and the lesson waits for its upload. */
export const handInLesson = <Answer>(lesson: GrammarCompletion, request: () => Promise<Answer>) =>
  queue.handIn(stamped(lesson), request);
export const scheduleGrammarFlush = queue.schedule;
export const flushGrammarQueue = queue.flush;

const stamped = ({ answers, ...lesson }: GrammarCompletion): GrammarCompleteQueueItem => ({
  ...lesson,
  answers: answers.slice(0, MOST_ANSWERS),
  queuedAt: new Date().toISOString(),
});

export function createGrammarQueueListeners(queryClient: QueryClient, isAuthenticated: () => boolean): () => void {
  cache = queryClient;
  return queue.listen(isAuthenticated);
}

async function sendOneByOne(items: GrammarCompleteQueueItem[], send: Send): Promise<string[]> {
  const done: string[] = [];
  for (const { challengeId, dayIndex, itemId, answers } of items) {
    try {
      await send(() =>
        postApiV1ChallengesIdDaysDayIndexItemsItemIdComplete(challengeId, dayIndex, itemId, { answers }),
      );
      if (cache) markItemCompletedInCache(cache, { challengeId, dayIndex, itemId });
    } catch (error) {
      if (isNetworkError(error) || isCanceled(error)) break;
      const code = extractPathErrorCode(error);
      if (!code || !HOPELESS.includes(code)) continue;
      logger.warn(TAG, 'dropped', code, itemId);
    }
    done.push(itemId);
    if (cache) void invalidateAfterComplete(cache, { challengeId, dayIndex });
  }
  return done;
}
