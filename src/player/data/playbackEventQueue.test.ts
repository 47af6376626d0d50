/*
 * Runs the queue and its table against a database in memory, with a mocked upload and faked
 * network and app state. Each test starts with an empty queue and an upload that succeeds. The
 * helpers look at both ends: posted and sizes at what was sent, waiting at what is still stored.
 * Positions serve as names for the events, so most expectations compare numbers or counts.
 */
import type { PlaybackEvent } from '@/api/shapes/watch';
import { postApiV1AnalyticsPlayback } from '@/api/watch';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import type { Db } from '@/platform/databaseTypes';
import { setAppState } from '@/platform/fakes/appState';
import { memoryDb } from '@/platform/fakes/database';
import { setNetworkState } from '@/platform/fakes/networkState';
import { createPlaybackEventSyncListeners, flushPlaybackEvents } from './playbackEventQueue';
import { enqueuePlaybackEvents, initPlaybackEventsSchema } from './playbackEventsTable';

// Jest lifts this above the imports, so the queue under test gets the same mock function as this
// file.
jest.mock('@/api/watch', () => ({ postApiV1AnalyticsPlayback: jest.fn() }));
const post = jest.mocked(postApiV1AnalyticsPlayback);
/** The places of the events that arrived, a list for each request. */
const posted = () => post.mock.calls.map(([{ events }]) => events.map(({ positionMs }) => positionMs));
const sizes = () => posted().map(({ length }) => length);

let db: Db;
beforeEach(async () => {
  // The reset also drops one-time answers that an earlier test left unused.
  post.mockReset().mockResolvedValue(undefined as never);
  jest.spyOn(logger, 'warn').mockImplementation(() => undefined);
  db = memoryDb();
  await initPlaybackEventsSchema(db);
  await initPlaybackEventsSchema(db); // as at the next start
});

const event = (positionMs: number, change: Partial<PlaybackEvent> = {}): PlaybackEvent => ({
  contentId: 'film',
  sessionId: 's1',
  positionMs,
  durationMs: 600_000,
  eventType: 'pause',
  clientTs: '2026-01-01T00:00:00.000Z',
  ...change,
});
const events = (count: number, from = 0) => Array.from({ length: count }, (_, index) => event(from + index));
/**
 * Ordered by id, which is the order of writing and not of position.
 */
const waiting = async () =>
  (await db.getAllAsync<{ position_ms: number }>('SELECT position_ms FROM playback_event_queue ORDER BY id', [])).map(
    (row) => row.position_ms,
  );

it('sends what was written down, oldest first, and each event once', async () => {
  // The third event differs from the first only in its duration and is dropped as a repeat, so the
  // first one's duration stays. Another event type or session makes an event of its own.
  await enqueuePlaybackEvents(db, [event(5), event(3), event(5, { durationMs: 0 }), event(5, { eventType: 'seek' })]);
  await enqueuePlaybackEvents(db, [event(3), event(3, { sessionId: 's2' })]);
  await enqueuePlaybackEvents(db, []);
  // Two flushes at once must share one upload, or the same rows would be posted twice.
  await Promise.all([flushPlaybackEvents(db), flushPlaybackEvents(db)]);
  expect(post.mock.calls).toEqual([
    [{ events: [event(5), event(3), event(5, { eventType: 'seek' }), event(3, { sessionId: 's2' })] }],
  ]);
  expect(await waiting()).toEqual([]);
});

// 250 ends with the short batch of 50. 600 stops at the limit of five batches and leaves 100. With
// exactly 100 a second look finds no rows, and no empty request is sent.
it.each([
  [250, [100, 100, 50], 0],
  [600, [100, 100, 100, 100, 100], 100],
  [100, [100], 0],
])('sends %p events in batches of %j', async (count, batches, left) => {
  await enqueuePlaybackEvents(db, events(count));
  await flushPlaybackEvents(db);
  expect(sizes()).toEqual(batches);
  expect(await waiting()).toHaveLength(left);
});

it('keeps what did not arrive for the next time', async () => {
  await enqueuePlaybackEvents(db, events(150));
  // The first batch arrives and positions 0 to 99 are deleted; the second fails, so 100 is now the
  // oldest. Later calls fall back to the answer set before each test.
  post.mockResolvedValueOnce(undefined as never).mockRejectedValueOnce(new Error('offline'));
  await flushPlaybackEvents(db);
  expect((await waiting())[0]).toBe(100);
  await flushPlaybackEvents(db);
  expect(await waiting()).toEqual([]);
});

it("sends nothing as another learner's", async () => {
  await enqueuePlaybackEvents(db, events(150));
  const signIn = (id: string) => useAuthStore.getState().setSession({ session: { id, token: id }, user: { id } });
  signIn('sara');
  // The learner changes while the first batch is under way, so the other 50 events must not follow
  // under the new account.
  post.mockImplementationOnce((async () => signIn('reza')) as never);
  await flushPlaybackEvents(db);
  expect(sizes()).toEqual([100]);
});

it('makes room for new events', async () => {
  await enqueuePlaybackEvents(db, events(2000));
  // The table holds 2000 events, so 30 new ones push out positions 0 to 29 and the oldest left is
  // 30.
  await enqueuePlaybackEvents(db, events(30, 5000));
  const left = await waiting();
  expect([left.length, left[0], left.at(-1)]).toEqual([2000, 30, 5029]);
});

it('uploads when the network is back, when the app is opened and when a learner signs in', async () => {
  setNetworkState({ isConnected: false });
  let isAuthenticated = false;
  const stop = createPlaybackEventSyncListeners({ db, isAuthenticated: () => isAuthenticated });
  const sends = async (change: () => void) => {
    // A random position keeps the event from being taken for a repeat of one still waiting.
    // Clearing the mock forgets its calls but keeps its successful answer.
    await enqueuePlaybackEvents(db, [event(Math.random() * 1e9)]);
    post.mockClear();
    change();
    // The listeners hand back no promise, so the upload gets a short real wait to show itself.
    await new Promise((resolve) => setTimeout(resolve, 20));
    return post.mock.calls.length;
  };
  expect(await sends(() => setAppState('active'))).toBe(0);
  isAuthenticated = true;
  expect(await sends(() => setNetworkState({ type: 'none' }))).toBe(0);
  // So it is wherever Google can't be reached, though the backend can.
  expect(await sends(() => setNetworkState({ isConnected: true, isInternetReachable: false }))).toBe(1);
  expect(await sends(() => setAppState('background'))).toBe(0);
  // Requests are counted, not events: the one written before the app went to the background goes
  // along in the same batch.
  expect(await sends(() => setAppState('active'))).toBe(1);
  // Signing out first makes the next session a real sign-in.
  useAuthStore.getState().clearSession();
  const session = { session: { id: 's' }, user: { id: 'sara' } };
  expect(await sends(() => useAuthStore.getState().setSession(session))).toBe(1);
  stop();
  // Once stopped, even a trigger that worked before sends nothing.
  expect(await sends(() => setAppState('active'))).toBe(0);
});
