import { QueryClient } from '@tanstack/react-query';
import { getGetApiV1FeedLibraryQueryKey, getGetApiV1HomeFeedQueryKey } from '@/api/feeds';
import { customInstance } from '@/core/http/customInstance';
import { logger } from '@/core/logger';
import { PlaceInFilm } from '../resume';
import { WatchReporter } from './watchReporter';

jest.mock('@/core/http/customInstance', () => ({ customInstance: jest.fn() }));
const backend = jest.mocked(customInstance);

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(logger, 'warn').mockImplementation(() => undefined);
  backend
    .mockReset()
    .mockImplementation((async ({ url }: { url: string }) =>
      url.endsWith('/sessions') ? { data: { sessionId: 's1' } } : { data: [] }) as never);
});
afterEach(() => void jest.useRealTimers());

const NAMES: Record<string, string> = { 'video-progress': 'store', sessions: 'start', progress: 'beat', end: 'end' };
/** What was sent, such as "beat 103 +3": the second, and the seconds watched since the report before. */
const sent = () => {
  const lines = backend.mock.calls.flatMap(([{ method, url, data }]) => {
    if (method === 'GET') return [];
    const { positionSec, lastWatchedSecond, watchedDeltaSec } = data as Record<string, number | undefined>;
    const name = NAMES[url.split('/').at(-1) ?? ''];
    return `${name} ${positionSec ?? lastWatchedSecond}${watchedDeltaSec === undefined ? '' : ` +${watchedDeltaSec}`}`;
  });
  backend.mockClear();
  return lines;
};

function watch({ durationSeconds = 1800, isWhole = true } = {}) {
  const film = { second: 0 };
  const queryClient = new QueryClient();
  const reporter: WatchReporter = new WatchReporter(
    {
      videoId: 'film',
      source: 'home',
      place: isWhole ? new PlaceInFilm(queryClient, 'film') : null,
      getCurrentPlaybackSeconds: () => film.second,
      getDurationSeconds: () => durationSeconds,
      syncPositionBeforeSave: () => reporter.consumePlaybackTick(), // as the player hands on what it is told to read
    },
    queryClient,
  );
  const follow = (isPlaying: boolean, isAllowed = true) =>
    reporter.follow({ isAllowed, isPlaying, isRunning: isPlaying });
  const play = async (seconds: number) => {
    for (let passed = 0; passed < seconds; passed++) {
      await jest.advanceTimersByTimeAsync(1000);
      film.second += 1;
      reporter.consumePlaybackTick();
    }
    await jest.advanceTimersByTimeAsync(0);
  };
  return { film, reporter, queryClient, follow, play };
}

it('opens a session with the first picture, reports every few seconds, and ends it when the learner leaves', async () => {
  const { film, reporter, queryClient, follow, play } = watch();
  const stale = jest.spyOn(queryClient, 'invalidateQueries');
  film.second = 100;
  follow(true);
  await play(7);
  expect(sent()).toEqual([
    'start 100',
    'beat 101 +1',
    'store 101',
    'beat 104 +3',
    'store 104',
    'beat 107 +3',
    'store 107',
  ]);

  follow(false);
  await jest.advanceTimersByTimeAsync(600_000);
  expect(sent()).toEqual(['beat 107 +0', 'store 107']);
  await Promise.all([reporter.flushNow(), reporter.flushNow()]);
  expect(sent()).toEqual(['beat 107 +45', 'store 107', 'end 107 +0', 'store 107']);
  expect(stale.mock.calls.map(([filters]) => filters?.queryKey)).toEqual([
    getGetApiV1FeedLibraryQueryKey(),
    getGetApiV1HomeFeedQueryKey(),
  ]);
  follow(false);
  await jest.advanceTimersByTimeAsync(0);
  expect(sent()).toEqual([]);
});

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

it('goes on from the furthest second after a step back', async () => {
  const { film, follow, play } = watch();
  film.second = 500;
  follow(true);
  await play(1);
  sent();
  film.second = 100;
  await play(30);
  expect(sent()).toEqual(['beat 501 +25', 'store 501']);
});

it('tries again after a while, not at every tick', async () => {
  const { follow, play } = watch();
  backend.mockRejectedValue(new Error('offline'));
  follow(true);
  await play(7);
  expect(sent()).toEqual(['start 0', 'start 3', 'start 6']);
});

it.each([
  [1800, 1710, true],
  [1800, 1700, false],
  [200, 185, true],
  [200, 184, false],
  [0, 500, false],
])('of %p seconds, %p are the whole film: %p', async (durationSeconds, second, isCompleted) => {
  const { film, follow } = watch({ durationSeconds });
  film.second = second;
  follow(true);
  follow(false);
  await jest.advanceTimersByTimeAsync(0);
  expect(backend.mock.lastCall?.[0].data).toEqual({
    videoId: 'film',
    lastWatchedSecond: second,
    ...(durationSeconds > 0 && { durationSeconds }),
    isCompleted,
  });
});

it('reports a scene as watched, and leaves the place in its film alone', async () => {
  const { reporter, follow, play } = watch({ isWhole: false });
  follow(true);
  await play(4);
  await reporter.flushNow();
  expect(sent()).toEqual(['start 0', 'beat 1 +1', 'beat 4 +3', 'beat 4 +0', 'end 4 +0']);
});

it('sends nothing for a guest', async () => {
  const { reporter, follow, play } = watch();
  follow(true, false);
  await play(10);
  follow(false, false);
  await reporter.flushNow();
  expect(sent()).toEqual([]);
});
