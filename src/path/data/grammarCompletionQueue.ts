/*
 * Hands in finished grammar lessons and keeps those that got no answer on the device until they
 * can be uploaded. The first try and the later uploads both go through `complete`, so the query
 * cache is updated in the same way for either. That cache is known only once
 * createGrammarQueueListeners has run; before that, lessons are still sent, but no cached page
 * changes.
 */
import type { QueryClient } from '@tanstack/react-query';
import { sendRequest } from '@/api/sendRequest';
import type { DayItemCompletion } from '@/api/shapes/paths';
import { isCanceled, isNetworkError } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import type { Send } from '@/core/sync/flight';
import { createOfflineQueue } from '@/core/sync/offlineQueue';
import { invalidateAfterComplete, markStepDone } from './pathCache';
import { extractPathErrorCode, type PathErrorCode } from './pathErrors';
import { stepOfLesson, waitingLessons, waitingMissions, type WaitingLesson } from './waitingSteps';

const TAG = 'GrammarQueue';
const MOST_ANSWERS = 20;
const AFTER_START_MS = 2_500;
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
  list: waitingLessons,
  tag: TAG,
  upload: sendLesson,
});

/** Null when there was no answer, and the lesson waits for its upload. */
export function handInLesson({
  answers,
  ...lesson
}: Omit<WaitingLesson, 'queuedAt'>): Promise<DayItemCompletion | null> {
  // Answers beyond the first twenty are cut off here, so the waiting copy and the request hold the
  // same ones: of 25 answers, the last five go nowhere.
  const item = { ...lesson, answers: answers.slice(0, MOST_ANSWERS), queuedAt: new Date().toISOString() };
  return queue.handIn(item, () => complete(item));
}
export const scheduleGrammarFlush = queue.schedule;
export const flushGrammarQueue = queue.flush;

export function createGrammarQueueListeners(queryClient: QueryClient, isAuthenticated: () => boolean): () => void {
  cache = queryClient;
  return queue.listen(isAuthenticated, AFTER_START_MS);
}

async function complete(lesson: WaitingLesson): Promise<DayItemCompletion> {
  const { challengeId: id, dayIndex, itemId, answers } = lesson;
  const { data } = await sendRequest(
    'POST /api/v1/challenges/{id}/days/{dayIndex}/items/{itemId}/complete',
    { id, dayIndex, itemId, data: { answers } },
    { mayBeSentAgain: true },
  );
  if (cache) {
    // The step shows as done at once; the refetch runs on its own, so the caller does not wait for
    // it.
    markStepDone(cache, stepOfLesson(lesson), lesson);
    void invalidateAfterComplete(cache, lesson);
  }
  return data;
}

/**
 * Sends only the lesson at the head of the list. The ids it returns are those the queue is
 * finished with, whether stored or given up; an empty list leaves the lesson waiting.
 */
async function sendLesson([lesson]: [WaitingLesson, ...WaitingLesson[]], send: Send): Promise<string[]> {
  try {
    await send(() => complete(lesson));
  } catch (error) {
    // No connection or a cancelled request says nothing about the lesson itself, so the error goes
    // on to the queue.
    if (isNetworkError(error) || isCanceled(error)) throw error;
    const code = extractPathErrorCode(error);
    // A refusal without a known code, or with one outside the list, may pass, so the lesson stays.
    if (!code || !HOPELESS.includes(code)) return [];
    // Its day may open with steps that wait, too.
    const isEarly =
      (await waitingLessons.read())[0]?.itemId !== lesson.itemId || (await waitingMissions.read()).length > 0;
    // A locked step counts as hopeless only when this lesson is first in line and no mission
    // waits. With a mission still to be uploaded, that upload may unlock it.
    if (code === 'PATH_NODE_LOCKED' && isEarly) return [];
    logger.warn(TAG, 'dropped', code, lesson.itemId);
    if (cache) void invalidateAfterComplete(cache, lesson);
  }
  return [lesson.itemId];
}
