/*
 * Runs WatchReporter against a mocked HTTP layer and fake timers, with a film whose current second
 * the tests move by hand. Requests are read back as short lines through sent, and places handed to
 * keep are collected in kept. The fake clock drives both the heartbeats and the watched seconds,
 * so the expected numbers are exact.
 */
import { QueryClient } from '@tanstack/react-query';
import { getGetApiV1FeedLibraryQueryKey, getGetApiV1HomeFeedQueryKey } from '@/api/feeds';
import { getGetApiV1PathsHomeQueryKey } from '@/api/paths';
import { customInstance } from '@/core/http/customInstance';
import { HttpError } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { WatchReporter } from './watchReporter';

jest.mock('@/core/http/customInstance', () => ({ customInstance: jest.fn() }));
const backend = jest.mocked(customInstance);

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(logger, 'warn').mockImplementation(() => undefined);
  // mockReset also drops answers a test has set for itself. Opening a session answers with an id,
  // and other requests with an empty object.
  backend
    .mockReset()
    .mockImplementation((async ({ url }: { url: string }) =>
      url.endsWith('/sessions') ? { data: { sessionId: 's1' } } : {}) as never);
});
afterEach(() => void jest.useRealTimers());

const NAMES: Record<string, string> = { sessions: 'start', progress: 'beat', end: 'end' };
/** What was sent, such as "beat 103 +3": the second, and the seconds watched since the report before. */
const sent = () => {
  // The last part of the URL tells the kind of request. Opening a session has no watchedDeltaSec,
  // so its line has no "+" part.
  const lines = backend.mock.calls.map(([{ url, data }]) => {
    const { positionSec, watchedDeltaSec } = data as Record<string, number | undefined>;
    return `${NAMES[url.split('/').at(-1) ?? '']} ${positionSec}${watchedDeltaSec === undefined ? '' : ` +${watchedDeltaSec}`}`;
  });
  // Each call of sent empties the list, so an expectation sees only what came after the one
  // before.
  backend.mockClear();
  return lines;
};

function watch() {
  const film = { second: 0 };
  const kept: number[] = [];
  const queryClient = new QueryClient();
  const reporter: WatchReporter = new WatchReporter(
    {
      videoId: 'film',
      source: 'home',
      place: { keep: async (second) => void kept.push(second) },
      getCurrentPlaybackSeconds: () => film.second,
      getDurationSeconds: () => 1800,
      syncPositionBeforeSave: () => reporter.consumePlaybackTick(), // as the player hands on what it is told to read
    },
    queryClient,
  );
  const follow = (isPlaying: boolean, isAllowed = true) =>
    reporter.follow({ isAllowed, isPlaying, isRunning: isPlaying });
  // The clock moves before the film does, one tick for each second. The final advance by 0 lets
  // the promises of the last tick settle.
  const play = async (seconds: number) => {
    for (let passed = 0; passed < seconds; passed++) {
      await jest.advanceTimersByTimeAsync(1000);
      film.second += 1;
      reporter.consumePlaybackTick();
    }
    await jest.advanceTimersByTimeAsync(0);
  };
  return { film, kept, reporter, queryClient, follow, play };
}

// The first tick is due for a heartbeat whatever the distance, and from then on three more seconds
// bring the next: 101, 104, 107.
it('opens a session with the first picture, reports every few seconds, and ends it when the learner leaves', async () => {
  const { film, kept, reporter, queryClient, follow, play } = watch();
  const stale = jest.spyOn(queryClient, 'invalidateQueries');
  film.second = 100;
  follow(true);
  await play(7);
  expect(sent()).toEqual(['start 100', 'beat 101 +1', 'beat 104 +3', 'beat 107 +3']);

  follow(false);
  await jest.advanceTimersByTimeAsync(600_000);
  expect(sent()).toEqual(['beat 107 +0']);
  // Ten minutes have passed since the last report, but one report tells at most 45 seconds. The
  // second flush finds the session already ended and sends nothing.
  await Promise.all([reporter.flushNow(), reporter.flushNow()]);
  expect(sent()).toEqual(['beat 107 +45', 'end 107 +0']);
  // 100 is kept while the session opens, because reading the position ticks the reporter. After
  // that comes every third second, and 107 at the pause.
  expect(new Set(kept)).toEqual(new Set([100, 103, 106, 107]));
  expect(stale.mock.calls.map(([filters]) => filters?.queryKey)).toEqual([
    getGetApiV1FeedLibraryQueryKey(),
    getGetApiV1PathsHomeQueryKey(), // watching counts for the streak
    getGetApiV1HomeFeedQueryKey(),
  ]);
  // The film was already paused, so this is no change, and no session is left to report on.
  follow(false);
  await jest.advanceTimersByTimeAsync(0);
  expect(sent()).toEqual([]);
});

// A report rounds down and leaves the rest to the next: after 3250 ms it tells 3 seconds, and 250
// ms carry over. Dropping the rests would make the sum fall short of 60.
it('tells all of the time that was watched, though each report counts whole seconds', async () => {
  const { film, reporter, follow } = watch();
  follow(true);
  for (let passed = 0; passed < 60_000; passed += 250) {
    await jest.advanceTimersByTimeAsync(250);
    film.second = Math.floor((passed * 0.9) / 1000); // the clock of the film and that of the phone never keep step
    reporter.consumePlaybackTick();
  }
  await reporter.flushNow();
  const seconds = sent().map((line) => Number(line.split('+')[1] ?? 0));
  expect(seconds.reduce((sum, delta) => sum + delta)).toBe(60);
});

// No request is ever answered, so the queue stays stuck behind the first. Places 3 and 6 are kept
// by the ticks, and 8 by flushNow before it joins the queue; awaiting it would hang the test.
it('tells the place of a film at once, however long the backend thinks about the reports', async () => {
  const { kept, reporter, follow, play } = watch();
  backend.mockImplementation((() => new Promise(() => undefined)) as never);
  follow(true);
  await play(8);
  void reporter.flushNow();
  expect(kept.at(-1)).toBe(8);
});

// The flush waits in the queue behind the unanswered start. Watched time counts from the answer,
// so both reports tell 0 seconds.
it('ends also a session that is only being opened when the learner leaves', async () => {
  const { reporter, follow } = watch();
  let answer: (reply: unknown) => void = () => undefined;
  backend.mockImplementationOnce((() => new Promise((resolve) => (answer = resolve))) as never);
  follow(true);
  const flushed = reporter.flushNow();
  await jest.advanceTimersByTimeAsync(50);
  expect(sent()).toEqual(['start 0']);
  answer({ data: { sessionId: 's1' } });
  await flushed;
  expect(sent()).toEqual(['beat 0 +0', 'end 0 +0']);
});

it('reports nothing in the name of the next learner', async () => {
  const signIn = (id: string) => useAuthStore.getState().setSession({ session: { id }, user: { id } });
  const { reporter, follow } = watch();
  signIn('sara');
  let endLate: (error: unknown) => void = () => undefined;
  backend.mockImplementationOnce((() => new Promise((_resolve, reject) => (endLate = reject))) as never);
  // Queues a start, a beat and a second start behind the request that hangs. That second start is
  // the one that could open a session for whoever signs in next.
  for (const isPlaying of [true, false, true]) follow(isPlaying);
  const flushed = reporter.flushNow();
  await jest.advanceTimersByTimeAsync(50);
  expect(sent()).toEqual(['start 0']);
  signIn('reza');
  endLate(new HttpError('canceled', 'ERR_CANCELED'));
  await flushed;
  expect(sent()).toEqual([]);
});

// The furthest second stays at 501, so the distance no longer brings a report. Only the 25-second
// interval does, once within these 30 seconds.
it('goes on from the furthest second after a step back', async () => {
  const { film, follow, play } = watch();
  film.second = 500;
  follow(true);
  await play(1);
  sent();
  film.second = 100;
  await play(30);
  expect(sent()).toEqual(['beat 501 +25']);
});

// Each failure blocks new requests for 3 seconds, so the ticks between are skipped. No beat
// follows a failed start, as there is no session id.
it('tries again after a while, not at every tick', async () => {
  const { follow, play } = watch();
  backend.mockRejectedValue(new Error('offline'));
  follow(true);
  await play(7);
  expect(sent()).toEqual(['start 0', 'start 3', 'start 6']);
});

// Without permission neither requests nor places get through, whether by tick, pause or flush.
it('sends nothing for a guest', async () => {
  const { kept, reporter, follow, play } = watch();
  follow(true, false);
  await play(10);
  follow(false, false);
  await reporter.flushNow();
  expect([sent(), kept]).toEqual([[], []]);
});
