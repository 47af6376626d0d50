import { QueryClient } from '@tanstack/react-query';
import { getApiV1MeFlashcards, postApiV1MeFlashcards } from '@/api/flashcards';
import { useAuthStore } from '@/core/authStore';
import { logger } from '@/core/logger';
import type { Db } from '@/platform/databaseTypes';
import { memoryDb } from '@/platform/fakes/database';
import { addLeitnerWord } from './addWord';
import { getPendingLeitnerWords } from './leitnerReads';
import { initLeitnerSchema } from './leitnerTable';
import { deleteLeitnerWordLocal, insertLeitnerWordLocal } from './leitnerWrites';
import {
  awaitFirstCards,
  createSyncListeners,
  flushPendingLeitnerSync,
  scheduleLeitnerFullSync,
  syncPendingWords,
} from './leitnerSync';

jest.mock('@/api/flashcards', () => ({ getApiV1MeFlashcards: jest.fn(), postApiV1MeFlashcards: jest.fn() }));

const post = jest.mocked(postApiV1MeFlashcards);
const queryClient = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
const signIn = (id: string) => useAuthStore.getState().setSession({ session: { id: 's', token: id }, user: { id } });
/** Answers that the test gives when it likes. */
let answers: ((id?: string) => void)[];
let db: Db;

beforeEach(async () => {
  jest.spyOn(logger, 'warn').mockImplementation();
  db = memoryDb();
  await initLeitnerSchema(db);
  signIn('sara');
  answers = [];
  post.mockReset().mockImplementation(
    () =>
      new Promise((resolve, reject) => {
        answers.push((id) => (id ? resolve({ data: { id } } as never) : reject(new Error('offline'))));
      }) as never,
  );
});

const settled = () => new Promise((resolve) => setTimeout(resolve, 20));
const words = () => post.mock.calls.map(([{ word }]) => word);

it("sends no card with another learner's sign-in", async () => {
  const card = { word: 'home', translation: 'خانه', level: 'new', nextReviewDate: null } as const;
  const id = await addLeitnerWord(db, queryClient, card);
  await settled();
  await deleteLeitnerWordLocal(db, id ?? '');
  await addLeitnerWord(db, queryClient, card); // waits until the first is answered
  await insertLeitnerWordLocal(db, { id: 'other', word: 'street', level: 'new' });
  void syncPendingWords(db).catch(() => undefined);
  await settled();
  expect(words()).toEqual(['home']);
  signIn('omid');
  answers[0]?.('server-1');
  await settled();
  expect(words()).toEqual(['home']);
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
  for (const id of [undefined, 'server-b', undefined, undefined]) {
    await settled();
    answers.shift()?.(id);
  }
  await flush;
  expect(post.mock.calls.slice(0, 2).map(([request]) => request)).toEqual([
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

it('awaits the first cards from before the sign-in is known until they were fetched or could not be', async () => {
  useAuthStore.setState({ hasBootstrapped: false });
  jest.spyOn(logger, 'error').mockImplementation();
  jest.mocked(getApiV1MeFlashcards).mockRejectedValue(new Error('offline'));
  const arrived = jest.fn();
  void awaitFirstCards(db).then(arrived);
  await settled();
  useAuthStore.getState().completeBootstrap();
  await settled();
  expect(arrived).not.toHaveBeenCalled();
  scheduleLeitnerFullSync(db, queryClient, 0);
  await settled();
  expect(arrived).toHaveBeenCalled();

  // Back in the app, the learner need not start it again to have them.
  jest.mocked(getApiV1MeFlashcards).mockClear();
  const stop = createSyncListeners({ db, queryClient, isAuthenticated: () => true });
  await settled();
  expect(getApiV1MeFlashcards).toHaveBeenCalledTimes(1);
  stop();

  signIn('omid');
  await insertLeitnerWordLocal(db, { id: 'a', word: 'home', level: 'new' });
  await awaitFirstCards(db); // a device that has cards does not wait
});
