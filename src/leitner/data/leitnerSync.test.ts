/*
 * Tests the sync of the learner's cards against an in-memory database, from local writes up to the
 * backend and from remote pages down. Creating a card goes to mockPost, whose promises stay open
 * until the test calls an entry of answers. Listing and updating are Jest mocks, and other
 * requests run through the real sendRequest to a fetch that the test replaces. Before each test
 * the database is new, sara is signed in and mockPost is reset, while the query client is shared.
 * Tests that wait with settled need real timers, which the last group replaces with fake ones by
 * default.
 */
import { QueryClient } from '@tanstack/react-query';
import { getApiV1MeFlashcards, putApiV1MeFlashcardsId } from '@/api/flashcards';
import type { FlashcardCreateRequest } from '@/api/shapes/flashcards';
import { streakKeys } from '@/catalog/data/feedQueries';
import { HttpError } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { initFetchedOnce } from '@/core/sync/fetchedOnce';
import type { Db } from '@/platform/databaseTypes';
import { memoryDb } from '@/platform/fakes/database';
import type { ReviewQueueController } from '@/review/model/reviewQueue';
import { addLeitnerWord } from './addWord';
import { deleteCard } from './cardMutations';
import {
  firstCards,
  getLeitnerWordsByIds,
  getLeitnerWordsLocal,
  getPendingDeletions,
  getPendingGrades,
  getPendingLeitnerWords,
} from './leitnerReads';
import {
  createSyncListeners,
  flushPendingLeitnerSync,
  mergeRemoteFlashcardsIntoLocal,
  scheduleLeitnerFullSync,
  syncPendingWords,
} from './leitnerSync';
import { initLeitnerSchema } from './leitnerTable';
import { applyLeitnerReviewLocal, deleteLeitnerWordLocal, insertLeitnerWordLocal } from './leitnerWrites';

jest.mock('@/api/flashcards', () => ({
  getApiV1MeFlashcards: jest.fn(),
  putApiV1MeFlashcardsId: jest.fn(),
}));

/**
 * Jest lifts the mock factory below over the imports and lets it use an outer variable only if the
 * name begins with mock. The variable is read when a request is made, not when the factory runs,
 * so by then it has its value.
 */
const mockPost = jest.fn<Promise<unknown>, [FlashcardCreateRequest]>();
jest.mock('@/api/sendRequest', () => {
  const { sendRequest } = jest.requireActual('@/api/sendRequest');
  return {
    sendRequest: (endpoint: string, variables: { data: never }, settings: object) =>
      endpoint === 'POST /api/v1/me/flashcards' ? mockPost(variables.data) : sendRequest(endpoint, variables, settings),
  };
});

/**
 * With an endless gcTime the cache starts no clean-up timers, which could keep Jest from ending or
 * fire when a test moves its fake clock.
 */
const queryClient = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
const signIn = (id: string) => useAuthStore.getState().setSession({ session: { id: 's', token: id }, user: { id } });
/** Answers that the test gives when it likes. */
let answers: ((id?: string) => void)[];
let db: Db;

beforeEach(async () => {
  jest.spyOn(logger, 'warn').mockImplementation();
  jest.spyOn(logger, 'info').mockImplementation();
  db = memoryDb();
  await initLeitnerSchema(db);
  await initFetchedOnce(db, { cards: 'leitner_words WHERE is_synced = 1' });
  signIn('sara');
  answers = [];
  mockPost.mockReset().mockImplementation(
    () =>
      new Promise((resolve, reject) => {
        // Requests queue up in the order in which they were made. An id resolves one as a created
        // card; no id rejects it with a plain Error, not with an HttpError.
        answers.push((id) => (id ? resolve({ data: { id } } as never) : reject(new Error('offline'))));
      }) as never,
  );
});

const refusal = (status: number) => new HttpError('no', 'ERR_BAD_REQUEST', { status, data: {} });
/**
 * Twenty real milliseconds let the sync run on to its next open request; under fake timers this
 * promise would not resolve by itself.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve, 20));
const words = () => mockPost.mock.calls.map(([{ word }]) => word);

it("sends no card with another learner's sign-in", async () => {
  const place = { videoId: 'film', videoTimestamp: 75 };
  const card = { word: 'home', translation: 'خانه', level: 'new', nextReviewDate: null, ...place } as const;
  const id = await addLeitnerWord(db, queryClient, card);
  await settled();
  // The card goes while its request is still open, so that the same word can be added anew as a
  // second card.
  await deleteLeitnerWordLocal(db, id ?? '');
  await addLeitnerWord(db, queryClient, card); // waits until the first is answered
  await insertLeitnerWordLocal(db, { id: 'other', word: 'street', level: 'new' });
  void syncPendingWords(db).catch(() => undefined);
  await settled();
  expect(words()).toEqual(['home']);
  signIn('omid');
  // The answer to sara's request comes only after omid has signed in. The second home and street
  // must then stay unsent, as a request would now carry omid's token.
  answers[0]?.('server-1');
  await settled();
  expect(words()).toEqual(['home']);
  expect(mockPost.mock.calls[0]?.[0]).toMatchObject(place);
});

it('gives a meaning that was written for a word with a card to that card, or says that it could not', async () => {
  const old = { id: 'a', word: 'home', translation: 'خانه', word_type: 'idiom', word_id: 'server-1', is_synced: 1 };
  await insertLeitnerWordLocal(db, { ...old, level: 'review' });
  // A review is under way, and the card is in it.
  let reviewed = await getLeitnerWordsLocal(db);
  const queue = {
    getQueueSnapshot: () => reviewed,
    setQueueSnapshot: (cards: typeof reviewed) => (reviewed = cards),
  } as unknown as ReviewQueueController;
  const add = async (isWritten: boolean) => {
    const card = { word: 'Home!', translation: 'وطن', isWritten, level: 'new', nextReviewDate: null } as const;
    const id = await addLeitnerWord(db, queryClient, card, queue);
    return [id, (await getLeitnerWordsLocal(db)).map(({ translation }) => translation)];
  };
  // The word Home! is matched to the card for home. Without isWritten its id comes back and the
  // old meaning stays. With it, a failed upload gives null and leaves the list and the running
  // review as they were, and the next try changes both.
  expect(await add(false)).toEqual(['a', ['خانه']]);
  const put = jest.mocked(putApiV1MeFlashcardsId).mockRejectedValueOnce(new Error('offline'));
  expect(await add(true)).toEqual([null, ['خانه']]);
  expect(reviewed).toMatchObject([{ id: 'a', translation: 'خانه' }]);
  expect(await add(true)).toEqual(['a', ['وطن']]);
  expect(reviewed).toMatchObject([{ id: 'a', translation: 'وطن' }]);
  expect(put).toHaveBeenLastCalledWith('server-1', { word: 'home', type: 'idiom', aiBaseTranslation: 'وطن' });
});

it('sends what a card says, and goes on past a card that is refused', async () => {
  await insertLeitnerWordLocal(db, { id: 'a', word: 'piece of cake', level: 'new', word_type: 'phrase' });
  await insertLeitnerWordLocal(db, {
    id: 'b',
    word: 'run',
    level: 'new',
    translation: 'دویدن',
    video_id: 'film',
    video_timestamp: 3,
  });
  const flush = flushPendingLeitnerSync(db);
  // The first two answers end the first pass: a fails and b is stored. The third fails a again in
  // the second pass, which is therefore the last. The fourth finds no open request, and would
  // answer a third pass if there were one.
  for (const id of [undefined, 'server-b', undefined, undefined]) {
    await settled();
    answers.shift()?.(id);
  }
  await flush;
  expect(mockPost.mock.calls.slice(0, 2).map(([request]) => request)).toEqual([
    {
      word: 'piece of cake',
      type: 'collocation',
      aiBaseTranslation: '',
      videoId: null,
      videoTimestamp: null,
      contextSentence: '',
      clientCardId: 'a',
    },
    {
      word: 'run',
      type: 'word',
      aiBaseTranslation: 'دویدن',
      videoId: 'film',
      videoTimestamp: 3,
      contextSentence: '',
      clientCardId: 'b',
    },
  ]);
  // The first pass made progress, the second made none.
  expect(words()).toEqual(['piece of cake', 'run', 'piece of cake']);
  expect((await getPendingLeitnerWords(db)).map(({ id }) => id)).toEqual(['a']);
});

// The last column is how many requests the 20 cards lead to. A 401 ends the sync at once. One
// ERR_NETWORK does not: w1 is tried too, and if it also fails the sync stops at 2, but if it gets
// through, all 20 are sent. A 500 for w0 likewise holds up none of the others.
it.each([
  ['nobody answers', () => new HttpError('offline', 'ERR_NETWORK'), 2],
  ['the session is refused', () => refusal(401), 1],
  ['the backend fails at one card', (word: string) => (word === 'w0' ? refusal(500) : null), 20],
  ['a filter stops one card', (word: string) => (word === 'w0' ? new HttpError('a page', 'ERR_NETWORK') : null), 20],
])('when %s, it sends no more cards than may arrive', async (_what, failureOf, requests) => {
  for (let number = 0; number < 20; number++) {
    await insertLeitnerWordLocal(db, { id: `${number}`, word: `w${number}`, level: 'new' });
  }
  mockPost.mockImplementation((async ({ word }: { word: string }) => {
    const failure = failureOf(word);
    if (failure) throw failure;
    return { data: { id: word } };
  }) as never);
  await syncPendingWords(db);
  expect(mockPost).toHaveBeenCalledTimes(requests);
});

it('asks for the streak after the first card of a review, then once a minute, and at once for the next learner', async () => {
  jest.useFakeTimers({ doNotFake: ['performance'] });
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('{}'));
  const refresh = jest.spyOn(queryClient, 'invalidateQueries').mockClear();
  await insertLeitnerWordLocal(db, { id: 'a', word: 'home', level: 'new', word_id: 'server-a', is_synced: 1 });
  const askedAfter = async (seconds: number, grades: number) => {
    refresh.mockClear();
    for (let count = 0; count < grades; count++) {
      await applyLeitnerReviewLocal(db, { id: 'a', level: 'new' }, 4, new Date().toISOString());
      await syncPendingWords(db, queryClient);
    }
    await jest.advanceTimersByTimeAsync(seconds * 1000);
    // One refresh invalidates each of the streak keys, so calls divided by keys gives the number
    // of refreshes.
    return refresh.mock.calls.length / streakKeys().length;
  };
  // The first grade brings a refresh within its 10 seconds. The nine that follow fall inside the
  // same minute and bring none by second 20; their one shared refresh comes by second 70, though
  // no grade was given in between.
  expect([await askedAfter(10, 1), await askedAfter(10, 9), await askedAfter(50, 0)]).toEqual([1, 0, 1]);
  signIn('omid');
  // The new learner does not wait for the rest of the last one's minute, and one grade leaves no
  // second refresh behind.
  expect([await askedAfter(0, 1), await askedAfter(200, 0)]).toEqual([1, 0]);
  jest.useRealTimers();
  fetch.mockRestore();
  refresh.mockRestore();
});

it.each(['', 'null', '{}'])(
  'says how long ago a card was graded, until the backend has answered, if only %j',
  async (yes) => {
    await insertLeitnerWordLocal(db, { id: 'a', word: 'home', level: 'new', word_id: 'server-a', is_synced: 1 });
    const anHourAgo = new Date(Date.now() - 3_600_000).toISOString();
    await applyLeitnerReviewLocal(db, { id: 'a', level: 'new' }, 4, anHourAgo);
    const fetch = jest.spyOn(globalThis, 'fetch');
    const waiting = [];
    const page = '<html>somebody else</html>';
    // The HTML pages leave the grade waiting, with status 200 as well as with 404, since they are
    // not the backend's own answer. Only the third response clears it, so the counts are 1, 1 and
    // 0.
    for (const answer of [new Response(page), new Response(page, { status: 404 }), new Response(yes)]) {
      fetch.mockResolvedValueOnce(answer);
      await syncPendingWords(db);
      waiting.push((await getPendingGrades(db, 'a')).length);
    }
    expect(waiting).toEqual([1, 1, 0]);
    // The key joins the backend's card id and the time of the grade, neither of which depends on
    // the try. The age is in seconds: an hour is 3600, and the pattern leaves 99 more for a slow
    // run.
    expect(fetch.mock.calls[2]?.[1]?.headers).toMatchObject({
      'Idempotency-Key': `server-a ${anHourAgo}`,
      'X-Action-Age': expect.stringMatching(/^36\d\d$/),
    });
    fetch.mockRestore();
  },
);

it('says how long ago a card was deleted, and gives way to a phone that has saved the word since', async () => {
  await insertLeitnerWordLocal(db, { id: 'a', word: 'home', level: 'new', word_id: 'server-a', is_synced: 1 });
  await deleteLeitnerWordLocal(db, 'a');
  const anHourAgo = new Date(Date.now() - 3_600_000).toISOString();
  await db.runAsync('UPDATE leitner_deleted_cards SET deleted_at = ?', [anHourAgo]);
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('{}', { status: 412 }));
  await syncPendingWords(db);
  // The 412 has settled the deletion, so this second run finds nothing to send.
  await syncPendingWords(db);
  expect(fetch).toHaveBeenCalledTimes(1);
  const [address, request] = fetch.mock.calls[0] ?? [];
  expect([request?.method, address]).toEqual(['DELETE', expect.stringMatching(/flashcards\/server-a$/)]);
  expect(request?.headers).toMatchObject({ 'X-Action-Age': expect.stringMatching(/^36\d\d$/) });
  fetch.mockRestore();
});

it('deletes a card also when the clock of the phone was set right meanwhile', async () => {
  const THREE_DAYS = 3 * 86_400_000;
  const answer = (status: number, clockErrorMs: number) => {
    const headers = { Date: new Date(Date.now() + clockErrorMs).toUTCString() };
    return new Response('{"data":{"id":"any"}}', { status, headers });
  };
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => answer(200, THREE_DAYS));
  for (const id of ['a', 'b']) {
    await insertLeitnerWordLocal(db, { id, word: id, level: 'new', word_id: `server-${id}`, is_synced: 1 });
  }
  await deleteLeitnerWordLocal(db, 'a');
  await syncPendingWords(db); // the phone learns how wrong its clock is
  await deleteLeitnerWordLocal(db, 'b');
  // This is the time that the clock would have written while it was three days slow. The test does
  // not move the clock itself: the next answers carry the device's own time in their Date header,
  // as if it had been set right.
  const byOldClock = new Date(Date.now() - THREE_DAYS).toISOString();
  await db.runAsync('UPDATE leitner_deleted_cards SET deleted_at = ?', [byOldClock]);

  fetch.mockClear();
  // A request with an age is refused and one without is accepted. Two requests and no waiting
  // deletion therefore mean that the first carried an age and was repeated without it.
  fetch.mockImplementation(async (_, request) =>
    answer(new Headers(request?.headers).has('X-Action-Age') ? 412 : 200, 0),
  );
  await syncPendingWords(db);
  expect(fetch).toHaveBeenCalledTimes(2);
  expect(await getPendingDeletions(db, 'b')).toEqual([]);
  fetch.mockRestore();
});

it('puts no card back that the backend has deleted, also when the device could not note the answer', async () => {
  await insertLeitnerWordLocal(db, { id: 'a', word: 'home', level: 'new', word_id: 'server-a', is_synced: 1 });
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    // The failure is set up only when the request is made, so it hits the first runAsync that
    // follows and not the writes before it. The deletion must still report success.
    jest.spyOn(db, 'runAsync').mockRejectedValueOnce(new Error('database or disk is full'));
    return new Response('{"data":{"id":"server-a"}}');
  });
  const [card] = await getLeitnerWordsLocal(db);
  expect(await deleteCard({ db, queryClient }, card!)).toBe(true);
  expect(await getLeitnerWordsLocal(db)).toEqual([]);
  fetch.mockRestore();
});

describe('the cards of the backend', () => {
  const get = jest.mocked(getApiV1MeFlashcards);
  const card = (id: string, rest = {}) => ({ id, vocabulary: { word: id, aiBaseTranslation: '' }, ...rest });
  const page = (data: unknown, totalPages = 1) => ({ data, totalPages }) as never;

  beforeEach(() => {
    jest.useFakeTimers();
    jest.spyOn(logger, 'error').mockImplementation();
    get.mockReset();
  });
  afterEach(() => jest.useRealTimers());

  it('are awaited from before the sign-in is known until they are here, and asked for more and more seldom', async () => {
    useAuthStore.setState({ hasBootstrapped: false });
    get.mockRejectedValue(new Error('offline'));
    await insertLeitnerWordLocal(db, { id: 'a', word: 'home', level: 'new' }); // saved before the sign-in
    mockPost.mockRejectedValue(new Error('offline'));
    const [arrived, failed] = [jest.fn(), jest.fn()];
    void firstCards.wait().then(arrived);
    void firstCards.wait({ orFailure: true }).then(failed);
    useAuthStore.getState().completeBootstrap();
    scheduleLeitnerFullSync(db, queryClient, 0);
    expect(failed).not.toHaveBeenCalled();
    const tries = [];
    // The looks come at 1, 6, 16, 36 and 56 seconds. Each of the first four finds one more try;
    // the last span is as long as the one before it but brings none, because the pauses grow.
    for (const seconds of [1, 5, 10, 20, 20]) {
      await jest.advanceTimersByTimeAsync(seconds * 1_000);
      tries.push(get.mock.calls.length);
    }
    expect(tries).toEqual([1, 2, 3, 4, 4]);

    // Whoever comes back to the app does not wait for the next try.
    const stop = createSyncListeners({ db, queryClient, isAuthenticated: () => true });
    await jest.advanceTimersByTimeAsync(0);
    expect(get).toHaveBeenCalledTimes(5);
    expect(failed).toHaveBeenCalled();
    expect(arrived).not.toHaveBeenCalled();
    // An empty list counts as arrived as well. The next try is the sixth and the last in ten
    // minutes, so success ends the quick retries.
    get.mockResolvedValue(page([]));
    await jest.advanceTimersByTimeAsync(10 * 60_000);
    expect(arrived).toHaveBeenCalled();
    expect(get).toHaveBeenCalledTimes(6);
    stop();
  });

  it('bring the level that another phone has reached, but for a card whose grade waits for its upload', async () => {
    jest.useRealTimers();
    for (const id of ['a', 'b']) {
      await insertLeitnerWordLocal(db, { id, word: id, level: 'new', word_id: id, is_synced: 1 });
    }
    // Grade 2 on 1 May makes b learning and due a day later. While that grade waits, the remote
    // box and June date are taken over for a only, where box 5 becomes mastered.
    await applyLeitnerReviewLocal(db, { id: 'b', level: 'new' }, 2, '2026-05-01T10:00:00.000Z');
    const reached = { boxNumber: 5, nextReviewDate: '2026-06-01T10:00:00.000Z' };
    get.mockResolvedValue(page([card('a', reached), card('b', reached)]));
    await mergeRemoteFlashcardsIntoLocal(db);
    const [a, b] = await getLeitnerWordsByIds(db, ['a', 'b']);
    expect(a).toMatchObject({ level: 'mastered', next_review_date: reached.nextReviewDate });
    expect(b).toMatchObject({ level: 'learning', next_review_date: '2026-05-02T10:00:00.000Z' });
  });

  it('leave a card of the same word alone that waits for its upload: theirs may be deleted there at any moment', async () => {
    jest.useRealTimers();
    await insertLeitnerWordLocal(db, { id: 'anew', word: 'Home', translation: 'خانه', level: 'new' });
    get.mockResolvedValue(page([card('home', { boxNumber: 5 })]));
    await mergeRemoteFlashcardsIntoLocal(db);
    const own = { id: 'anew', word_id: null, translation: 'خانه', level: 'new' };
    expect(await getPendingLeitnerWords(db)).toMatchObject([own]);

    const push = syncPendingWords(db);
    await settled();
    answers[0]?.('home');
    await push;
    await mergeRemoteFlashcardsIntoLocal(db);
    // The answer gave the card the remote id home, under which the merge now finds it, so box 5
    // reaches it. toMatchObject compares the length of arrays too, which shows that no second card
    // was made.
    expect(await getLeitnerWordsLocal(db)).toMatchObject([{ id: 'anew', word_id: 'home', level: 'mastered' }]);
  });

  it('come without those that cannot be used, and end with a page that brings nothing new', async () => {
    const odd = [card('', { id: 'blank' }), { id: 'wordless' }];
    // A page count of 1e9 cannot be what ends the loop. The second page repeats sun but adds moon,
    // so a third is asked for; that one has only moon again, and fetching stops after 3 requests.
    get
      .mockResolvedValueOnce(page([card('sun'), ...odd], 1e9))
      .mockResolvedValueOnce(page([card('sun'), card('moon')], 1e9))
      .mockResolvedValue(page([card('moon')], 1e9));
    await mergeRemoteFlashcardsIntoLocal(db);
    expect((await getLeitnerWordsLocal(db)).map(({ word }) => word)).toEqual(['moon', 'sun']);
    expect(get).toHaveBeenCalledTimes(3);
    expect(logger.warn).toHaveBeenCalledWith('LeitnerSync', '2 remote card(s) had no word and were skipped');
  });
});
