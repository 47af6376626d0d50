/*
 * Drives the upload queues for missions and lessons against a local HTTP server, with fakes for
 * storage, network and app state. Work goes in through the hand-in calls, whose direct try fails,
 * and the flush calls send it on; the tests then compare the stored JSON with the requests that
 * arrived. Storage, the request log and the network are reset before every test, while the query
 * client, the stores and the session carry over from one to the next.
 */
import { QueryClient } from '@tanstack/react-query';
import type { PathAttemptQueueItem } from '@/api/shapes/missions';
import type { ChallengeDayReply } from '@/api/shapes/paths';
import { HttpError } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { setAppState } from '@/platform/fakes/appState';
import { keyValueFailure, storedItems } from '@/platform/fakes/keyValueStore';
import { setNetworkState } from '@/platform/fakes/networkState';
import * as network from '@/platform/networkState';
import { startHttpServer, type TestServer } from '@tests/httpServer';
import { createGrammarQueueListeners, flushGrammarQueue, handInLesson } from './grammarCompletionQueue';
import {
  createPathAttemptSyncListeners,
  flushPathAttemptQueue,
  handInAttempt,
  schedulePathAttemptFlush,
} from './pathAttemptQueue';
import { pathKeys } from './pathCache';
import { usePathMissionStore } from './pathMissionStore';
import { useWaitingSteps } from './waitingSteps';

// Empty at first: the server's address is known only once it has started, so beforeAll writes
// DIRECT_API_URL into this same object.
jest.mock('@/core/buildSettings', () => ({}));

const ONLINE = { type: 'wifi', isConnected: true, isInternetReachable: true };
let server: TestServer;
const queryClient = new QueryClient();
const warn = jest.spyOn(logger, 'warn').mockImplementation();

beforeAll(async () => {
  // Requests travel over real sockets, so the scheduling that Node's I/O leans on stays real. Date
  // and setTimeout are faked, and a timed upload starts only when a test moves the clock.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  server = await startHttpServer();
  jest.requireMock('@/core/buildSettings').DIRECT_API_URL = server.url;
  useAuthStore.getState().setSession({ session: { id: 's', token: 't' }, user: { id: 'sara' } });
});
afterAll(() => server.stop());
beforeEach(() => {
  storedItems.clear();
  server.received = [];
  warn.mockClear();
  setNetworkState({ isConnected: true });
});

/**
 * `minute` sets the age: 0 starts at 00:00 and ends at 01:00, and 100 carries over to 01:40 and
 * 02:40.
 */
const attempt = (clientAttemptId: string, minute: number): PathAttemptQueueItem => ({
  clientAttemptId,
  nodeId: 'node',
  challengeId: 'path',
  startedAt: new Date(Date.UTC(2027, 0, 1, 0, minute)).toISOString(),
  completedAt: new Date(Date.UTC(2027, 0, 1, 1, minute)).toISOString(),
  preAnswers: [],
  postAnswers: [],
  playCount: 1,
  shadowingRecorded: false,
});
/**
 * Stands in for the direct request. Its network error is what makes handInAttempt fall back to the
 * queue.
 */
const noAnswer = () => Promise.reject(new HttpError('Network Error', 'ERR_NETWORK'));
const enqueuePathAttempt = (item: PathAttemptQueueItem) => handInAttempt(item, noAnswer);
const stored = (key: string) =>
  JSON.parse(storedItems.get(key) ?? '[]') as { clientAttemptId: string; itemId: string }[];
const attempts = () => stored('noka-path-attempt-sync-queue').map(({ clientAttemptId }) => clientAttemptId);
const lessons = () => stored('noka-path-grammar-complete-queue').map(({ itemId }) => itemId);
/**
 * One inner list per request, in the order of arrival.
 */
const sentItems = () =>
  server.received.map(({ body }) => (JSON.parse(body) as { items: PathAttemptQueueItem[] }).items);
const accept = (ids: string[], rest: object = {}) => ({
  body: { data: { results: ids.map((clientAttemptId) => ({ clientAttemptId, status: 'accepted', ...rest })) } },
});

describe('missions', () => {
  it('go oldest first, fifty at a time, under the name of the first', async () => {
    // The ages run against the order of entry: a0 gets minute 59 and a59 minute 0, so a59 must
    // come out first. All sixty are written at once, and none may overwrite another.
    await Promise.all(Array.from({ length: 60 }, (_, i) => enqueuePathAttempt(attempt(`a${i}`, 59 - i))));
    // The same id again replaces its earlier entry, so the count stays at 60, and with minute 100
    // a3 moves from the middle to the end.
    await enqueuePathAttempt(attempt('a3', 100));
    expect([attempts().length, attempts()[0], attempts().at(-1)]).toEqual([60, 'a59', 'a3']);

    server.answer = () => accept(sentItems()[0]?.map(({ clientAttemptId }) => clientAttemptId) ?? []);
    // Two flushes at once must share one upload. Of 60 attempts 50 go out, and 10 stay for a later
    // flush.
    await Promise.all([flushPathAttemptQueue(), flushPathAttemptQueue()]);
    expect(sentItems().map((items) => items.length)).toEqual([50]);
    expect(server.received[0]?.headers['idempotency-key']).toBe('a59');
    expect(attempts()).toHaveLength(10);
  });

  it('stay until the backend names them, also when others come in meanwhile', async () => {
    for (const [index, id] of ['done', 'refused', 'unnamed'].entries()) await enqueuePathAttempt(attempt(id, index));
    server.answer = () => {
      // This one enters the queue while the upload is still under way. Removing the answered items
      // must not write back a list read before it came.
      void enqueuePathAttempt(attempt('late', 9));
      const { body } = accept(['done']);
      body.data.results.push({ clientAttemptId: 'refused', status: 'rejected' });
      return { body };
    };
    await flushPathAttemptQueue();
    expect(attempts()).toEqual(['unnamed', 'late']);
    // Of what was refused, the backend's word holds again.
    expect(useWaitingSteps.getState().steps).toHaveLength(2);
    expect(warn).toHaveBeenCalledWith('PathSync', 'sync item rejected', undefined, 'refused');

    // An error status, a cut connection and an unreadable body name no attempt, so nothing may
    // leave the queue.
    for (const answer of [{ status: 503 }, { fault: 'drop' as const }, { body: 'nonsense' }]) {
      server.answer = () => answer;
      await flushPathAttemptQueue();
    }
    setNetworkState({ isConnected: false });
    await flushPathAttemptQueue();
    expect(attempts()).toEqual(['unnamed', 'late']);
    // One answered upload and the three failed ones make four. The flush without a network sent
    // nothing.
    expect(server.received).toHaveLength(4);
  });

  it('close the result that waits for them, and no other', async () => {
    const mission = usePathMissionStore.getState();
    const completion = { preScore: 70, streak: {} };
    const waitWith = (clientAttemptId: string) => {
      usePathMissionStore.setState({ clientAttemptId, completion: null });
      mission.markPendingSync();
    };
    const queryKey = pathKeys.day('path', 4);
    queryClient.setQueryData(queryKey, { data: {} as ChallengeDayReply });
    // The trailing call stops the listeners at once. The queue still holds on to the client, which
    // the flush below needs to mark the day stale, as it takes no arguments itself.
    createPathAttemptSyncListeners(queryClient, () => false)();

    server.answer = () => accept(['mine'], { completion });
    // The same attempt is uploaded both times; only the one that the store shows differs. A
    // completion for "mine" must leave the store waiting while it shows "another".
    for (const [shown, isClosed] of [
      ['another', false],
      ['mine', true],
    ] as const) {
      waitWith(shown);
      await enqueuePathAttempt(attempt('mine', 0));
      await flushPathAttemptQueue();
      const { pendingSync, completionFromSync, preScore } = usePathMissionStore.getState();
      expect([pendingSync, completionFromSync, preScore === 70]).toEqual([!isClosed, isClosed, isClosed]);
    }
    // The attempt names its path but no day, and still the cached day 4 has to become stale.
    expect(queryClient.getQueryState(queryKey)?.isInvalidated).toBe(true);
  });

  it('stay also when the answer to them lacks something', async () => {
    const incomplete = () => Promise.reject(new HttpError('', 'ERR_INCOMPLETE'));
    // Null tells the caller that the try is queued; submitPre and submitComplete turn it into
    // "queued".
    expect(await handInAttempt(attempt('a', 0), incomplete)).toBeNull();
    expect(attempts()).toEqual(['a']);
  });

  it('tell when the device cannot keep them', async () => {
    keyValueFailure.error = new Error('disk full');
    // The network error comes through, not "disk full", because submitComplete reads a network
    // error as "unsaved".
    await expect(enqueuePathAttempt(attempt('a', 0))).rejects.toThrow('Network Error');
    // The fake goes on failing until this is cleared, for later tests too.
    keyValueFailure.error = null;
    await enqueuePathAttempt(attempt('b', 0));
    expect(attempts()).toEqual(['b']);
  });
});

it('lessons go one by one: a refusal for good drops one, trouble keeps it, a lost network stops the rest', async () => {
  const refuse = (code: string) => ({ status: 409, body: { error: { data: { code } } } });
  const answers: Record<string, object> = {
    gone: refuse('PATH_NODE_LOCKED'),
    odd: refuse('SOMETHING_ELSE'),
    done: { body: { data: { xpAwarded: 5 } } },
    offline: { fault: 'drop' },
  };
  const lesson = (itemId: string) => ({
    challengeId: 'path',
    dayIndex: 2,
    itemId,
    answers: Array.from({ length: 25 }, (_, exerciseId) => ({ exerciseId, answer: 'was' })),
  });
  // Started and stopped at once, as with the missions, to give the queue the client whose cached
  // day it updates.
  createGrammarQueueListeners(queryClient, () => false)();
  queryClient.setQueryData(pathKeys.day('path', 2), {
    data: { day: { items: ['gone', 'done'].map((id) => ({ id, completed: false })) } } as never,
  });
  // Each direct try is cut off, so all five lessons end up in the queue. Those tries are then
  // wiped from the log, and only the flush is counted.
  server.answer = () => ({ fault: 'drop' });
  for (const id of ['gone', 'odd', 'done', 'offline', 'next']) await handInLesson(lesson(id));
  server.received = [];
  // The item id is the last but one segment of the path.
  server.answer = ({ path }) => answers[path.split('/').at(-2) ?? ''] ?? {};
  await flushGrammarQueue();

  // "gone" is dropped for its known code and "done" because it arrived. "odd" has an unknown code
  // and stays, and "offline" ends the round before "next" is tried: four requests for five
  // lessons.
  expect(lessons()).toEqual(['odd', 'offline', 'next']);
  expect(server.received).toHaveLength(4);
  // The lesson held 25 answers, and no more than 20 are sent.
  expect(JSON.parse(server.received[0]?.body ?? '').answers).toHaveLength(20);
  const day = queryClient.getQueryData(pathKeys.day('path', 2))?.data.day;
  expect(day?.items.map(({ completed }) => completed)).toEqual([false, true]);

  // A lesson that has arrived has a result.
  jest.spyOn(console, 'error').mockImplementationOnce(() => undefined); // the door tells of it
  for (const answer of [{ body: '' }, { body: {} }, { status: 403, body: '<html>' }]) {
    server.answer = () => answer;
    await flushGrammarQueue();
  }
  expect(lessons()).toEqual(['odd', 'offline', 'next']);

  // One whose day opens with steps that wait, too, waits for them.
  server.answer = () => refuse('PATH_NODE_LOCKED');
  // No mission waits here, so the refusal is final and empties the queue. Below, the same refusal
  // keeps "after", since the mission "before" is still to be uploaded.
  await flushGrammarQueue();
  expect(lessons()).toEqual([]);
  await enqueuePathAttempt(attempt('before', 0));
  server.answer = () => ({ fault: 'drop' });
  await handInLesson(lesson('after'));
  server.answer = () => refuse('PATH_NODE_LOCKED');
  await flushGrammarQueue();
  expect(lessons()).toEqual(['after']);
});

it('uploads after a while, when the network or the learner comes back, and the last call decides', async () => {
  let isSignedIn = false;
  // An upload begins by asking for the network state, so a new call marks its start. The answer is
  // "not connected", so nothing is sent.
  const uploads = jest.spyOn(network, 'getNetworkState').mockResolvedValue({ ...ONLINE, isConnected: false });
  /** After how many milliseconds the next upload begins. */
  const nextUpload = async () => {
    // Moves the clock in steps of half a second and gives up after 40 seconds with null, so a
    // result is exact to 500 ms.
    const before = uploads.mock.calls.length;
    for (let waited = 0; waited <= 40_000; waited += 500) {
      if (uploads.mock.calls.length > before) return waited;
      await jest.advanceTimersByTimeAsync(500);
    }
    return null;
  };
  // Earlier tests may have left uploads scheduled, which would be counted here.
  jest.clearAllTimers();
  createPathAttemptSyncListeners(queryClient, () => isSignedIn)();
  expect(await nextUpload()).toBeNull();
  isSignedIn = true;
  const stop = createPathAttemptSyncListeners(queryClient, () => isSignedIn);
  expect(await nextUpload()).toBe(2_000);
  setAppState('active');
  expect(await nextUpload()).toBe(1_000);
  setAppState('active');
  // Coming back had set a delay of one second. This later call replaces it, and its 60 seconds are
  // cut to 30.
  schedulePathAttemptFlush(60_000);
  expect(await nextUpload()).toBe(30_000);
  stop();
  uploads.mockRestore();
});
