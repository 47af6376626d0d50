/*
 * Checks what submitPre and submitComplete make of a failed request, and what they leave in the
 * mission store. The requests are mocked; each test begins an attempt, submits it, and compares
 * the outcome and the store's step.
 */
import { QueryClient } from '@tanstack/react-query';
import type { MissionAttempt } from '@/api/shapes/missions';
import { HttpError } from '@/core/http/httpError';
import { submitComplete, submitPre } from './missionAttempt';
import { usePathMissionStore } from './pathMissionStore';

jest.mock('./attemptRequests');
const { submitAttemptPre, completeAttempt }: Record<string, jest.Mock> = jest.requireMock('./attemptRequests');

const place = { nodeId: 'n', challengeId: 'path', dayIndex: 0 };
const attempt = { attemptId: 'a', nodeType: 'mission', maxPlayCount: 2, hints: { max: 3, used: 0 } } as MissionAttempt;
const sending = { queryClient: new QueryClient(), since: 0, onCounted: () => undefined };
/**
 * Both tries share the attemptId "a", so only clientAttemptId tells an old one from a new one.
 */
const begin = (clientAttemptId: string) =>
  usePathMissionStore.getState().beginAttempt({ ...place, clientAttemptId, attempt });

it.each([
  ['the network is gone', new HttpError('Network Error', 'ERR_NETWORK'), 'kept', 'pre_retry'],
  ['the reply lacks something', new HttpError('', 'ERR_INCOMPLETE'), { refusal: 'unknown' }, 'pre_playing'],
])('has the guesses sent again when %s', async (_why, failure, outcome, step) => {
  submitAttemptPre?.mockRejectedValueOnce(failure);
  begin('new');
  expect(await submitPre(place, sending)).toEqual(outcome);
  expect(usePathMissionStore.getState().step).toBe(step);
});

it.each([
  ['guesses', submitPre, 'PATH_PRE_ALREADY_SUBMITTED'],
  ['guesses', submitPre, 'PATH_ATTEMPT_EXPIRED'],
  ['answers', submitComplete, 'PATH_ATTEMPT_EXPIRED'],
])('leaves a new try alone when the %s of an old one are refused late', async (_what, submit, code) => {
  // Both requests get the same refusal, so one test body serves guesses and answers alike.
  for (const request of [submitAttemptPre, completeAttempt]) {
    request?.mockImplementation(async () => {
      // The new try begins while the old request is under way, so the store already holds "new"
      // when the refusal is handled.
      begin('new');
      throw new HttpError('refused', 'ERR_BAD_REQUEST', { status: 409, data: { error: { data: { code } } } });
    });
  }
  begin('old');
  expect(await submit(place, sending)).toBe('dropped');
  // The step of a fresh attempt shows that the late refusal neither ended the new try nor moved it
  // on.
  expect(usePathMissionStore.getState()).toMatchObject({ clientAttemptId: 'new', step: 'pre_playing' });
});
