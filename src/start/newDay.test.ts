/*
 * Checks what becomes of cached numbers about "today" when the app returns to the front on the
 * same day, the next day or days later. A fresh query client is followed by `followTheDay` before
 * each test; the tests then fill its cache, move the faked clock while the app is in the
 * background, and read the cache again. Days are meant as they fall in Tehran, three and a half
 * hours ahead of UTC. What the tests start themselves goes into `stops`, which is emptied of its
 * subscriptions after each test.
 */
import { notifyManager, QueryObserver, type QueryClient } from '@tanstack/react-query';
import { getGetApiV1AiUsageQueryKey } from '@/api/ai';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import type { LibraryFeedResponse } from '@/api/shapes/feeds';
import type { PathsHome } from '@/api/shapes/paths';
import { useAuthStore } from '@/core/session/authStore';
import { smartGrammarStatsQueryKey } from '@/grammar/data/smartGrammarTable';
import { markStepDone, pathKeys } from '@/path/data/pathCache';
import { keepPathHome } from '@/path/data/storedPathHome';
import { lookForWaitingGrades, noteWaitingGrade } from '@/leitner/data/waitingGrades';
import type { Db } from '@/platform/databaseTypes';
import { setAppState } from '@/platform/fakes/appState';
import { storedItems } from '@/platform/fakes/keyValueStore';
import { setNetworkState } from '@/platform/fakes/networkState';
import { createAppQueryClient } from './appQueryClient';
import { keepLastStreak } from './lastStreak';
import { followTheDay } from './newDay';

/**
 * 20:00 on 3 January in Tehran; `LATER` is 23:30 of the same day, so a return between the two
 * crosses no midnight.
 */
const EVENING = new Date('2027-01-03T16:30Z');
const LATER = new Date('2027-01-03T20:00Z');
/** Half past midnight in Tehran. */
const NIGHT = new Date('2027-01-03T21:00Z');
/**
 * 08:30 on 4 January in Tehran, the same day there as `NIGHT`, though in UTC the two lie on
 * different dates.
 */
const MORNING = new Date('2027-01-04T05:00Z');
const DAYS_LATER = new Date('2027-01-08T05:00Z');

/**
 * `aliveUntil` is the day of `MORNING`: five days still count then, but no longer at `DAYS_LATER`.
 */
const streak = { currentCount: 5, advancedToday: true, freezesAvailable: 0, aliveUntil: '2027-01-04' };
const home = {
  missionDoneToday: true,
  streak,
  todayDay: { dayIndex: 2, items: [{ id: 'i' }], itemCount: 2 },
} as unknown as PathsHome;
const user_stats = { current_streak_days: 5, daily_goal_minutes: 10, daily_study_time_minutes: 12 };
const library = { user_stats, continue_watching: [], my_watchlist: [] } as LibraryFeedResponse;

const dbWithoutGrades = { getFirstAsync: async () => ({ unsyncedCount: 0, ungradedCount: 0 }) } as unknown as Db;

let client: QueryClient;
let stops: (() => void)[];
/**
 * Lets promises that are already under way finish. It relies on `setImmediate` staying real in
 * `beforeEach`.
 */
const settled = () => new Promise(setImmediate);
const comeBack = (now: Date) => {
  // The clock moves while the app is in the background, so the new time is first met on the
  // return.
  setAppState('background');
  jest.setSystemTime(now);
  setAppState('active');
};

beforeEach(() => {
  // The date is faked, but the timers that queries and `settled` wait for go on running. The clock
  // is set before `followTheDay` starts, so the following begins on 3 January.
  jest.useFakeTimers({ now: EVENING, doNotFake: ['setImmediate', 'setTimeout', 'setInterval', 'queueMicrotask'] });
  useAuthStore.getState().setSession({ session: { id: 's', token: 't' }, user: { id: 'mina' } });
  client = createAppQueryClient();
  stops = [followTheDay(client)];
});
afterEach(() => {
  stops.forEach((stop) => stop());
  client.clear();
  jest.useRealTimers();
});

describe('what the path says of today when the learner comes back', () => {
  const isDone = () => client.getQueryData(pathKeys.home())?.data.missionDoneToday;

  it('holds for the day on which it was read, also when it was ticked on the next', () => {
    client.setQueryData(pathKeys.home(), { data: home });
    comeBack(LATER);
    expect(isDone()).toBe(true);
    jest.setSystemTime(NIGHT); // the app has stayed in front
    // This writes to the cache at 00:30 on the 4th about a step done on the 3rd. Going by the time
    // of the last write, the morning would look like the same day and the mission would stay done.
    markStepDone(client, { id: 'i', doneOn: '2027-01-03' }, { challengeId: 'c', dayIndex: 2 });
    comeBack(MORNING);
    expect(isDone()).toBe(false);
  });

  it('holds after a new start, too', async () => {
    // `userId` is the learner signed in by `beforeEach`, and `readAt` lies on the same Tehran day
    // as the new start.
    storedItems.set('noka-path-home', JSON.stringify({ userId: 'mina', readAt: EVENING.getTime(), home }));
    jest.setSystemTime(LATER);
    stops.push(keepPathHome(client));
    await settled();
    // The kept copy is shown, yet counts as out of date, so that it gets asked for again.
    expect(client.getQueryState(pathKeys.home())?.isInvalidated).toBe(true);
    comeBack(LATER);
    expect(isDone()).toBe(true);
    comeBack(MORNING);
    expect(isDone()).toBe(false);
  });
});

describe('numbers that their screens read only once', () => {
  const answers = new Map<unknown, () => unknown>();
  let asked: unknown[] = [];
  const watch = (queryKey: readonly unknown[], answer: unknown) => {
    answers.set(queryKey[0], () => answer);
    const observer = new QueryObserver(client, {
      queryKey,
      retry: false,
      queryFn: () => {
        // The answer is looked up at the time of asking, so a test can exchange it after the
        // observer has started.
        asked.push(queryKey[0]);
        return answers.get(queryKey[0])?.();
      },
    });
    // As a screen sees it.
    const seen: string[] = [];
    stops.push(observer.subscribe(notifyManager.batchCalls(() => seen.push(observer.getCurrentResult().status))));
    return seen;
  };

  it('are asked for on another day, and stay on the screen as far as they hold when nobody answers', async () => {
    client.setQueryData(pathKeys.home(), { data: home });
    const libraryKey = getGetApiV1FeedLibraryQueryKey();
    const usageKey = getGetApiV1AiUsageQueryKey();
    const seen = watch(libraryKey, library);
    watch(usageKey, { data: { used: 20, limit: 20 } });
    watch(['a film'], 'its details');
    await settled();

    // Forgets the first requests, which the observers made on subscribing.
    asked = [];
    comeBack(LATER);
    await settled();
    expect(asked).toEqual([]);

    answers.set(libraryKey[0], () => Promise.reject(new Error('no network')));
    answers.set(usageKey[0], () => Promise.reject(new Error('no network')));
    comeBack(MORNING);
    const stats = () => client.getQueryData(libraryKey)?.user_stats;
    // Read before any request can have failed: the 12 minutes belonged to yesterday and become 0,
    // while the streak of 5 holds through the 4th.
    expect(stats()).toEqual({ ...user_stats, daily_study_time_minutes: 0 });
    comeBack(DAYS_LATER);
    expect(stats()?.current_streak_days).toBe(0);
    await settled();
    expect(client.getQueryData(usageKey)).toEqual({ data: { used: 0, limit: 20 } });
    // A set, as two returns may ask for the same key twice. The film's details are missing from
    // it: they do not depend on the day.
    expect(new Set(asked)).toEqual(new Set([libraryKey[0], usageKey[0]]));
    // Status changes reach `seen` in batches, a little later. Without the wait, the absence of an
    // error would prove nothing.
    await new Promise((resolve) => setTimeout(resolve, 20));
    expect(seen).not.toContain('error');

    const fresh = { ...library, user_stats: { ...user_stats, current_streak_days: 1 } };
    answers.set(libraryKey[0], () => fresh);
    // Going offline and back is what prompts the new request here; the day stays the same.
    setNetworkState({ isConnected: false });
    setNetworkState({ isConnected: true });
    await settled();
    expect(client.getQueryData(libraryKey)).toEqual(fresh);
  });

  it('are read at every return where the device has them: they may be due at any hour', async () => {
    watch(smartGrammarStatsQueryKey, { dueTodayCount: 0 });
    await settled();
    answers.set(smartGrammarStatsQueryKey[0], () => ({ dueTodayCount: 2 }));
    // Still the same day, on which the library above was not asked for again.
    comeBack(LATER);
    await settled();
    expect(client.getQueryData(smartGrammarStatsQueryKey)).toEqual({ dueTodayCount: 2 });
  });
});

it('leaves the streak as it was told last while grades wait for their upload, whatever is answered before', async () => {
  stops.push(keepLastStreak(client));
  client.setQueryData(pathKeys.home(), { data: home });
  client.setQueryData(getGetApiV1FeedLibraryQueryKey(), library);
  const counts = () => [
    client.getQueryData(pathKeys.home())?.data.streak.currentCount,
    client.getQueryData(getGetApiV1FeedLibraryQueryKey())?.user_stats.current_streak_days,
  ];
  const tell = (count: number) => {
    const told = { ...home, streak: { ...streak, currentCount: count } } as PathsHome;
    client.setQueryData(pathKeys.home(), { data: told });
    const stats = { ...user_stats, current_streak_days: count };
    client.setQueryData(getGetApiV1FeedLibraryQueryKey(), { ...library, user_stats: stats });
  };
  // Without a waiting grade, the return on the 8th would bring the streak to 0, as in the library
  // test.
  noteWaitingGrade();
  comeBack(DAYS_LATER);
  expect(counts()).toEqual([5, 5]);
  tell(0);
  expect(counts()).toEqual([5, 5]);

  // The database counts no grades left to send, so from here on an answer of 0 is believed.
  await lookForWaitingGrades(dbWithoutGrades);
  tell(0);
  expect(counts()).toEqual([0, 0]);
});
