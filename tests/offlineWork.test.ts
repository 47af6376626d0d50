/*
 * Plays whole lives of a phone against a started TestBackend and compares the points each learner
 * ends with to those of a life without trouble. live draws acts from a seeded random source, while
 * the fetch wrapped in beforeAll fails requests or kills the app. After a kill, startApp loads
 * fresh modules over the stored items and the same disk, and play goes on from there. The helpers
 * share app, disk, random, trouble and clockMs, so live sets these before the acts that need them.
 * At the end it checks what was handed in, finishes both paths and returns the ledgers.
 */
import * as query from '@tanstack/react-query';
import * as React from 'react';
import type { MissionQuestion } from '@/api/shapes/missions';
import type { ChallengeDayItem, ChallengeDayList, ChallengeDetail, XpLedgerPage } from '@/api/shapes/paths';
import type { Db } from '@/platform/databaseTypes';
import { memoryDb } from '@/platform/fakes/database';
import { learners } from '../backend/seed/learners';
import { TestBackend } from '../backend/testing';
import { playableItems } from '@/path/model/dayRules';

// Missions and lessons are done on a phone whose network fails, whose app is killed at any request, whose days end and
// whose learners change. The backend is the real one.

const mockBackend = new TestBackend();
jest.mock('@/core/buildSettings', () => ({
  ...jest.requireActual('@/core/buildSettings'),
  // A getter, because the app's modules are first loaded before beforeAll starts the backend; the
  // address is read only when it is asked for.
  get DIRECT_API_URL() {
    return mockBackend.address;
  },
}));

jest.mock('expo-router', () => ({}));
jest.mock('react-i18next', () => ({}));
jest.mock('@/shell/i18n/appI18n', () => ({}));

const HOUR_MS = 3_600_000;
type Learner = { id: string; email: string };
const both: [Learner, Learner] = [learners.fresh, learners.midway];
/**
 * The test's own sessions, apart from those the app gets in signIn, so that truth can ask for a
 * learner who is not signed in on the phone.
 */
const tokens = new Map<Learner, string>();

let random = () => 0;
/**
 * With random below 1 the index stays in range: 0.6 of four choices gives 2.4, so index 2.
 */
const pick = <T>(choices: readonly [T, ...T[]]): T => choices[Math.floor(random() * choices.length)] ?? choices[0];
/** How likely a request of the app is to go wrong. */
let trouble = 0;
/**
 * The sum of all nights so far. It is not reset between lives, because the phone's clock is not
 * set back either.
 */
let clockMs = 0;
let runs = 0;

/** The phone's user database. */
let disk = memoryDb();

/** A new run of the app: only what was stored is left of the last one. */
function startApp(stored = new Map<string, string>()) {
  // Later requires then load new copies of the stores and queues, with nothing left in memory from
  // the run before.
  jest.resetModules();
  // One copy for all runs: loading them takes longest, and they keep nothing of the learner.
  jest.doMock('react', () => React);
  jest.doMock('@tanstack/react-query', () => query);
  const { storedItems } = require('@/platform/keyValueStore') as typeof import('@/platform/fakes/keyValueStore');
  // Filled before the stores below are required, so that they find the last run's items however
  // early they read them.
  for (const [key, value] of stored) storedItems.set(key, value);
  const { uuidSource } = require('@/platform/uuid') as typeof import('@/platform/fakes/uuid');
  // The first run counts from 1000, the second from 2000, so a new run does not repeat ids that
  // the last one left in storage, as long as a run takes fewer than a thousand.
  uuidSource.next = 1000 * ++runs;
  const { logger } = require('@/core/logger') as typeof import('@/core/logger');
  jest.spyOn(logger, 'warn').mockImplementation();
  let isDead = false;
  let kill = () => {};
  const killed = new Promise<'killed'>((resolve) => {
    kill = () => {
      isDead = true;
      resolve('killed');
    };
  });
  // Wraps the calls of the disk as it is now, so live must replace disk before it starts the app.
  // After a kill a new call never settles, neither failing nor writing, while the data stays for
  // the next run.
  const db = Object.fromEntries(
    Object.entries(disk).map(([name, call]: [string, (...args: unknown[]) => Promise<unknown>]) => [
      name,
      (...args: unknown[]) => (isDead ? new Promise(() => {}) : call(...args)),
    ]),
  ) as unknown as Db;
  return {
    storedItems,
    kill,
    killed,
    db,
    ...(require('@/platform/networkState') as typeof import('@/platform/fakes/networkState')),
    ...(require('@/core/session/authStore') as typeof import('@/core/session/authStore')),
    ...(require('@/api/paths') as typeof import('@/api/paths')),
    ...(require('@/path/data/attemptRequests') as typeof import('@/path/data/attemptRequests')),
    ...(require('@/path/data/pathErrors') as typeof import('@/path/data/pathErrors')),
    ...(require('@/path/data/pathAttemptQueue') as typeof import('@/path/data/pathAttemptQueue')),
    ...(require('@/path/data/grammarCompletionQueue') as typeof import('@/path/data/grammarCompletionQueue')),
    ...(require('@/path/data/pathMissionStore') as typeof import('@/path/data/pathMissionStore')),
    ...(require('@/core/http/httpError') as typeof import('@/core/http/httpError')),
    ...(require('@/core/session/logout') as typeof import('@/core/session/logout')),
    ...(require('@/core/session/logoutDeps') as typeof import('@/core/session/logoutDeps')),
    ...(require('@/core/session/openSession') as typeof import('@/core/session/openSession')),
    ...(require('@/start/learnerData') as typeof import('@/start/learnerData')),
    ...(require('@/start/sessionSteps') as typeof import('@/start/sessionSteps')),
  };
}
let app = startApp();

/** Never answers, like everything in an app that is gone. */
function die(): Promise<never> {
  app.setNetworkState({ isConnected: false }); // what is left of it may not go on behind our back
  app.kill();
  return new Promise(() => {});
}

beforeAll(async () => {
  await mockBackend.start();
  // The real functions are kept before they are spied on; otherwise the replacements would call
  // themselves.
  const { fetch, setTimeout } = globalThis;
  // The timers of a killed app must not hold the test up.
  jest
    .spyOn(globalThis, 'setTimeout')
    .mockImplementation(((...timer: Parameters<typeof setTimeout>) =>
      setTimeout(...timer).unref()) as typeof setTimeout);
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, request) => {
    const isApps = new Headers(request?.headers).has('x-app-channel');
    // A request without the app's header draws no random number and always goes well. With trouble
    // at 0.3 each of the four fates has a chance of 0.075; at 0 none can occur.
    const fate =
      isApps && random() < trouble ? pick(['unsent', 'unanswered', 'killed before', 'killed after']) : 'well';
    if (fate === 'unsent') throw new TypeError('no network');
    if (fate === 'killed before') return die();
    const response = await fetch(address, request);
    // The answer is read to its end before it may be lost, so in both later fates the backend has
    // already handled a request whose outcome the app never learns.
    const body = await response.text();
    if (fate === 'unanswered') throw new TypeError('connection lost');
    if (fate === 'killed after') return die();
    return new Response(body, { status: response.status, headers: { 'content-type': 'application/json' } });
  });
  for (const learner of both) tokens.set(learner, await mockBackend.signIn(learner.email));
  // Date stands still until night moves it, while the timers stay real for the requests to the
  // backend.
  jest.useFakeTimers({
    doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate', 'setInterval', 'setTimeout', 'performance'],
  });
});
afterAll(() => mockBackend.dispose());

async function truth<Reply>(learner: Learner, method: string, path: string, body?: unknown): Promise<Reply> {
  const answer = await mockBackend.ask<{ data: Reply }>(method, `/api/v1/${path}`, body, tokens.get(learner));
  if (answer.status !== 200) throw new Error(`${path}: ${JSON.stringify(answer.body)}`);
  return answer.body.data;
}

const enrol = (learner: Learner) =>
  truth<ChallengeDetail>(learner, 'POST', 'paths/enroll', { pathKey: 'crooked-spoon', trackMinutes: 10 });
const readDays = async (learner: Learner, challengeId: string) =>
  (await truth<ChallengeDayList>(learner, 'GET', `challenges/${challengeId}/days`)).days;

async function signIn(learner: Learner): Promise<void> {
  // The tables must exist before the session steps use them and before openSession runs those
  // steps.
  await app.initializeAppDatabase(app.db);
  app.setLogoutLocalDeps(app.sessionSteps(app.db, new query.QueryClient()));
  const token = await mockBackend.signIn(learner.email); // a sign-out ends it
  await app.openSession({ session: { id: learner.id, token }, user: { id: learner.id } });
}

const firstOptions = (questions: MissionQuestion[]) =>
  questions.map(({ id, options }) => ({ questionId: id, optionId: options[0]?.id ?? '', answeredMs: 1 }));

/** What the mission screen does with its store, as far as the network lets it. */
async function playMission(nodeId: string, challengeId: string, dayIndex: number): Promise<void> {
  const { getState: mission } = app.usePathMissionStore;
  // Waits until the stored mission is back; a step read earlier could miss one that a killed run
  // had begun.
  await app.missionRecord.loaded;
  mission().abandonIfStale();
  // A mission already under way on this node skips this and goes on from its stored step. The
  // draft id is claimed before the request, and beginAttempt stores the same id with the attempt.
  if (mission().nodeId !== nodeId || mission().step === 'idle') {
    const clientAttemptId = mission().claimDraftAttemptId(nodeId);
    const attempt = await app.createNodeAttempt(nodeId, { clientAttemptId, challengeId, dayIndex });
    mission().beginAttempt({ clientAttemptId, nodeId, challengeId, dayIndex, attempt });
  }
  const { attemptId, clientAttemptId, attempt, startedAt, playCount } = mission();
  if (!attemptId || !clientAttemptId || !attempt || !startedAt) throw new Error('No mission is under way');
  if (mission().step === 'pre_playing' || mission().step === 'pre_retry') {
    mission().setPreAnswers(firstOptions(attempt.preQuestions));
    // Marked before the request, so when that fails or the app dies, the step leads back into this
    // block next time.
    mission().markPreRetry();
    const body = { answers: mission().preAnswers, playCount };
    mission().applyPreSuccess(await app.submitAttemptPre(attemptId, body, clientAttemptId));
  }
  if (mission().step !== 'result') {
    mission().setPostAnswers(firstOptions(mission().postQuestions));
    // Read again, because the state taken above does not hold the answers set since.
    const { preAnswers, postAnswers } = mission();
    const now = new Date().toISOString();
    const body = { answers: postAnswers, shadowingRecorded: false, clientCompletedAt: now };
    const work = { clientAttemptId, nodeId, challengeId, dayIndex, preAnswers, postAnswers, playCount, startedAt };
    // Without a completion the work is marked as waiting to be synced. Either way the mission ends
    // here for the learner, and the store is reset for the next one.
    const completion = await app.handInAttempt({ ...work, completedAt: now, shadowingRecorded: false }, () =>
      app.completeAttempt(attemptId, body, clientAttemptId),
    );
    if (completion) mission().applyCompletion(completion);
    else mission().markPendingSync();
  }
  mission().reset();
}

/** A try that the backend has given up makes room for a new one. */
async function playAnew(...mission: Parameters<typeof playMission>): Promise<void> {
  await playMission(...mission).catch((error: unknown) => {
    // Any other error goes on to the caller. The draft is cleared along with the mission, so that
    // the second try does not claim the id of the expired one.
    if (app.extractPathErrorCode(error) !== 'PATH_ATTEMPT_EXPIRED') throw error;
    app.usePathMissionStore.getState().reset();
    app.usePathMissionStore.getState().clearDraftAttempt();
    return playMission(...mission);
  });
}

async function doLesson({ id, dayIndex, lesson }: ChallengeDayItem, challengeId: string): Promise<void> {
  // Gives the correct option for each exercise, unlike missions, which get the first option
  // whether right or wrong. An item without a lesson gives an empty list.
  const answers = (lesson?.exercises ?? []).map(({ id: exerciseId, options, correctIndex }) => ({
    exerciseId,
    answer: options[correctIndex] ?? '',
  }));
  await app.handInLesson({ challengeId, dayIndex, itemId: id, answers });
}

async function upload(): Promise<void> {
  await Promise.all([app.flushWholePathAttemptQueue(), app.flushGrammarQueue()]);
}

/** What waits on the device, by the names of its steps. */
const waiting = () =>
  ['noka-path-attempt-sync-queue', 'noka-path-grammar-complete-queue']
    .flatMap((key) => JSON.parse(app.storedItems.get(key) ?? '[]') as { nodeId?: string; itemId?: string }[])
    .map(({ nodeId, itemId }) => nodeId ?? itemId);

/** One life of the phone: `moments` full of trouble, after which both learners finish the path in peace. */
async function live(seed: number, moments: number) {
  let state = seed;
  // The same seed gives the same numbers. The product stays below 2^53, so it is exact, and a seed
  // from 1 up to the modulus never reaches 0, where the row would stick.
  random = () => {
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
  for (const { email } of both) await mockBackend.control('PUT', 'path', { email });
  const challengeId = (await enrol(both[0])).challenge.id;
  await enrol(both[1]);
  disk = memoryDb();
  app = startApp();
  let [learner] = both;
  await signIn(learner);
  /** What each has begun, and what the app has told them is done. */
  const begun = new Map(both.map((one) => [one, new Set<string>()]));
  const told = new Map(both.map((one) => [one, new Set<string>()]));

  const stepsOf = async (one: Learner) =>
    (await readDays(one, challengeId)).flatMap((day) =>
      playableItems(day).map((item) => ({ ...item, isOpen: day.status !== 'locked', name: item.nodeId ?? item.id })),
    );
  const finishedBy = async (one: Learner) =>
    (await stepsOf(one)).filter(({ completed }) => completed).map(({ name }) => name);

  async function work(): Promise<void> {
    const steps = await stepsOf(learner);
    // The backend does not yet show work that still waits on the device as completed, so what the
    // learner was told is done is left out too, or it would be done twice.
    const next = steps.find(({ isOpen, completed, name }) => isOpen && !completed && !told.get(learner)?.has(name));
    if (!next) return upload();
    // Noted before the work, since a request may reach the backend even when the app dies of it.
    // told is filled only after the work returns.
    begun.get(learner)?.add(next.name);
    if (next.nodeId) await playAnew(next.nodeId, challengeId, next.dayIndex);
    else await doLesson(next, challengeId);
    told.get(learner)?.add(next.name);
  }

  /** A learner's own sign-out uploads what it can. What is left waits for them, whoever signs in meanwhile. */
  async function change(next = pick(both)): Promise<void> {
    await (random() < 0.5 ? app.sessionEnded() : app.logout());
    // Changes only once the sign-out has returned. If the app is killed during it, the next run
    // signs in the same learner again.
    learner = next;
    await signIn(learner);
  }

  async function night(): Promise<void> {
    // The phone moves on by a day, but the backend gets the whole offset: 86,400,000 ms after the
    // first night, 172,800,000 after the second.
    clockMs += 24 * HOUR_MS;
    jest.setSystemTime(Date.now() + 24 * HOUR_MS);
    await mockBackend.control('POST', 'clock', { offsetMs: clockMs });
  }

  trouble = 0.3;
  for (let moment = 0; moment < moments; moment++) {
    // Of eight entries four are work, so half of the moments go to it, a quarter to uploads and an
    // eighth each to a change and a night.
    const act = pick([work, work, work, work, upload, upload, change, night]);
    // Taken before the act from the run that performs it, as each run has its own copies of the
    // modules and its own killed promise.
    const { killed, isNetworkError } = app;
    const ignoreTrouble = (error: unknown) => {
      if (!isNetworkError(error)) throw error;
    };
    // An act of a killed app may never settle, so killed has to end the wait. A network error only
    // ends the moment; any other error fails the test.
    if ((await Promise.race([killed, act().catch(ignoreTrouble)])) !== 'killed') continue;
    // The items are copied into the new run's own storage, and disk is kept, so both stores
    // outlive the kill.
    app = startApp(new Map(app.storedItems));
    await signIn(learner);
  }

  trouble = 0;
  for (const one of both) {
    await change(one);
    await upload();
    expect(waiting()).toEqual([]);
    const finished = await finishedBy(one);
    // What the app called done must be finished, so nothing was lost; the next check lets nothing
    // be finished that this learner never began, as when another's work is credited to them. Both
    // come before the rest is played, when they would prove little.
    expect(finished).toEqual(expect.arrayContaining([...(told.get(one) ?? [])]));
    expect([...(begun.get(one) ?? [])]).toEqual(expect.arrayContaining(finished));
  }
  const points: string[][] = [];
  for (const one of both) {
    await change(one);
    while ((await stepsOf(one)).some(({ completed }) => !completed)) await work();
    const { items } = await truth<XpLedgerPage>(one, 'GET', 'me/xp?page=1&limit=100');
    // Sorted, because each life finishes in its own order. An entry credited twice stays in the
    // list twice and so breaks the comparison.
    points.push(items.map(({ reason, sourceId, amount }) => `${reason} ${sourceId} ${amount}`).sort());
  }
  return points;
}

it('loses, doubles and mixes up no mission, lesson or point', async () => {
  // No moments means no trouble, so this life gives the measure for the others. The length check
  // keeps empty ledgers from counting as equal.
  const [calm] = await live(1, 0);
  expect(calm?.length).toBeGreaterThan(10);
  for (const seed of [2, 3, 4, 5]) expect(await live(seed, 40)).toEqual([calm, calm]);
}, 300_000);
