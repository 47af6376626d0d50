/*
 * Tests how words saved over other apps become flashcards, across failures, restarts and a change
 * of learner. Words move from the pop-up's queue into stored items and from there into the
 * database, and `onSaved` hears of each one that is done. `startApp` imitates a restart: module
 * state is new, while the storage and pop-up fakes, the database and the query client carry on.
 * Each test begins with an empty database without tables, empty storage and one waiting word.
 */
import { QueryClient } from '@tanstack/react-query';
import { initLeitnerSchema } from '@/leitner/data/leitnerTable';
import type { Db } from '@/platform/databaseTypes';
import { memoryDb } from '@/platform/fakes/database';
import { storedItems } from '@/platform/fakes/keyValueStore';
import { overOtherApps } from '@/platform/fakes/nokaAnywhere';

/**
 * With an infinite `gcTime` no clean-up timer is set that could keep Jest running after the tests.
 */
const queryClient = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
const WORD = { word: 'serendipity', aiBaseTranslation: 'خوش‌شانسی', type: 'word', contextSentence: 'Pure serendipity.' };

/** The app's modules with their own state, as after a start; the device outlives them. */
function startApp() {
  // Both are loaded outside the isolated registry and handed into it, so every start shares one
  // storage and one pop-up.
  const disk = jest.requireActual('@/platform/keyValueStore');
  const popUp = jest.requireActual('@/platform/nokaAnywhere');
  const app = {} as typeof import('./waitingWords') & Pick<typeof import('@/core/session/authStore'), 'useAuthStore'>;
  jest.isolateModules(() => {
    jest.doMock('@/platform/keyValueStore', () => disk);
    jest.doMock('@/platform/nokaAnywhere', () => popUp);
    jest.doMock('@/core/logger', () => ({ logger: { warn: jest.fn() } }));
    jest.doMock('@/core/http/customInstance', () => ({ customInstance: () => new Promise(() => undefined) }));
    // Both are required within the same isolation, so the session set below lands in the very
    // store that the saving code reads.
    Object.assign(app, require('./waitingWords'), require('@/core/session/authStore'));
  });
  app.useAuthStore.getState().setSession({ session: { id: 's', token: 't' }, user: { id: 'u' } });
  return app;
}

let db: Db;
const cards = () => db.getAllAsync('SELECT word, translation, level, context_sentence FROM leitner_words', []);
beforeEach(() => {
  db = memoryDb();
  storedItems.clear();
  overOtherApps.saves = [JSON.stringify(WORD)];
});
afterEach(() => db.closeAsync());

it('keeps a word that the store refuses until it is a flashcard, also over a restart', async () => {
  const onSaved = jest.fn();
  // Saving fails, but the word has already left the pop-up's queue, so from here on only the
  // stored copy holds it.
  await startApp().saveWaitingWords(db, queryClient, onSaved); // there is no table yet
  expect(onSaved).not.toHaveBeenCalled();
  expect(overOtherApps.saves).toEqual([]);

  await initLeitnerSchema(db);
  overOtherApps.saves = [JSON.stringify({ word: 'newer' })];
  const app = startApp();
  const first = app.saveWaitingWords(db, queryClient, onSaved);
  // Called without waiting for the first: the two overlap, and still each word may be reported
  // only once, the older one first.
  await app.saveWaitingWords(db, queryClient, onSaved); // a second occasion while the first is used
  await first;
  expect(onSaved.mock.calls).toEqual([['serendipity'], ['newer']]);
  expect(await cards()).toEqual([
    { word: 'serendipity', translation: 'خوش‌شانسی', level: 'new', context_sentence: 'Pure serendipity.' },
    { word: 'newer', translation: '', level: 'new', context_sentence: null },
  ]);
  // A third start finds nothing left to save, so the count stays at 2.
  await startApp().saveWaitingWords(db, queryClient, onSaved);
  expect(onSaved).toHaveBeenCalledTimes(2);
});

it('makes one card when the app is closed between the card and its note of it', async () => {
  await initLeitnerSchema(db);
  await startApp().saveWaitingWords(db, queryClient, jest.fn());
  // Puts the word back into storage although its card exists, as if the app had closed before
  // noting it. The blank word and the null must be passed over without stopping the rest.
  storedItems.set('noka.bubble.waitingWords', JSON.stringify({ words: [WORD, { word: ' ' }, null] }));
  const onSaved = jest.fn();
  await startApp().saveWaitingWords(db, queryClient, onSaved);
  // The word is reported again, but the table still holds one card.
  expect(onSaved.mock.calls).toEqual([['serendipity']]);
  expect(await cards()).toHaveLength(1);
});

it('goes on with the next word when one fails, and comes back to that one', async () => {
  await initLeitnerSchema(db);
  overOtherApps.saves = [];
  storedItems.set('noka.bubble.waitingWords', JSON.stringify({ words: [WORD, { word: 'newer' }] }));
  // Only the first call rejects, so the first word fails after its turn has begun and the second
  // goes through.
  jest.spyOn(queryClient, 'invalidateQueries').mockRejectedValueOnce(new Error('no room'));
  const onSaved = jest.fn();
  const app = startApp();
  await app.saveWaitingWords(db, queryClient, onSaved);
  expect(onSaved.mock.calls).toEqual([['newer']]);
  await app.saveWaitingWords(db, queryClient, onSaved);
  expect(onSaved.mock.calls).toEqual([['newer'], ['serendipity']]);
  // The first word was tried twice and still has a single card.
  expect(await cards()).toHaveLength(2);
});

it('leaves a word to nobody but the learner it was taken for', async () => {
  const app = startApp();
  // There is no table yet, so the word stays in storage, where signing out has to remove it.
  await app.saveWaitingWords(db, queryClient, jest.fn());
  app.useAuthStore.getState().clearSession();
  await app.waitingWordsRecord.forget();
  expect([...storedItems.values()].join()).not.toContain('serendipity');
  await initLeitnerSchema(db);

  const next = startApp();
  next.useAuthStore.getState().clearSession();
  overOtherApps.saves = [JSON.stringify({ word: 'saved while signed out' })];
  await next.saveWaitingWords(db, queryClient, jest.fn());
  // While nobody is signed in, the word must stay in the pop-up's queue, since there is no learner
  // to take it for.
  expect(overOtherApps.saves).toHaveLength(1);
  next.useAuthStore.getState().setSession({ session: { id: 's2' }, user: { id: 'u2' } });
  await next.saveWaitingWords(db, queryClient, jest.fn());
  // Exactly one card: the new learner gets the word saved while signed out, and nothing of the
  // learner before.
  expect(await cards()).toEqual([expect.objectContaining({ word: 'saved while signed out' })]);
});
