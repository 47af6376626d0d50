/*
 * Plays repeatable random lives of a phone and checks that the backend ends up with exactly the
 * work that was done. live() draws its acts from a seeded generator, while the replaced fetch
 * loses requests, loses replies or kills the app, and startApp() then builds a new run from the
 * stored items. The current run, the generator and the rate of trouble are module variables
 * because that fetch reads them at each request. truth() asks the backend past all trouble, and
 * its word is held against what the app has told the learner.
 */
import type { MissionQuestion } from '@/api/shapes/missions';
import type { ChallengeDayItem, ChallengeDayList, ChallengeDetail, XpLedgerPage } from '@/api/shapes/paths';
import { learners } from '../../../backend/seed/learners';
import { TestBackend } from '../../../backend/testing';
import { playableItems } from '../model/dayRules';

// Missions and lessons are done on a phone whose network fails, whose app is killed at any request, whose days end and
// whose learners change. The backend is the real one.

const mockBackend = new TestBackend();
jest.mock('@/core/buildSettings', () => ({
  APP_CHANNEL: 'myket',
  // A getter, because startApp() already loads modules below, before beforeAll has started the
  // backend.
  get DIRECT_API_URL() {
    return mockBackend.address;
  },
}));

const HOUR_MS = 3_600_000;
type Learner = { id: string; email: string };
const both: [Learner, Learner] = [learners.fresh, learners.midway];
const tokens = new Map<Learner, string>();

let random = () => 0;
/**
 * An entry listed twice is twice as likely. random() stays below 1, so the index is in range; the
 * fallback satisfies the type.
 */
const pick = <T>(choices: readonly [T, ...T[]]): T => choices[Math.floor(random() * choices.length)] ?? choices[0];
/** How likely a request of the app is to go wrong. */
let trouble = 0;
/**
 * The sum of all nights so far. It is not set back between lives, as the faked date is not either.
 */
let clockMs = 0;
let runs = 0;

/** A new run of the app: only what was stored is left of the last one. */
function startApp(stored = new Map<string, string>()) {
  // From here on each require gives a new copy, the fakes included. What the test uses must
  // therefore be required after this, or it would hold objects of the run before.
  jest.resetModules();
  const { storedItems } = require('@/platform/keyValueStore') as typeof import('@/platform/fakes/keyValueStore');
  // Filled before the app's own modules load, so that they find the stored state when they read
  // it.
  for (const [key, value] of stored) storedItems.set(key, value);
  const { uuidSource } = require('@/platform/uuid') as typeof import('@/platform/fakes/uuid');
  // A reloaded module would count from the start again and repeat the ids of an earlier run. The
  // first run begins at 1000, the second at 2000, which leaves each a thousand ids.
  uuidSource.next = 1000 * ++runs;
  const { logger } = require('@/core/logger') as typeof import('@/core/logger');
  jest.spyOn(logger, 'warn').mockImplementation();
  let kill = () => {};
  const killed = new Promise<'killed'>((resolve) => {
    kill = () => resolve('killed');
  });
  return {
    storedItems,
    kill,
    killed,
    ...(require('@/platform/networkState') as typeof import('@/platform/fakes/networkState')),
    ...(require('@/core/session/authStore') as typeof import('@/core/session/authStore')),
    ...(require('@/api/paths') as typeof import('@/api/paths')),
    ...(require('./attemptRequests') as typeof import('./attemptRequests')),
    ...(require('./pathErrors') as typeof import('./pathErrors')),
    ...(require('./pathAttemptQueue') as typeof import('./pathAttemptQueue')),
    ...(require('./grammarCompletionQueue') as typeof import('./grammarCompletionQueue')),
    ...(require('./clearPathData') as typeof import('./clearPathData')),
    ...(require('./pathMissionStore') as typeof import('./pathMissionStore')),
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
  // Taken before both are replaced, since the replacements call the originals.
  const { fetch, setTimeout } = globalThis;
  // The timers of a killed app must not hold the test up.
  jest
    .spyOn(globalThis, 'setTimeout')
    .mockImplementation(((...timer: Parameters<typeof setTimeout>) =>
      setTimeout(...timer).unref()) as typeof setTimeout);
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (address, request) => {
    // Only requests of the app carry this header. What the test itself asks must get through.
    const isApps = new Headers(request?.headers).has('x-app-channel');
    // The generator is drawn on for the app's requests only, so questions of the test do not shift
    // the sequence. At a trouble of 0.3 each of the four fates strikes about 7.5 percent of them.
    const fate =
      isApps && random() < trouble ? pick(['unsent', 'unanswered', 'killed before', 'killed after']) : 'well';
    if (fate === 'unsent') throw new TypeError('no network');
    if (fate === 'killed before') return die();
    const response = await fetch(address, request);
    // Read to the end before the two late fates, so the backend has done the work although the app
    // never learns of it. That is the case in which sending again could count twice.
    const body = await response.text();
    if (fate === 'unanswered') throw new TypeError('connection lost');
    if (fate === 'killed after') return die();
    return new Response(body, { status: response.status, headers: { 'content-type': 'application/json' } });
  });
  for (const learner of both) tokens.set(learner, await mockBackend.signIn(learner.email));
  // The date is faked so that night() can move it, while timers stay real for the network to go
  // on.
  jest.useFakeTimers({
    doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate', 'setInterval', 'setTimeout', 'performance'],
  });
});
afterAll(() => mockBackend.dispose());

async function truth<Reply>(learner: Learner, method: string, path: string, body?: unknown): Promise<Reply> {
  const answer = await mockBackend.ask<{ data: Reply }>(method, `/api/v1/${path}`, body, tokens.get(learner));
  // A failed question ends the test at once, as an error of this kind is no network error that
  // live() would ignore.
  if (answer.status !== 200) throw new Error(`${path}: ${JSON.stringify(answer.body)}`);
  return answer.body.data;
}

const enrol = (learner: Learner) =>
  truth<ChallengeDetail>(learner, 'POST', 'paths/enroll', { pathKey: 'crooked-spoon', trackMinutes: 10 });
const readDays = async (learner: Learner, challengeId: string) =>
  (await truth<ChallengeDayList>(learner, 'GET', `challenges/${challengeId}/days`)).days;

function signIn(learner: Learner): void {
  app.useAuthStore
    .getState()
    .setSession({ session: { id: learner.id, token: tokens.get(learner) }, user: { id: learner.id } });
  app.useAuthStore.getState().setHasBootstrapped(true);
}

/**
 * The same choice every time, so that scores, and the points that hang on them, can be compared
 * between lives.
 */
const firstOptions = (questions: MissionQuestion[]) =>
  questions.map(({ id, options }) => ({ questionId: id, optionId: options[0]?.id ?? '', answeredMs: 1 }));

/** What the mission screen does with its store, as far as the network lets it. */
async function playMission(nodeId: string, challengeId: string, dayIndex: number): Promise<void> {
  const { getState: mission } = app.usePathMissionStore;
  // The mission of the last run comes back from storage; looking earlier could miss it and begin
  // another try.
  await app.missionLoaded;
  mission().abandonIfStale();
  // A try for this node that is under way is taken up where it stopped. A new one gets its id
  // before the request, so that the backend can tell a repeated request from a second try.
  if (mission().nodeId !== nodeId || mission().step === 'idle') {
    const clientAttemptId = mission().claimDraftAttemptId(nodeId);
    const attempt = await app.createNodeAttempt(nodeId, { clientAttemptId, challengeId, dayIndex });
    mission().beginAttempt({ clientAttemptId, nodeId, challengeId, dayIndex, attempt });
  }
  const { attemptId, clientAttemptId, attempt, startedAt, playCount } = mission();
  if (!attemptId || !clientAttemptId || !attempt || !startedAt) throw new Error('No mission is under way');
  if (mission().step === 'pre_playing' || mission().step === 'pre_retry') {
    mission().setPreAnswers(firstOptions(attempt.preQuestions));
    // Set before the request leaves, so a run that is killed while waiting comes back to this step
    // and sends the answers again.
    mission().markPreRetry();
    const body = { answers: mission().preAnswers, playCount };
    mission().applyPreSuccess(await app.submitAttemptPre(attemptId, body, clientAttemptId));
  }
  if (mission().step !== 'result') {
    mission().setPostAnswers(firstOptions(mission().postQuestions));
    const { preAnswers, postAnswers } = mission();
    const now = new Date().toISOString();
    try {
      const body = { answers: postAnswers, shadowingRecorded: false, clientCompletedAt: now };
      mission().applyCompletion(await app.completeAttempt(attemptId, body, clientAttemptId));
    } catch (error) {
      if (!app.isNetworkError(error)) throw error;
      // The same id and time as in the direct request, which may have arrived even though its
      // reply was lost.
      const work = { clientAttemptId, nodeId, challengeId, dayIndex, preAnswers, postAnswers };
      await app.enqueuePathAttempt({ ...work, playCount, startedAt, completedAt: now, shadowingRecorded: false });
      mission().markPendingSync();
    }
  }
  mission().reset();
}

/** A try that the backend has given up makes room for a new one. */
async function playAnew(...mission: Parameters<typeof playMission>): Promise<void> {
  // One more try and no further: a second failure goes to the caller. The draft must go too, or
  // the new try would claim the id that has expired.
  await playMission(...mission).catch((error: unknown) => {
    if (app.extractPathErrorCode(error) !== 'PATH_ATTEMPT_EXPIRED') throw error;
    app.usePathMissionStore.getState().reset();
    app.usePathMissionStore.getState().clearDraftAttempt();
    return playMission(...mission);
  });
}

async function doLesson({ id, dayIndex, lesson }: ChallengeDayItem, challengeId: string): Promise<void> {
  const answers = (lesson?.exercises ?? []).map(({ id: exerciseId, options, correctIndex }) => ({
    exerciseId,
    answer: options[correctIndex] ?? '',
  }));
  try {
    await app.postApiV1ChallengesIdDaysDayIndexItemsItemIdComplete(challengeId, dayIndex, id, { answers });
  } catch (error) {
    // Only a lost network puts the lesson in the queue; a refusal by the backend is thrown.
    if (!app.isNetworkError(error)) throw error;
    await app.enqueueGrammarComplete({ challengeId, dayIndex, itemId: id, answers });
  }
}

async function upload(): Promise<void> {
  await Promise.all([app.flushWholePathAttemptQueue(), app.flushGrammarQueue()]);
}

/** What waits on the device, by the names of its steps. */
function waiting(): string[] {
  const read = (key: string) => JSON.parse(app.storedItems.get(key) ?? '[]') as { nodeId?: string; itemId?: string }[];
  // A mission goes by its node id and a lesson by its item id, as in stepsOf(), so these names can
  // be looked up in `told`.
  return [...read('noka-path-attempt-sync-queue'), ...read('noka-path-grammar-complete-queue')].map(
    ({ nodeId, itemId }) => nodeId ?? itemId ?? '',
  );
}

/** One life of the phone: `moments` full of trouble, after which both learners finish the path in peace. */
async function live(seed: number, moments: number) {
  let state = seed;
  random = () => {
    // The product stays below 2^53, so it is exact. Seed 2 gives 96,542 first, or about 0.000045.
    // A seed of 0 would stay 0 for ever.
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
  for (const { email } of both) await mockBackend.control('PUT', 'path', { email });
  // This one id serves both learners from here on.
  const challengeId = (await enrol(both[0])).challenge.id;
  await enrol(both[1]);
  app = startApp();
  let [learner] = both;
  signIn(learner);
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
    // A step that was told but is not completed still waits in a queue and must not be played
    // twice. When nothing else is open, uploading may open the next day.
    const next = steps.find(({ isOpen, completed, name }) => isOpen && !completed && !told.get(learner)?.has(name));
    if (!next) return upload();
    // Noted before playing, because the backend may count a step whose end the app never hears of.
    // `told` follows only when playing has returned.
    begun.get(learner)?.add(next.name);
    if (next.nodeId) await playAnew(next.nodeId, challengeId, next.dayIndex);
    else await doLesson(next, challengeId);
    told.get(learner)?.add(next.name);
  }

  /** A learner's own sign-out uploads what it can. One that the backend forces leaves the rest for the same learner. */
  async function change(next = pick(both)): Promise<void> {
    const isForced = random() < 0.5;
    // Before the session is cleared, as the upload is made in this learner's name.
    if (!isForced) await upload();
    app.useAuthStore.getState().clearSession();
    if (!isForced || next !== learner) {
      // What is still unsent is about to be wiped, so it no longer counts as told. The list has to
      // be read before the wipe and while `learner` is still the old one.
      for (const lost of waiting()) told.get(learner)?.delete(lost);
      await app.clearPathData({ keepUnsent: false });
    }
    learner = next;
    signIn(learner);
  }

  async function night(): Promise<void> {
    clockMs += 24 * HOUR_MS;
    jest.setSystemTime(Date.now() + 24 * HOUR_MS);
    // The backend takes the whole offset and the app's date moves by one day, so both stay in
    // step: after three nights each is 72 hours ahead.
    await mockBackend.control('POST', 'clock', { offsetMs: clockMs });
  }

  trouble = 0.3;
  for (let moment = 0; moment < moments; moment++) {
    // Of eight entries four are work, two upload, one a change of learner and one a night.
    const act = pick([work, work, work, work, upload, upload, change, night]);
    const { killed, isNetworkError } = app;
    const ignoreTrouble = (error: unknown) => {
      if (!isNetworkError(error)) throw error;
    };
    // An act in a killed app never settles, so only `killed` can end the race. Errors other than a
    // lost network reject it and fail the test.
    if ((await Promise.race([killed, act().catch(ignoreTrouble)])) !== 'killed') continue;
    // Copied before the modules are reset; memory is lost and storage survives.
    app = startApp(new Map(app.storedItems));
    signIn(learner);
  }

  trouble = 0;
  await upload();
  expect(waiting()).toEqual([]);
  for (const one of both) {
    const finished = await finishedBy(one);
    // Whatever was told as done must be completed. The next check goes the other way: nothing is
    // completed that this learner had not begun, as would happen if work went to the wrong
    // account.
    expect(finished).toEqual(expect.arrayContaining([...(told.get(one) ?? [])]));
    expect([...(begun.get(one) ?? [])]).toEqual(expect.arrayContaining(finished));
  }
  const points: string[][] = [];
  for (const one of both) {
    await change(one);
    while ((await stepsOf(one)).some(({ completed }) => !completed)) await work();
    const { items } = await truth<XpLedgerPage>(one, 'GET', 'me/xp?page=1&limit=100');
    // Sorted, since the order of earning differs between lives. A point given twice shows up as an
    // extra line.
    points.push(items.map(({ reason, sourceId, amount }) => `${reason} ${sourceId} ${amount}`).sort());
  }
  return points;
}

it('loses, doubles and mixes up no mission, lesson or point', async () => {
  const [calm] = await live(1, 0);
  // Keeps an empty ledger from passing as equal to another empty one.
  expect(calm?.length).toBeGreaterThan(10);
  // The calm life, with no moments of trouble, is the measure: both learners must reach its very
  // ledger after forty moments under each seed.
  for (const seed of [2, 3, 4, 5]) expect(await live(seed, 40)).toEqual([calm, calm]);
}, 300_000);
