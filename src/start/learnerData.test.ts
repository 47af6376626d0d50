/*
 * Plays sign-ins, sign-outs and app starts against an in-memory database and the platform fakes;
 * of the app's own modules the HTTP exchange is mocked, and a test sets its replies through
 * `answer` and reads the requests from `asked`. Most tests follow one path: a learner makes
 * something that cannot be sent, a sign-out puts it aside under their name, and their next sign-in
 * brings it back. The database and the session steps are renewed before each test, while the query
 * client and the stores live on, so the cleanup after each test matters.
 */
import { QueryClient, QueryObserver } from '@tanstack/react-query';
import type { MissionAttempt } from '@/api/shapes/missions';
import { recordActiveWordResult } from '@/active-words/data/activeWordsTable';
import { profileChanges } from '@/account/data/profileChanges';
import { watchlistChanges } from '@/catalog/data/watchlistChanges';
import { type Exchange, exchange } from '@/core/http/exchange';
import { HttpError } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import {
  LOGOUT_LIMITS,
  finishClearing,
  isSignOutUnfinished,
  logout,
  logoutInProgress,
  sessionEnded,
} from '@/core/session/logout';
import { setLogoutLocalDeps, type LogoutLocalDeps } from '@/core/session/logoutDeps';
import { finishSettling, openSession, settleDataOwner } from '@/core/session/openSession';
import { updateSession } from '@/core/session/refreshSession';
import { rememberGrammarQuizItem } from '@/grammar/data/recentQuizItems';
import {
  applySmartGrammarReview,
  getSmartGrammarByConcept,
  markSmartGrammarSynced,
  upsertSmartGrammarConcept,
} from '@/grammar/data/smartGrammarTable';
import { computeNextSrsState } from '@/grammar/model/schedule';
import { updateCard } from '@/leitner/data/cardMutations';
import { leitnerLocalWordsQueryKey, syncLeitnerCachesFromDb } from '@/leitner/data/leitnerCache';
import { getLeitnerWordsLocal, getPendingGrades } from '@/leitner/data/leitnerReads';
import { syncPendingWords } from '@/leitner/data/leitnerSync';
import { insertLeitnerWordLocal } from '@/leitner/data/leitnerWrites';
import { recordGrade } from '@/leitner/data/recordGrade';
import { readSceneLine } from '@/leitner/data/sceneLines';
import { syncDailyScenePref } from '@/notifications/data/notificationPrefs';
import { SMART_DAILY_NOTIFICATION_ID } from '@/notifications/data/reminders';
import { handInLesson } from '@/path/data/grammarCompletionQueue';
import { saveLevel } from '@/path/data/finishPathOnboarding';
import { writeGrammarProgress } from '@/path/data/grammarProgress';
import { submitComplete } from '@/path/data/missionAttempt';
import { usePathMissionStore } from '@/path/data/pathMissionStore';
import { countStepToday } from '@/path/data/stepsTodayStore';
import { useWaitingSteps } from '@/path/data/waitingSteps';
import type { Db } from '@/platform/databaseTypes';
import { captures } from '@/platform/fakes/captures';
import { connectAnew, memoryDb } from '@/platform/fakes/database';
import { keyValueFailure, storedItems } from '@/platform/fakes/keyValueStore';
import { notificationCentre } from '@/platform/fakes/localNotifications';
import { secrets, secureStoreFailure } from '@/platform/fakes/secureStore';
import { reachedPlaces } from '@/player/data/reachedPlaces';
import { initializeAppDatabase } from './learnerData';
import { sessionSteps } from './sessionSteps';

// Jest lifts this call above the imports, so the modules under test already get the mocked
// exchange.
jest.mock('@/core/http/exchange', () => ({ exchange: jest.fn() }));

const queryClient = new QueryClient();
let db: Db;
let app: LogoutLocalDeps;
/** Who has asked the backend for what. */
let asked: string[];
/**
 * An error without a response: the request got no answer, unlike the 401 further below, which has
 * a status.
 */
const offline = () => Promise.reject(new HttpError('Network Error', 'ERR_NETWORK'));
let answer: (path: string) => Promise<unknown>;

beforeEach(async () => {
  jest.spyOn(logger, 'warn').mockImplementation();
  asked = [];
  answer = async () => ({ data: [] });
  // A request is noted before its answer is awaited, so tests can see one that is still pending.
  // With the token 'sara' a line reads 'sara /api/v1/watchlist'; without an Authorization header
  // it begins with 'nobody'.
  jest.mocked(exchange).mockImplementation(async ({ address, headers }: Exchange) => {
    const { pathname } = new URL(address);
    asked.push(`${headers.Authorization?.replace('Bearer ', '') ?? 'nobody'} ${pathname}`);
    return { status: 200, data: await answer(pathname) };
  });
  storedItems.clear();
  db = memoryDb();
  await startApp();
});
// The database is closed last, because deleting the learner's data still works on it.
afterEach(async () => {
  useAuthStore.getState().clearSession();
  await app.deleteLearnerData();
  await db.closeAsync();
});

/**
 * Called in the middle of a test, it stands for another start of the app: the rows of the database
 * stay, and the session steps are made anew. It does not settle whose data the phone holds; tests
 * that need this call settleDataOwner afterwards.
 */
async function startApp(): Promise<void> {
  await connectAnew(db);
  await initializeAppDatabase(db);
  app = sessionSteps(db, queryClient);
  setLogoutLocalDeps(app);
}
/** Nothing can be written in the database until the returned function is called. */
function fill(): () => void {
  // Just runAsync fails; reads and execAsync go on. A test has to call the returned function
  // before it expects a row to be written again.
  const { runAsync } = db;
  db.runAsync = () => Promise.reject(new Error('database or disk is full'));
  return () => void (db.runAsync = runAsync);
}
/**
 * The id serves as the token as well, which is why the lines in `asked` name the learner.
 */
const sessionOf = (id: string) => ({ session: { id, token: id }, user: { id } });
const signIn = (id: string) => openSession(sessionOf(id));
/**
 * The word is its own id, and the card counts as not yet sent, as is_synced is not given.
 */
const save = (word: string) => insertLeitnerWordLocal(db, { id: word, word, level: 'new' });
const words = async () => (await getLeitnerWordsLocal(db)).map(({ word }) => word);
/**
 * Looks for the learner's name in the stored texts, not in the keys, so test data must carry the
 * name to be found.
 */
const keysOf = (learner: string) => [...storedItems].filter(([, text]) => text.includes(learner)).map(([key]) => key);

describe('what could not be sent before a sign-out', () => {
  beforeEach(async () => {
    answer = offline;
    await signIn('sara');
    // A card the backend already has is not put aside: the tests below get back 'home' alone.
    await insertLeitnerWordLocal(db, { id: 'sent', word: 'sent', level: 'new', is_synced: 1 });
    await save('home');
    await logout();
  });

  it('is shown to nobody else, comes back with its learner, and takes in what was made meanwhile', async () => {
    expect(await words()).toEqual([]);
    await save('street'); // somebody without an account
    await signIn('sara');
    expect(await words()).toEqual(['home', 'street']);
  });

  it('waits while another learner works and leaves, and is neither shown to them nor theirs to send', async () => {
    await save('street');
    await signIn('reza');
    expect(await words()).toEqual(['street']);
    answer = async () => ({ data: { id: '1' } });
    await app.flushPendingSync();
    // The word of sara still waits on this phone, yet nothing counts as unsent, because what is
    // put aside for one learner is not another's to upload.
    expect([asked.length > 0, await app.hasUnsentData()]).toEqual([true, false]);
    await logout();
    answer = offline;
    await signIn('reza');
    await save('river');
    await logout();
    await signIn('sara');
    expect(await words()).toEqual(['home']);
    await logout();
    await signIn('reza');
    expect(await words()).toEqual(['river']);
  });

  it('waits also where its learner has not signed out before another comes', async () => {
    await signIn('sara');
    // Ends the session without the clearing of a sign-out, so the sign-in of reza has to find the
    // rows of sara and put them aside itself.
    useAuthStore.getState().clearSession();
    await signIn('reza');
    expect(await words()).toEqual([]);
    await logout();
    await signIn('sara');
    expect(await words()).toEqual(['home']);
  });

  it('survives a second "Log Out", with what was made since', async () => {
    await save('street');
    // Nobody is signed in at this second sign-out, so 'street' has no learner to wait for and
    // stays in place.
    await logout();
    expect(await words()).toEqual(['street']);
    await signIn('sara');
    expect(await words()).toEqual(['home', 'street']);
  });

  it('comes back also at a start that finds the learner signed in, and is theirs then', async () => {
    // The sign-in was cut short after the service had let them in.
    useAuthStore.getState().setSession(sessionOf('sara'));
    await startApp();
    await settleDataOwner(app);
    expect(await words()).toEqual(['home']);
    // The word belongs to sara again after the settling, so it must leave with her a second time
    // and not pass to reza.
    useAuthStore.getState().clearSession();
    await signIn('reza');
    expect(await words()).toEqual([]);
  });
});

describe('what comes back to a phone on which the same was made meanwhile', () => {
  const grade = (id: string, quality: number, at: string) => recordGrade(db, { id, level: 'new' }, quality, at);
  const home = async () => (await getLeitnerWordsLocal(db)).find(({ word }) => word === 'home')!;

  // The returning 'home' and the newer 'Home' become one card. The newer one keeps its id and
  // translation, takes over word_id '7' from the older, and gets the waiting grades 4 and 5 under
  // its own id, in their order. It counts as unsent, since the backend does not know the new
  // translation.
  it('leaves a word that was saved anew as it is, and gives it the grades that wait', async () => {
    await signIn('sara');
    await insertLeitnerWordLocal(db, { id: 'old', word: 'home', level: 'new', word_id: '7', is_synced: 1 });
    await grade('old', 4, '2026-05-04T09:00:00.000Z');
    await grade('old', 5, '2026-05-05T09:00:00.000Z');
    answer = offline;
    await logout();
    await insertLeitnerWordLocal(db, { id: 'new', word: 'Home', level: 'new', translation: 'خانه' });
    await signIn('sara');
    expect(await getLeitnerWordsLocal(db)).toEqual([
      expect.objectContaining({ id: 'new', word_id: '7', translation: 'خانه', is_synced: 0, level: 'review' }),
    ]);
    expect((await getPendingGrades(db, 'new')).map(({ quality }) => quality)).toEqual([4, 5]);

    await logout();
    await save('home');
    await grade('home', 2, '2026-05-06T09:00:00.000Z');
    await signIn('sara');
    // The grades come together in the order of their times: 4 and 5 from before, then the 2 given
    // meanwhile. As the 2 is the latest, the card ends at 'learning' and no longer at 'review'.
    expect((await getPendingGrades(db, 'home')).map(({ quality }) => quality)).toEqual([4, 5, 2]);
    expect((await home()).level).toBe('learning');
    answer = async () => ({ data: { id: '7' } });
    await app.flushPendingSync();
    // The card goes up first and its three grades after it, under the id that the backend has for
    // the card.
    expect(asked.slice(-4)).toEqual([
      'sara /api/v1/me/flashcards',
      ...Array<string>(3).fill('sara /api/v1/me/flashcards/7/review'),
    ]);
    expect(await app.hasUnsentData()).toBe(false);
  });

  it('sends a word that waits, though the phone has got another card of it from the backend before it had room', async () => {
    await signIn('sara');
    answer = offline;
    await insertLeitnerWordLocal(db, { id: 'mine', word: 'home', level: 'new', translation: 'خانه' });
    await logout();
    // The phone is full during the sign-in, so 'mine' cannot come back yet. This leaves time for a
    // card of the same word to arrive from the backend before the next settling.
    const free = fill();
    await signIn('sara');
    free();
    await insertLeitnerWordLocal(db, { id: '7', word: 'home', level: 'review', word_id: '7', is_synced: 1 });
    // The second try finds room and joins both cards: word_id and level come from the backend's
    // card, while the translation is the learner's and still has to be sent.
    await settleDataOwner(app);
    expect(await getLeitnerWordsLocal(db)).toEqual([
      expect.objectContaining({ word_id: '7', translation: 'خانه', is_synced: 0, level: 'review' }),
    ]);
  });

  it('takes no word away where one newer card has its id, and another its word', async () => {
    await signIn('sara');
    await insertLeitnerWordLocal(db, { id: '7', word: 'home', level: 'new', word_id: '7', is_synced: 1 });
    await grade('7', 4, '2026-05-04T09:00:00.000Z');
    answer = offline;
    await logout();
    const free = fill();
    await signIn('sara');
    free();
    // From the backend, where another phone has changed the one and saved the other.
    await insertLeitnerWordLocal(db, { id: '7', word: 'homes', level: 'new', word_id: '7', is_synced: 1 });
    await insertLeitnerWordLocal(db, { id: '8', word: 'home', level: 'new', word_id: '8', is_synced: 1 });
    await settleDataOwner(app);
    // The returning card matches '7' by its id and '8' by its word. Neither may be replaced or
    // removed, and the waiting grade stays with the id it was given for.
    expect((await words()).sort()).toEqual(['home', 'homes']);
    expect((await getPendingGrades(db, '7')).map(({ quality }) => quality)).toEqual([4]);
  });

  // Each row gives a way to practise from an interval in days and a way to read the interval
  // reached. Practising from 3 days leads to 7, and practising from 7 leads to 14.
  it.each<[string, (days: number) => Promise<unknown>, () => Promise<unknown>]>([
    [
      'a grammar concept',
      async (intervalDays) => {
        await upsertSmartGrammarConcept(db, 'past');
        const next = computeNextSrsState({ intervalDays, isCorrect: true });
        await applySmartGrammarReview(db, 'past', { ...next, last_result: 'correct' });
      },
      async () => (await getSmartGrammarByConcept(db, 'past'))?.interval_days,
    ],
    [
      'an active word',
      async (days) => {
        await save('home');
        // The stages 0, 1 and 2 stand for the intervals 1, 3 and 7. A pass from 3 days takes stage
        // 1 to 2, which is read back as 7.
        const word = { wordKey: 'home', word: 'home', leitnerId: null, stage: [1, 3, 7].indexOf(days) };
        const result = { passed: true, verdict: 'good', input: 'text' } as const;
        return recordActiveWordResult(db, word as never, result);
      },
      async () =>
        [3, 7, 14][((await db.getFirstAsync<{ stage: number }>('SELECT stage FROM active_words', []))?.stage ?? 0) - 1],
    ],
  ])('takes %s as far as it has come', async (_what, practise, reached) => {
    await signIn('sara');
    await practise(3);
    answer = offline;
    await save('home');
    await logout();
    // Without an account the same item gets less far, so at the sign-in the 7 days that were put
    // aside win. In the second round the phone is ahead with 14, and the waiting 7 must not set it
    // back.
    await practise(1);
    await signIn('sara');
    expect(await reached()).toBe(7);
    await logout();
    await practise(7);
    await signIn('sara');
    expect(await reached()).toBe(14);
  });
});

it('brings back what an earlier version has put aside, whatever has become of its table since', async () => {
  await signIn('sara');
  await save('home');
  answer = offline;
  await logout();
  // The waiting rows get a column that the table lacks, rows are added for a table that does not
  // exist, and the table of the words is dropped; the next start has to make it again.
  await db.execAsync(`
    UPDATE put_aside SET rows = replace(rows, '{', '{"shelf":4,') WHERE place = 'leitner_words';
    INSERT INTO put_aside VALUES ('dropped_table', '[{"id":1}]', 'sara');
    DROP TABLE leitner_words;
  `);
  await startApp();
  const { sql } = (await db.getFirstAsync<{ sql: string }>(
    "SELECT sql FROM sqlite_master WHERE name = 'leitner_words'",
    [],
  ))!;
  const columns = 'tone TEXT NOT NULL, weight REAL NOT NULL, size INTEGER NOT NULL DEFAULT 3';
  // Swaps the closing bracket of the stored CREATE statement for three more columns, so the
  // waiting rows now lack values that the table demands.
  await db.execAsync(`DROP TABLE leitner_words; ${sql.replace(/\)$/, `, ${columns})`)}`);
  await signIn('sara');
  // The unknown `shelf` is dropped. Missing values are filled in by column type, '' for TEXT and 0
  // for REAL, while `size` gets its own default of 3.
  expect(await db.getAllAsync('SELECT word, tone, weight, size FROM leitner_words', [])).toEqual([
    { word: 'home', tone: '', weight: 0, size: 3 },
  ]);
  // What is put aside may come from a table or from a key of the key-value store; rows of a
  // vanished table must not be taken for a stored text.
  expect(storedItems.has('dropped_table')).toBe(false);
});

it('keeps the words when the start-up check has ended the session, whoever presses "Log Out" then', async () => {
  await signIn('sara');
  await save('home');
  const held = useAuthStore.getState();
  // Passing null ends the session that was held, so the sign-out below finds no user and must
  // still keep the words for sara.
  updateSession(held, null);
  expect(useAuthStore.getState().user).toBeNull();
  await logout();
  expect(await words()).toEqual([]);
  await signIn('sara');
  expect(await words()).toEqual(['home']);
});

const place = { nodeId: 'n', challengeId: 'c', dayIndex: 0 };
/**
 * The name in the id lets keysOf find the stored lesson, and its spaces turn into %20 in the
 * request path.
 */
const lesson = { challengeId: 'c', dayIndex: 0, itemId: 'lesson of sara', answers: [] };
const attempt: MissionAttempt = {
  attemptId: 'a',
  nodeType: 'mission',
  contentVersion: '1',
  maxPlayCount: 2,
  hints: null,
  clip: { hlsUrl: 'film', startMs: 0, endMs: 9, videoId: 'v' },
  preQuestions: [],
  sceneIntroFa: '',
  replayed: false,
};

// Each row names the request that is sent at once, the one that carries the same work later, and
// the call that hands it in. For a mission and the watchlist the two paths differ, so a later
// upload can be told from a repeated first try.
describe.each([
  [
    'a mission',
    '/api/v1/attempts/a/complete',
    '/api/v1/attempts/sync',
    () => {
      usePathMissionStore.getState().beginAttempt({ ...place, clientAttemptId: 'by sara', attempt });
      return submitComplete(place, { queryClient, since: 0, onCounted: () => undefined });
    },
  ],
  [
    'a lesson',
    '/api/v1/challenges/c/days/0/items/lesson%20of%20sara/complete',
    '/api/v1/challenges/c/days/0/items/lesson%20of%20sara/complete',
    () => handInLesson(lesson),
  ],
  [
    'a title for the watchlist',
    '/api/v1/watchlist',
    '/api/v1/watchlist/toggle',
    () => watchlistChanges.send({ mediaId: 'film', mediaType: 'video', isWanted: true }),
  ],
  [
    "a card's new meaning",
    '/api/v1/me/flashcards/1',
    '/api/v1/me/flashcards/1',
    async () => {
      await insertLeitnerWordLocal(db, { id: 'a', word: 'apple', level: 'new', word_id: '1', is_synced: 1 });
      const [card] = await getLeitnerWordsLocal(db);
      return card && updateCard({ db, queryClient }, card, { type: 'word', meaning: 'سیب', meaningMode: 'custom' });
    },
  ],
  [
    'a new name',
    '/api/v1/me/profile',
    '/api/v1/me/profile',
    () => profileChanges.send({ fullName: 'Sara', avatarUrl: null }),
  ],
  ['a level', '/api/v1/me/profile', '/api/v1/me/profile', () => saveLevel(queryClient, 'B1')],
])('%s that was handed in and has no answer at the sign-out', (_what, request, upload, handIn) => {
  it('is sent when its learner is back also where the answer was that the session has ended', async () => {
    await signIn('sara');
    const isOver = new HttpError('Unauthorized', 'ERR_BAD_REQUEST', { status: 401, data: null });
    answer = (path) => (path === request ? Promise.reject(isOver) : Promise.resolve({ data: [] }));
    await handIn().catch(() => undefined);
    // No test code signs out here: the 401 ends the session, and this waits until the sign-out
    // that follows from it is through.
    await logoutInProgress();
    asked = [];
    answer = async () => ({ data: [] });
    await signIn('sara');
    await app.flushPendingSync();
    expect(asked).toContain(`sara ${upload}`);
  });

  let work: Promise<unknown>;
  beforeEach(async () => {
    let endLate = () => {};
    // The first request stays open until endLate is called, so the sign-out happens while nobody
    // knows whether the backend has received it. Other paths are answered at once.
    answer = (path) =>
      path === request
        ? new Promise((_resolve, reject) => {
            endLate = () => reject(new HttpError('Network Error', 'ERR_NETWORK'));
          })
        : Promise.resolve({ data: [] });
    await signIn('sara');
    work = handIn().catch(() => undefined);
    // Hands control back to the event loop until the request is really out; signing out earlier
    // would test work that was never sent.
    while (!asked.includes(`sara ${request}`)) await new Promise(setImmediate);
    await logout();
    answer = async () => ({ data: [] });
    asked = [];
    // The failure arrives after the sign-out, when the code that handed the work in can no longer
    // count on its learner being there.
    endLate();
  });

  it('is sent when its learner is back', async () => {
    await signIn('sara');
    await work;
    await app.flushPendingSync();
    expect(asked).toContain(`sara ${upload}`);
  });

  it("is never another learner's", async () => {
    await signIn('reza');
    await work;
    await app.flushPendingSync();
    // Compares the path alone, so the upload would be noticed under any token, not just under that
    // of reza.
    expect(asked.filter((line) => line.endsWith(upload))).toEqual([]);
    expect(await app.hasUnsentData()).toBe(false);
  });
});

it('tells the choice about reminders that was made without an account for who signs in next, and for nobody else', async () => {
  const told: unknown[] = [];
  const send = jest.mocked(exchange).getMockImplementation()!;
  // Wraps the mock from beforeEach, so the requests are still noted and answered as usual while
  // the header and body of the preference calls are kept.
  jest.mocked(exchange).mockImplementation((request, cancellation) => {
    if (request.address.endsWith('/notification-prefs')) told.push([request.headers.Authorization, request.body]);
    return send(request, cancellation);
  });
  await signIn('sara');
  answer = offline;
  jest.useFakeTimers();
  const earlier = syncDailyScenePref(false);
  // The call goes on trying for a while when offline; fake time lets it come to its end without a
  // real wait.
  await jest.advanceTimersByTimeAsync(10_000);
  await earlier;
  jest.useRealTimers();
  updateSession(useAuthStore.getState(), null); // the session has ended by itself
  await logout();
  answer = async () => ({ data: {} });
  told.length = 0;

  await syncDailyScenePref(true);
  expect(told).toEqual([]);
  await signIn('sara');
  await app.flushPendingSync();
  await logout();
  await signIn('reza');
  await app.flushPendingSync();
  // One request in all: the choice made without an account goes to sara, who signs in first, and
  // replaces her earlier `false`. It is used up by then, so nothing is sent for reza.
  expect(told).toEqual([['Bearer sara', '{"daily_scene":true}']]);
});

it("keeps a card's new meaning also while it waits for its turn behind a grade of that card", async () => {
  // The answers below are held back on purpose, so the sign-out has to give up waiting for uploads
  // soon.
  LOGOUT_LIMITS.uploadMs = 50;
  await signIn('sara');
  await insertLeitnerWordLocal(db, { id: 'a', word: 'apple', level: 'new', word_id: '1', is_synced: 1 });
  const [card] = await getLeitnerWordsLocal(db);
  await recordGrade(db, card!, 4, '2026-05-04T09:00:00.000Z');
  const late: (() => void)[] = [];
  answer = () => new Promise((resolve) => void late.push(() => resolve({})));
  const push = syncPendingWords(db);
  // The grade must be on its way before the meaning is changed, or the change would not have to
  // wait behind it.
  while (!asked.includes('sara /api/v1/me/flashcards/1/review')) await new Promise(setImmediate);
  const change = updateCard({ db, queryClient }, card!, { type: 'word', meaning: 'سیب', meaningMode: 'custom' });
  await logout();
  answer = async () => ({ data: [] });
  for (const end of late) end();
  await Promise.all([push, change]);
  // The change was never sent when the sign-out came, so it has to be found among what is put
  // aside, and just once.
  expect(await db.getAllAsync("SELECT 1 FROM put_aside WHERE place = 'noka-card-changes'", [])).toHaveLength(1);
});

it('sends what waits before a sign-out, which then leaves nothing and ends the reminders', async () => {
  await signIn('sara');
  answer = offline;
  await handInLesson(lesson);
  expect(await app.hasUnsentData()).toBe(true);
  answer = async () => ({ data: {} });
  notificationCentre.scheduled.set(SMART_DAILY_NOTIFICATION_ID, {} as never);
  await logout();
  await new Promise(setImmediate);
  // Two requests for the lesson: the first try, which failed offline, and the upload during the
  // sign-out.
  expect(asked.filter((line) => line.includes('lesson'))).toHaveLength(2);
  // Both calls carry the token of sara, so the push token has to be dealt with before the session
  // is ended at the backend.
  expect(asked.slice(-2)).toEqual(['sara /api/v1/me/fcm-token', 'sara /api/auth/sign-out']);
  expect(keysOf('sara')).toEqual([]);
  expect(await app.ownerOfData()).toBeNull();
  expect(notificationCentre.scheduled.size).toBe(0);
});

it('keeps a word and a grade of the very moment in which the phone is being cleared', async () => {
  await signIn('sara');
  await insertLeitnerWordLocal(db, { id: 'sent', word: 'sent', level: 'new', is_synced: 1, word_id: 'server-1' });
  let late: Promise<unknown> = Promise.resolve();
  const closeWordLookups = () => {
    // The sign-out calls this step while it is clearing, which makes it a hook for writing at that
    // very moment. The writes are not awaited here but kept in `late`, so that they run beside the
    // clearing.
    late = Promise.all([save('late'), recordGrade(db, { id: 'sent', level: 'new' }, 4, new Date().toISOString())]);
  };
  setLogoutLocalDeps({ ...app, closeWordLookups });
  await logout();
  await late;
  expect(await words()).toEqual([]);
  await signIn('sara');
  // Though 'sent' is known to the backend, it comes back with the word saved late, because a grade
  // of it still waits.
  expect([(await words()).sort(), (await getPendingGrades(db, 'sent')).length]).toEqual([['late', 'sent'], 1]);
});

it('holds no card that was still being read when its learner left', async () => {
  await signIn('sara');
  await save('home');
  const { getAllAsync } = db;
  // Gives the rows out one turn of the event loop after they were read, so the session can end
  // while the reader is about to put them into the cache.
  db.getAllAsync = async (...query: Parameters<Db['getAllAsync']>) => {
    const rows = await getAllAsync(...query);
    await new Promise(setImmediate);
    return rows as never;
  };
  const reading = syncLeitnerCachesFromDb(db, queryClient);
  await Promise.all([sessionEnded(), reading]);
  expect(queryClient.getQueryData(leitnerLocalWordsQueryKey)).toBeUndefined();
});

it('keeps for the return what the backend cannot give back, under keys and in the running app', async () => {
  await signIn('sara');
  await upsertSmartGrammarConcept(db, 'past');
  const next = computeNextSrsState({ intervalDays: 1, isCorrect: true });
  const reviewed = await applySmartGrammarReview(db, 'past', { ...next, last_result: 'correct' });
  // The concept counts as synced, and still it has to be kept for the learner; at the return it
  // must come back without a pending sync.
  await markSmartGrammarSynced(db, 'past', reviewed?.updated_at ?? '');
  usePathMissionStore.getState().beginAttempt({ ...place, clientAttemptId: 'by sara', attempt });
  await countStepToday('c of sara', 0);
  writeGrammarProgress('1', new Map([[1, 'sara']]));
  rememberGrammarQuizItem({}, 'past', 'seen by sara');
  answer = offline;
  jest.useFakeTimers();
  const choice = syncDailyScenePref(false);
  await jest.advanceTimersByTimeAsync(100);
  const before = new Map(storedItems);
  // The attempt, the step, the progress and the quiz item above each carry the name, which makes
  // four texts.
  expect(keysOf('sara')).toHaveLength(4);

  const held = useAuthStore.getState();
  updateSession(held, null); // the session has ended by itself
  await logout();
  // Nobody is signed in now: it is not tried again before the learner is back.
  const { length } = asked;
  await jest.advanceTimersByTimeAsync(10_000);
  await choice;
  jest.useRealTimers();
  // The choice is still waiting to be sent, but ten seconds without a session must not bring a
  // single further request.
  expect(asked).toHaveLength(length);
  expect(keysOf('sara')).toEqual([]);
  expect(usePathMissionStore.getState().clientAttemptId).toBeNull();
  expect(await getSmartGrammarByConcept(db, 'past')).toBeNull();

  answer = async () => ({});
  await signIn('sara');
  // The store has to be the same as before the sign-out, key by key, and not just hold the texts
  // with the name.
  expect(new Map(storedItems)).toEqual(before);
  expect(usePathMissionStore.getState().clientAttemptId).toBe('by sara');
  expect(await getSmartGrammarByConcept(db, 'past')).toEqual({ ...reviewed, pending_sync: 0 });
  await app.flushPendingSync();
  expect(asked).toContain('sara /api/v1/me/notification-prefs');
});

// Each row breaks one kind of storage, either writing to the database or reading the key-value
// store, and returns the function that mends it.
it.each<[string, () => () => void]>([
  ['a grade that cannot be written', fill],
  [
    'texts that cannot be read',
    () => {
      keyValueFailure.error = new Error('locked');
      return () => void (keyValueFailure.error = null);
    },
  ],
])('goes on with a sign-out at the next start after %s', async (_what, fail) => {
  await signIn('sara');
  await insertLeitnerWordLocal(db, { id: 'a', word: 'apple', level: 'new', word_id: '1', is_synced: 1 });
  const mend = fail();
  await recordGrade(db, { id: 'a', level: 'new' }, 4, '2026-05-04T09:00:00.000Z').catch(() => undefined);
  answer = offline;
  await logout();
  // The owner is still noted because the clearing could not be completed; this is how the next
  // settling knows that there is work left.
  expect(await app.ownerOfData()).toBe('sara');

  mend();
  await settleDataOwner(app);
  expect([await words(), await app.ownerOfData()]).toEqual([[], null]);
  await signIn('sara');
  // The grade is there in both cases, even where its own write to the database was refused.
  expect(await getPendingGrades(db, 'a')).toHaveLength(1);
});

it('loses nothing that was handed in where the phone runs full at the end of a step', async () => {
  await signIn('sara');
  answer = offline;
  await handInLesson(lesson);
  const { execAsync } = db;
  // The writes of a step go through and just its COMMIT is refused, so the step fails when its
  // work seems done. What was handed in must then still exist in one place or the other.
  db.execAsync = (sql) => (sql === 'COMMIT' ? Promise.reject(new Error('database or disk is full')) : execAsync(sql));
  await logout();
  db.execAsync = execAsync;
  await settleDataOwner(app);
  expect(keysOf('sara')).toEqual([]);
  expect(useWaitingSteps.getState().steps).toEqual([]);
  await signIn('sara');
  expect(keysOf('sara')).toEqual(['noka-path-grammar-complete-queue']);
  // Checks the running app beside the stored text: the list of waiting steps in memory has to be
  // filled again as well.
  expect(useWaitingSteps.getState().steps).toMatchObject([{ id: lesson.itemId }]);
});

it("leaves a guest's words alone where the app is closed before the backend has heard of the last sign-out", async () => {
  await signIn('sara');
  answer = offline;
  await save('home');
  let atTheEnd = new Map<string, string>();
  // Uses the upload step of the sign-out to copy the secure store at that moment. Putting the copy
  // back afterwards leaves the phone as if the app had been closed halfway.
  setLogoutLocalDeps({ ...app, flushPendingSync: async () => void (atTheEnd = new Map(secrets)) });
  await logout();
  for (const [key, text] of atTheEnd) secrets.set(key, text);

  let hear = () => {};
  const isHeard = new Promise<void>((resolve) => (hear = resolve));
  await startApp();
  // The end of the session stays unanswered at the backend until `hear` is called, but the
  // clearing on the phone must not wait for it.
  await settleDataOwner({ ...app, endSession: () => isHeard });
  await save('street');
  await startApp();
  // This start still finds the old sign-out unconfirmed. It must not clear the phone again, or
  // 'street' would be lost or go to sara.
  await settleDataOwner(app);
  expect(await words()).toEqual(['street']);
  hear();
  // Waits for the rest of the sign-out, so that it does not run on into the next test.
  await logoutInProgress();
});

describe('a phone that was full when sara signed in, and could not note whose data it has', () => {
  beforeEach(async () => {
    secrets.clear();
    answer = offline;
    const free = fill();
    // The sign-in succeeds although the database refuses each runAsync, so the owner of the data
    // is not noted there.
    await signIn('sara');
    free();
    await save('home');
  });

  it('keeps it for her where the app is closed in the middle of her sign-out', async () => {
    let atTheEnd = new Map<string, string>();
    setLogoutLocalDeps({ ...app, flushPendingSync: async () => void (atTheEnd = new Map(secrets)) });
    const free = fill(); // nothing is cleared
    await logout();
    free();
    for (const [key, text] of atTheEnd) secrets.set(key, text);
    await startApp();
    await settleDataOwner(app);
    // Nobody is signed in after this start, so the word must be out of sight, and the next two
    // sign-ins show that it was kept for sara and not given to reza.
    expect(await words()).toEqual([]);
    await signIn('reza');
    expect(await words()).toEqual([]);
    await signIn('sara');
    expect(await words()).toEqual(['home']);
  });

  it('keeps it for her where it is full again when she leaves, and another signs in', async () => {
    const free = fill();
    await logout();
    await logout(); // "Log Out" is still there
    free();
    await signIn('reza');
    expect(await words()).toEqual([]);
    await signIn('sara');
    expect(await words()).toEqual(['home']);
  });

  it('does not take for hers what a guest makes after she has left, though it cannot forget her session', async () => {
    secureStoreFailure.error = new Error('locked');
    // The result is false because the stored session could not be removed, even though the learner
    // is out of the running app.
    expect(await logout()).toBe(false);
    await save('street');
    await signIn('reza');
    secureStoreFailure.error = null;
    // The word made after the sign-out goes to reza, and 'home' from the time of sara does not
    // appear beside it.
    expect(await words()).toEqual(['street']);
  });
});

it('shows nobody the words that a full phone has no room to put aside, and tells of the ended session once', async () => {
  const { isEndUntold, endTold } = useAuthStore.getState();
  expect(isEndUntold).toBe(false);
  await signIn('sara');
  answer = offline;
  await save('home');
  useAuthStore.getState().clearSession(); // it ends while the app is closed
  const free = fill();
  // Two starts with a full phone: the first reports the ended session, and after endTold the
  // second must not report it again.
  for (const isTold of [true, false]) {
    await startApp();
    await settleDataOwner(app);
    expect(useAuthStore.getState().isEndUntold).toBe(isTold);
    endTold();
    // The words are hidden without having been moved, so sara is still noted as the owner.
    expect([await words(), await app.ownerOfData()]).toEqual([[], 'sara']);
    await expect(save('street')).rejects.toThrow(); // it would become hers
  }
  free();
  // Now that there is room, the words of sara are put aside. From here on a saved word belongs to
  // the guest and passes to reza at the next sign-in.
  await finishClearing();
  await save('street');
  await startApp();
  await settleDataOwner(app);
  await signIn('reza');
  expect(await words()).toEqual(['street']);
  await logout();
  await signIn('sara');
  expect(await words()).toEqual(['home']);
});

describe('a phone that had no room to put the words of sara aside, and could not forget her session', () => {
  beforeEach(async () => {
    await signIn('sara');
    answer = offline;
    await save('home');
    const free = fill();
    secureStoreFailure.error = new Error('full');
    await logout();
    secureStoreFailure.error = null;
    free();
  });

  it('lets her in for good when she signs in while it clears up', async () => {
    // Deliberately not awaited: the sign-in starts while the clearing is still running and has to
    // have the last word.
    const clearing = finishClearing();
    await signIn('sara');
    await clearing;
    expect([await words(), isSignOutUnfinished()]).toEqual([['home'], false]);
  });

  it('clears up once, and then leaves the next user alone at each return to the app', async () => {
    await finishClearing();
    queryClient.setQueryData(['on screen'], 'a film');
    // With nothing left to clear, a second call must not touch the cache, or the open screens
    // would lose their data.
    await finishClearing();
    expect(queryClient.getQueryData(['on screen'])).toBe('a film');
  });
});

it('gives back what waits as soon as a phone that was full at the sign-in has room, beside what was kept since', async () => {
  const reach = (videoId: string) =>
    reachedPlaces.change((places) => [...places, { videoId, lastWatchedSecond: 9, isCompleted: false }]);
  await signIn('sara');
  answer = offline;
  await reach('older');
  await logout();
  const free = fill();
  // Reading still works and just writing fails, so the sign-in sees what is stored but cannot
  // bring back the place that waits.
  Object.assign(keyValueFailure, { error: new Error('disk full'), onlyWrites: true });
  await signIn('sara');
  await reach('newer');
  free();
  Object.assign(keyValueFailure, { error: null, onlyWrites: false });
  await finishSettling();
  // Nothing is started anew here: finishSettling alone adds the older place in front of the newer
  // one, which was recorded while the store refused writes.
  expect((await reachedPlaces.read()).map(({ videoId }) => videoId)).toEqual(['older', 'newer']);
});

it('gives back what an earlier version has put aside without a name', async () => {
  await save('home');
  const rows = JSON.stringify(await db.getAllAsync('SELECT * FROM leitner_words', []));
  // Builds the older form of the table, which has no column for the learner; the name has to come
  // from the owner noted in data_owner.
  await db.execAsync(`
    DELETE FROM leitner_words; DROP TABLE put_aside; CREATE TABLE put_aside (place TEXT NOT NULL, rows TEXT);
    INSERT OR REPLACE INTO data_owner VALUES (1, 'sara')`);
  await db.runAsync('INSERT INTO put_aside VALUES (?, ?)', ['leitner_words', rows]);
  await startApp();
  await settleDataOwner(app);
  expect(await words()).toEqual([]);
  await signIn('sara');
  expect(await words()).toEqual(['home']);
});

it('shows nothing of the learner on the open screens, and says when something could not be deleted', async () => {
  queryClient.setQueryData(['a'], 1);
  let name = 'sara';
  // The function reads `name` at each call, so a fetch after the deletion brings 'nobody' and can
  // be told from the old data.
  const onScreen = new QueryObserver(queryClient, { queryKey: ['name'], queryFn: async () => name });
  const seen: unknown[] = [];
  onScreen.subscribe(({ data }) => seen.push(data));
  while (seen.at(-1) !== 'sara') await new Promise(setImmediate);
  // A screen that asks for signed-in learners only has stopped asking before.
  queryClient.setQueryData(['points'], 420);
  // A disabled query does not fetch again by itself, so its old value has to be taken away
  // directly.
  const forLearners = new QueryObserver(queryClient, { queryKey: ['points'], enabled: false });
  const stop = forLearners.subscribe(() => undefined);
  // A day of the path begins with what the learner's home tells of it.
  const initialData = () => queryClient.getQueryData<string>(['home']);
  queryClient.setQueryData(['home'], 'today of sara');
  const day = new QueryObserver(queryClient, { queryKey: ['day'], initialData, enabled: false });
  const close = day.subscribe(() => undefined);
  expect(day.getCurrentResult().data).toBe('today of sara');
  name = 'nobody';
  expect(await app.deleteLearnerData()).toBe(true);
  // The day could take its text from the learner's home again when it starts afresh; undefined
  // shows that this way is closed, too.
  expect(day.getCurrentResult().data).toBeUndefined();
  close();
  expect(queryClient.getQueryData(['a'])).toBeUndefined();
  expect(forLearners.getCurrentResult().data).toBeUndefined();
  stop();
  while (seen.at(-1) !== 'nobody') await new Promise(setImmediate);
  // Between the last 'sara' and the first 'nobody' the screen has to have been empty: the old name
  // may not stay until the new answer is there.
  expect(seen.slice(seen.lastIndexOf('sara') + 1)).toContain(undefined);
  onScreen.destroy();

  storedItems.set('noka-path-home', 'of sara');
  captures.files.push('recording.m4a');
  const { execAsync } = db;
  db.execAsync = () => Promise.reject(new Error('disk full'));
  // A failed step in the database turns the result to false but does not keep the other steps from
  // running: the stored text and the recording are gone all the same.
  expect(await app.deleteLearnerData()).toBe(false);
  expect([keysOf('sara'), captures.files]).toEqual([[], []]);
  db.execAsync = execAsync;
});

it('empties every table at a sign-out, but for what waits for others and the lines of saved scenes, and keeps no recording', async () => {
  captures.files.push('recording.m4a');
  await readSceneLine(db, 'any'); // makes its table
  // The list is read from the database itself, so a table that is added later is covered without a
  // change here.
  const tables = await db.getAllAsync<{ name: string }>(
    "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%' AND name <> 'data_owner'",
    [],
  );
  for (const { name } of tables) {
    const columns = await db.getAllAsync<{ type: string }>(`PRAGMA table_info(${name})`, []);
    // Fills one row per table from its column types: 'x' for TEXT and 1 for the others, so a table
    // with a TEXT and an INTEGER column gets ('x', 1).
    const row = columns.map(({ type }) => (type === 'TEXT' ? "'x'" : '1'));
    await db.execAsync(`INSERT INTO ${name} VALUES (${row.join()})`);
  }
  expect(await app.deleteLearnerData()).toBe(true);
  const filled = new Set<string>();
  for (const { name } of tables) {
    if (await db.getFirstAsync(`SELECT 1 FROM ${name}`, [])) filled.add(name);
  }
  // A new table that the deletion leaves out makes this fail, unless it is meant to outlive a
  // sign-out and is named here.
  expect(filled).toEqual(new Set(['put_aside', 'leitner_scene_lines']));
  expect(captures.files).toEqual([]);
});
