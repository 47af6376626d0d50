/*
 * Runs the review queue, its upload and its restoration together against an in-memory database,
 * with only the two backend calls replaced by mocks. Tests fill the queue through the real table
 * functions, move a fake clock, and then look at which rows are pending and what was posted. The
 * flights and the push timer belong to the sync module and outlive a single test, so each test has
 * to let them finish before its database closes.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import { createElement, type PropsWithChildren } from 'react';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { initFetchedOnce } from '@/core/sync/fetchedOnce';
import { useArrival } from '@/core/sync/firstFetch';
import { UserDatabaseContext } from '@/core/userDatabase';
import type { Db } from '@/platform/databaseTypes';
import { setAppState } from '@/platform/fakes/appState';
import { memoryDb } from '@/platform/fakes/database';
import { setNetworkState } from '@/platform/fakes/networkState';
import { computeNextSrsState, DAY_MS } from '../model/schedule';
import {
  awaitSmartGrammarSyncIdle,
  firstConcepts,
  flushPendingSmartGrammarProgress,
  hydrateSmartGrammarFromRoadmap,
  syncPendingSmartGrammarProgress,
  useSmartGrammarSyncBootstrap,
} from './smartGrammarSync';
import { getSmartGrammarDashboardStats } from './smartGrammarStats';
import {
  applySmartGrammarReview,
  deferSmartGrammarConcept,
  getAllSmartGrammarRows,
  getDueSmartGrammarConcepts,
  hydrateSmartGrammarFromRemote,
  initSmartGrammarSchema,
  upsertSmartGrammarConcept,
} from './smartGrammarTable';

// The rest of the module stays real, because the sync code also takes the roadmap's query key from
// it.
jest.mock('@/api/grammar', () => ({
  ...jest.requireActual('@/api/grammar'),
  getApiV1GrammarRoadmap: jest.fn(),
  postApiV1GrammarConceptsConceptKeyProgress: jest.fn(),
}));

const START = Date.parse('2026-03-01T08:00:00.000Z');
const post: jest.Mock<Promise<unknown>, [string, object]> = jest.requireMock(
  '@/api/grammar',
).postApiV1GrammarConceptsConceptKeyProgress;
const roadmap: jest.Mock<Promise<unknown>, []> = jest.requireMock('@/api/grammar').getApiV1GrammarRoadmap;
const warn = jest.spyOn(logger, 'warn').mockImplementation();
jest.spyOn(logger, 'info').mockImplementation();

let db: Db;
beforeEach(async () => {
  // Promise continuations still run by themselves, while timers and the date move only when a test
  // moves them.
  jest.useFakeTimers({ now: START, doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  db = memoryDb();
  await initSmartGrammarSchema(db);
  // The key is the name that `firstConcepts` is created with.
  await initFetchedOnce(db, { 'grammar concepts': 'smart_grammar_queue WHERE pending_sync = 0' });
  // A reset also drops one-time answers that an earlier test left unused. Uploads succeed unless a
  // test says otherwise; the roadmap has no default answer.
  post.mockReset().mockResolvedValue({});
  roadmap.mockReset();
  // Cleared and not reset: a reset would also take away the implementation that keeps the log
  // silent.
  warn.mockClear();
  signIn('mina');
});
afterEach(async () => {
  // Must come first: work still under way needs the open database.
  await awaitSmartGrammarSyncIdle();
  jest.useRealTimers();
  await db.closeAsync();
});

/**
 * Each learner gets a token of their own, and calling this in the middle of a request plays a
 * change of account.
 */
const signIn = (id: string) =>
  useAuthStore.setState({ user: { id }, session: { id: `session-${id}` }, accessToken: id, isAuthenticated: true });
/**
 * Moves the date without firing any timer.
 */
const later = (ms: number) => jest.setSystemTime(Date.now() + ms);
const keys = (rows: { concept_key: string }[]) => rows.map((row) => row.concept_key);
const pending = async () => keys((await getAllSmartGrammarRows(db)).filter((row) => row.pending_sync === 1));
const sent = () => post.mock.calls.map(([key, body]) => [key, body]);

/**
 * Reschedules from the stored interval, as the review screen does. For a concept that is not in
 * the queue the update touches no row and the result is null.
 */
async function answer(conceptKey: string, isCorrect: boolean) {
  const row = (await getAllSmartGrammarRows(db)).find((one) => one.concept_key === conceptKey);
  const next = computeNextSrsState({ intervalDays: row?.interval_days ?? 0, isCorrect });
  return applySmartGrammarReview(db, conceptKey, { ...next, last_result: isCorrect ? 'correct' : 'wrong' });
}

describe('the queue', () => {
  it('brings a concept back on the right day, up the ladder and down again', async () => {
    await upsertSmartGrammarConcept(db, 'past');
    const waits: number[] = [];
    for (const isCorrect of [true, true, true, true, true, false, true, false]) {
      const before = Date.now();
      const row = await answer('past', isCorrect);
      const due = Date.parse(row?.next_review_date ?? '');
      waits.push((due - before) / DAY_MS);
      // One millisecond early nothing is due; at the exact time it is, since the query compares
      // with `<=`. The clock then stands at the due time, from which the next answer is counted.
      jest.setSystemTime(due - 1);
      expect(await getDueSmartGrammarConcepts(db)).toEqual([]);
      jest.setSystemTime(due);
      expect(keys(await getDueSmartGrammarConcepts(db))).toEqual(['past']);
    }
    // A miss at the 30-day step brings the concept back after 1 day, yet the next right answer
    // gives 30 again and not 3. Only the date comes closer there, so the concept still counts as
    // mastered after the final miss.
    expect(waits).toEqual([3, 7, 14, 30, 30, 1, 30, 1]);
    expect((await getSmartGrammarDashboardStats(db)).masteredCount).toBe(1);
    // Below the top a miss does cost the interval: 14 falls to 1.
    expect(computeNextSrsState({ intervalDays: 14, isCorrect: false }).interval_days).toBe(1);
    // 5 is none of the steps seen above; a right answer puts it at 3, not at 7.
    expect(computeNextSrsState({ intervalDays: 5, isCorrect: true }).interval_days).toBe(3);
  });

  it('keeps what is here when a concept is added or restored again', async () => {
    await upsertSmartGrammarConcept(db, 'past');
    const reviewed = await answer('past', true);
    later(1_000);
    expect(await upsertSmartGrammarConcept(db, 'past')).toEqual(reviewed);
    const remote = (conceptKey: string, mastered: boolean, quizPassed: boolean) => ({
      conceptKey,
      mastered,
      quizPassed,
    });
    // "past" is here already and is ignored, " be " is trimmed and comes in as mastered, and "can"
    // was only passed, so it starts as new and due at once. "new" has neither mark and the blank
    // key is empty once trimmed, which leaves 2 added.
    const concepts = [remote('past', true, true), remote(' be ', true, false), remote('can', false, true)];
    expect(
      await hydrateSmartGrammarFromRemote(db, [...concepts, remote('new', false, false), remote(' ', true, true)]),
    ).toBe(2);
    expect(await getSmartGrammarDashboardStats(db)).toMatchObject({
      dueTodayCount: 1,
      totalEnrolled: 3,
      boxDistribution: { new: 1, learning: 1, review: 0, mastered: 1 },
      items: [{ conceptKey: 'can' }, { conceptKey: 'past', lastResult: 'correct' }, { conceptKey: 'be' }],
    });
    // Restored rows come from the backend and are not sent back to it.
    expect(await pending()).toEqual(['past']);
  });

  it('puts a concept off', async () => {
    await upsertSmartGrammarConcept(db, 'past');
    await upsertSmartGrammarConcept(db, 'other');
    later(5);
    await deferSmartGrammarConcept(db, 'past');
    expect(keys(await getDueSmartGrammarConcepts(db))).toEqual(['other']);
  });
});

describe('the upload', () => {
  it('tells passed, missed and mastered concepts, and goes on past one that fails', async () => {
    for (const key of ['new', 'wrong', 'mastered', 'refused']) {
      // The millisecond between them fixes the upload order, oldest change first: "refused" goes
      // second, so "wrong" and "mastered" show that a failure does not stop those behind it.
      await upsertSmartGrammarConcept(db, key);
      later(1);
    }
    await answer('wrong', false);
    // Four right answers climb 3, 7, 14, 30; three would stop short of mastered.
    for (let times = 0; times < 4; times++) await answer('mastered', true);
    post.mockImplementation(async (key) => {
      if (key === 'refused') throw new Error('500');
    });
    await syncPendingSmartGrammarProgress(db);
    expect(Object.fromEntries(sent())).toEqual({
      new: { quiz_passed: true },
      refused: { quiz_passed: true },
      wrong: { quiz_passed: false },
      mastered: { quiz_passed: true, srs_mastered: true },
    });
    expect(await pending()).toEqual(['refused']);
  });

  it('sends again what changed on the way', async () => {
    await upsertSmartGrammarConcept(db, 'past');
    post.mockImplementationOnce(async () => {
      // The new answer needs a later `updated_at`. With the same one, marking the sent row as
      // synced would also match the new result, and that would never go up.
      later(10);
      await answer('past', false);
    });
    // The second call joins the first, so both together post once.
    await Promise.all([syncPendingSmartGrammarProgress(db), syncPendingSmartGrammarProgress(db)]);
    expect(await pending()).toEqual(['past']);
    await syncPendingSmartGrammarProgress(db);
    expect(sent()).toEqual([
      ['past', { quiz_passed: true }],
      ['past', { quiz_passed: false }],
    ]);
    expect(await pending()).toEqual([]);
  });

  it('never goes to the account of another learner', async () => {
    await upsertSmartGrammarConcept(db, 'one');
    await upsertSmartGrammarConcept(db, 'two');
    // The account changes while "one" is on its way; "two" must then stay unsent.
    post.mockImplementationOnce(async () => signIn('omid'));
    const first = syncPendingSmartGrammarProgress(db);
    await first;
    expect(post).toHaveBeenCalledTimes(1);
  });

  it.each([
    ['gives up after a round that got nowhere', () => Promise.reject(new Error('offline')), 3],
    ['takes two rounds while it gets somewhere', null, 3 + 2],
  ])('%s', async (_rule, always, calls) => {
    for (const key of ['a', 'b', 'c']) await upsertSmartGrammarConcept(db, key);
    // How often each key still fails. Round one sends three and only "a" gets through; round two
    // sends "b" and "c", and "c" is left: 3 + 2 calls, 1 pending.
    const failures = { a: 0, b: 1, c: 9 };
    post.mockImplementation(
      always ??
        (async (key) => {
          if (failures[key as 'a']-- > 0) throw new Error('offline');
        }),
    );
    await flushPendingSmartGrammarProgress(db);
    expect(post).toHaveBeenCalledTimes(calls);
    expect(warn).toHaveBeenLastCalledWith('SmartGrammarSync', 'Flush left concepts unsynced', {
      pending: always ? 3 : 1,
    });
  });
});

describe('the restoration', () => {
  const concept = { concept_key: 'past', title: '', title_fa: '', cefr_level: 'B1', mastered: true, quiz_passed: true };
  const reply = { data: { acts: [{ act_order: 1, concepts: [concept] }] } };

  it.each([
    ['nobody is signed in any more', () => useAuthStore.setState({ user: null, isAuthenticated: false })],
    ['another learner is', () => signIn('omid')],
  ])('writes nothing when %s', async (_case, change) => {
    // The change comes while the roadmap is being fetched, so the reply arrives for a learner who
    // is no longer there. Its concept is mastered and would otherwise be written.
    roadmap.mockImplementation(async () => {
      change();
      return reply;
    });
    await expect(hydrateSmartGrammarFromRoadmap(db)).rejects.toThrow('canceled');
    expect(await getAllSmartGrammarRows(db)).toEqual([]);
  });

  it('asks again when the first answer failed, and says meanwhile that nothing is known', async () => {
    roadmap
      .mockRejectedValueOnce(new Error('offline'))
      .mockRejectedValueOnce(new Error('no answer in the reply'))
      .mockResolvedValue({ data: { acts: [{ act_order: 1, concepts: [concept] }] } });
    const queryClient = new QueryClient();
    const { result, unmount } = renderHook(
      () => {
        useSmartGrammarSyncBootstrap({ db, queryClient, isAuthenticated: true });
        return useArrival(firstConcepts);
      },
      {
        wrapper: ({ children }: PropsWithChildren) =>
          createElement(
            QueryClientProvider,
            { client: queryClient },
            createElement(UserDatabaseContext, { value: db }, children),
          ),
      },
    );
    const states = [result.current];
    // Looks 2.1, 7.1 and 17.1 seconds after mounting; the state may only become "done" once an
    // attempt has succeeded.
    for (const ms of [2_100, 5_000, 10_000]) {
      await act(() => jest.advanceTimersByTimeAsync(ms));
      states.push(result.current);
    }
    expect(states).toEqual(['arriving', 'failed', 'failed', 'done']);
    expect(keys(await getAllSmartGrammarRows(db))).toEqual(['past']);
    unmount();
  });

  it('follows a sign-in, after what is pending has gone up; triggers in a row make one upload', async () => {
    await upsertSmartGrammarConcept(db, 'own');
    roadmap.mockResolvedValue(reply);
    const queryClient = new QueryClient();
    const { unmount, rerender } = renderHook(
      (isAuthenticated: boolean) => useSmartGrammarSyncBootstrap({ db, queryClient, isAuthenticated }),
      { initialProps: true },
    );
    await act(() => jest.advanceTimersByTimeAsync(500));
    // Mounting has started the 800 ms wait, and these triggers at 500 ms start it anew. Hence
    // nothing is posted by 1,200 ms and one upload is out by 1,500 ms.
    setNetworkState({ isConnected: true, isInternetReachable: null });
    setAppState('active');
    await act(() => jest.advanceTimersByTimeAsync(700));
    expect(post).not.toHaveBeenCalled();
    await act(() => jest.advanceTimersByTimeAsync(300));
    expect(post).toHaveBeenCalledTimes(1);
    // Adding a concept schedules no upload, so these two go up only because the restoration
    // uploads before it fetches.
    await upsertSmartGrammarConcept(db, 'offline');
    await upsertSmartGrammarConcept(db, 'offline too');
    await act(() => jest.advanceTimersByTimeAsync(600));
    await awaitSmartGrammarSyncIdle();
    // Without any roadmap call the fallback 0 makes this fail.
    expect(post.mock.invocationCallOrder.at(-1)).toBeLessThan(roadmap.mock.invocationCallOrder[0] ?? 0);
    expect(keys(await getAllSmartGrammarRows(db))).toEqual(['own', 'offline', 'offline too', 'past']);
    // Signing out removes the listeners, so a return to the app adds no calls.
    rerender(false);
    setAppState('active');
    await act(() => jest.advanceTimersByTimeAsync(5_000));
    expect([post.mock.calls.length, roadmap.mock.calls.length]).toEqual([3, 1]);
    unmount();
  });
});
