import { QueryClient } from '@tanstack/react-query';
import { analytics } from '@/core/analytics/analytics';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { initFetchedOnce } from '@/core/sync/fetchedOnce';
import { firstCards, getLeitnerWordsLocal } from '@/leitner/data/leitnerReads';
import { scheduleLeitnerPushSync } from '@/leitner/data/leitnerSync';
import { initLeitnerSchema } from '@/leitner/data/leitnerTable';
import { insertLeitnerWordLocal } from '@/leitner/data/leitnerWrites';
import { recoverGrades } from '@/leitner/data/recordGrade';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import type { Db } from '@/platform/databaseTypes';
import { memoryDb } from '@/platform/fakes/database';
import { useAppStore } from '@/shell/preferences/appStore';
import type { ReviewGrade } from '../model/grades';
import { parseReviewSessionParams } from '../model/reviewParams';
import { useLeitnerMilestoneMemory } from './milestoneMemory';
import { ReviewSession } from './reviewSession';

jest.mock('@/leitner/data/leitnerSync', () => ({ scheduleLeitnerPushSync: jest.fn() }));
const capture = jest.spyOn(analytics, 'capture');

const NOW = '2026-05-04T09:00:00.000Z';
let db: Db;
let session: ReviewSession;

beforeEach(async () => {
  jest.useFakeTimers({ now: new Date(NOW), doNotFake: ['queueMicrotask', 'setImmediate', 'nextTick'] });
  jest.clearAllMocks();
  useAppStore.setState({ reviewStyle: 'quick', isLeitnerNokEnabled: true });
  useLeitnerMilestoneMemory.setState({ celebrated: {} });
  db = memoryDb();
  await db.execAsync('CREATE TABLE video_subtitle_cache (id)');
  await initLeitnerSchema(db);
  await recoverGrades(db); // as when the app starts
  useAuthStore.getState().completeBootstrap();
  session = new ReviewSession(db, new QueryClient());
});
afterEach(async () => {
  jest.useRealTimers();
  await db.closeAsync();
});

const settle = async () => {
  for (let i = 0; i < 5; i++) await new Promise((resolve) => setImmediate(resolve));
};
const add = async (words: string, rest: Partial<LeitnerWordRow> = {}) => {
  for (const word of words.split(' ')) await insertLeitnerWordLocal(db, { id: word, word, level: 'new', ...rest });
};
const open = async (params: Parameters<typeof parseReviewSessionParams>[0] = {}, source: string | null = null) => {
  const leave = session.enter(parseReviewSessionParams(params), source);
  await settle();
  return leave;
};
const give = async (...grades: ReviewGrade[]) => {
  for (const grade of grades) {
    session.grade(grade);
    await settle();
  }
};
const state = () => session.store.getState();
const queued = () =>
  state()
    .queue.map(({ word }) => word)
    .join(' ');
const events = () => capture.mock.calls.map(([name]) => name);
const last = (event: string) => capture.mock.calls.findLast(([name]) => name === event)?.[1];

it('brings a forgotten card back at the end, and stores every grade at once', async () => {
  await add('apple bread');
  await open({}, 'hub');
  expect(last('review_session_started')).toMatchObject({ mode: 'due', cards: 2, source: 'hub', review_style: 'quick' });

  session.grade('again');
  session.grade('easy');
  session.grade('good'); // the first card again, whose grade is still being written
  expect([queued(), state().total]).toEqual(['apple', 2]);
  await settle();
  jest.setSystemTime(new Date('2026-05-04T09:00:30.400Z'));
  await give('good');
  expect(state()).toMatchObject({
    isReady: true,
    queue: [],
    ending: { tally: { total: 2, known: 1, hard: 0, again: 1 } },
  });
  expect((await getLeitnerWordsLocal(db)).map((row) => [row.word, row.level, row.last_review_quality])).toEqual([
    ['apple', 'learning', 4],
    ['bread', 'review', 5],
  ]);
  expect(scheduleLeitnerPushSync).toHaveBeenCalledTimes(3);
  expect(last('review_session_completed')).toEqual({
    mode: 'due',
    box: null,
    completed: true,
    cards_reviewed: 3,
    unique_cards: 2,
    correct_count: 2,
    wrong_count: 1,
    duration_sec: 30,
    boxes_touched: ['new'],
    due_remaining: 0,
    limit: null,
    source: 'hub',
    nok_enabled: true,
    review_style: 'quick',
    review_style_source: 'chosen',
  });
});

it('reports a session that is left once, and begins anew with what is due by then', async () => {
  await add('apple bread cheese');
  const leave = await open();
  await give('hard');
  leave();
  await settle();
  expect(last('review_session_completed')).toMatchObject({ completed: false, cards_reviewed: 1, due_remaining: 2 });
  expect(state().isReady).toBe(false);

  await open();
  expect([queued(), state().total]).toEqual(['bread cheese', 2]);
  await open({ mode: 'words', ids: 'cheese,gone,apple' });
  await give('again');
  expect(queued()).toBe('apple');
  await give('again');
  expect(events().filter((name) => name === 'review_session_completed')).toHaveLength(2);
});

it('drops what an older load brings, and stays calm when a read or a write fails', async () => {
  await add('apple bread');
  session.enter(parseReviewSessionParams({ mode: 'random' }), null)();
  await open({ mode: 'words', ids: 'bread' });
  expect(queued()).toBe('bread');

  const error = jest.spyOn(logger, 'error').mockImplementation();
  jest.spyOn(db, 'runAsync').mockRejectedValueOnce(new Error('disk full'));
  await give('good');
  expect(error.mock.lastCall).toMatchObject([
    'ReviewScreen',
    'failed to persist review grade',
    {},
    { cardId: 'bread', grade: 'good' },
  ]);
  expect(scheduleLeitnerPushSync).not.toHaveBeenCalled();

  jest.spyOn(db, 'getAllAsync').mockRejectedValueOnce(new Error('disk gone'));
  await open({ mode: 'box', box: 'new' });
  expect(state()).toMatchObject({ isReady: true, queue: [], total: 0, ending: { isMilestoneCheckDone: false } });
  expect(error).toHaveBeenCalledTimes(2);
});

it('waits on a new device until the cards are there', async () => {
  await initFetchedOnce(db, { cards: 'leitner_words WHERE is_synced = 1' });
  useAuthStore.getState().setSession({ session: { id: 's', token: 't' }, user: { id: 'sara' } });
  await add('apple'); // saved before the sign-in
  await open();
  expect(state().isReady).toBe(false);
  await add('bread');
  firstCards.start(db, async () => undefined, 0);
  await jest.advanceTimersByTimeAsync(0);
  await settle();
  expect([state().isReady, queued()]).toEqual([true, 'apple bread']);
  useAuthStore.getState().clearSession();
});

it('offers more cards after a short session, and keeps its end on screen until they are there', async () => {
  await add('apple bread cheese dates eggs');
  await open({ limit: '2' }, 'hub_backlog');
  await give('good', 'good');
  expect(state().ending.moreSize).toBe(2);
  session.more();
  expect(state()).toMatchObject({ isReady: true, queue: [], ending: { moreSize: 2 } });
  await settle();
  expect(queued()).toBe('cheese dates');
  expect(last('review_session_started')).toMatchObject({ source: 'more', limit: 2 });
  await give('good', 'good');
  expect(state().ending.moreSize).toBe(1);
});

it('runs in rounds of five with scenes, and looks back after each but the last', async () => {
  useAppStore.setState({ reviewStyle: 'scene' });
  await add('a b c d e f');
  await open();
  await give('good', 'easy', 'hard', 'again');
  expect(state()).toMatchObject({ round: { index: 1, size: 5 }, isRoundSummaryShown: false });
  await give('good');
  expect(last('review_round_completed')).toEqual({ round_index: 1, known: 3, total: 5, due_remaining: 2 });
  expect(state().isRoundSummaryShown).toBe(true);
  session.nextRound();
  expect(state()).toMatchObject({ round: { index: 2, size: 2, items: [] }, isRoundSummaryShown: false });
  await give('good', 'good');
  expect(state().isRoundSummaryShown).toBe(false);
  expect(state().ending.tally?.total).toBe(6);
});

it('celebrates the highest number of cards once for each learner', async () => {
  const words = Array.from({ length: 120 }, (_, index) => `word${index}`).join(' ');
  await add(words, { next_review_date: '2030-01-01T00:00:00.000Z', level: 'mastered' });
  await open({ mode: 'words', ids: 'word1' });
  await give('good');
  expect(state().ending).toMatchObject({
    isMilestoneCheckDone: true,
    savedMilestone: { value: 100, tier: 1, next: 250, count: 120 },
    masteredMilestone: { value: 100, next: 250 },
    facts: { saved: 120, sampleWords: ['word1'] },
  });
  session.leaveMilestone();
  expect(state().ending.savedMilestone).toBeNull();
  await open({ mode: 'words', ids: 'word2' });
  await give('good');
  expect(state().ending).toMatchObject({ isMilestoneCheckDone: true, savedMilestone: null, masteredMilestone: null });
  expect(events().filter((name) => name === 'leitner_milestone_shown')).toHaveLength(2);
});

it('celebrates nothing again after a start of the app, also when its memory is read slowly', async () => {
  await add(Array.from({ length: 50 }, (_, index) => `word${index}`).join(' '));
  jest.resetModules();
  const { keyValueStore } = jest.requireActual<typeof import('@/platform/fakes/keyValueStore')>(
    '@/platform/fakes/keyValueStore',
  );
  keyValueStore.getItem = async () => {
    await settle();
    return '{"celebrated":{"guest":{"saved":50}}}';
  };
  const { checkMilestones } = jest.requireActual<typeof import('./sessionEnding')>('./sessionEnding');
  expect(await checkMilestones(db, () => true)).toMatchObject({ facts: { saved: 50 }, savedMilestone: null });
});

it('counts a session as empty when its only card is deleted, and not when the deletion fails', async () => {
  await add('apple');
  await open({ mode: 'scene', ids: 'apple', sceneId: 's1' });
  session.setRevealed(true);
  const { controller } = session;
  const cards = controller.getQueueSnapshot();
  controller.setQueueSnapshot([]);
  controller.setSnapshotTotal(0);
  controller.onRemoveHeadSideEffects();
  await settle();
  expect(state()).toMatchObject({ queue: [], total: 0, isRevealed: false, ending: { tally: null } });
  expect(events()).toEqual(['review_session_started']);

  controller.setQueueSnapshot(cards);
  controller.setSnapshotTotal(1);
  controller.resetHeadSideEffects();
  expect(state().isRevealed).toBe(true);
  await give('good');
  expect(last('scene_review_completed')).toEqual({ scene_id: 's1', cards_reviewed: 1 });
  expect(last('review_session_completed')).toMatchObject({ review_style: null, review_style_source: null });
});
