/*
 * Runs the practice of active words against an in-memory database, from saved flashcards through
 * built sessions to recorded answers. Each test saves cards, builds a session, answers its cards
 * and then looks at the next session, the overview or the raw rows. The clock is faked and moves
 * only when a test moves it, which makes due dates exact. Cards must come from a built session,
 * because they carry the key and stage that recording needs.
 */
import type { Db } from '@/platform/databaseTypes';
import { memoryDb } from '@/platform/fakes/database';
import { initLeitnerSchema } from '@/leitner/data/leitnerTable';
import { insertLeitnerWordLocal } from '@/leitner/data/leitnerWrites';
import type { ActiveSessionWord } from '../model/activeWord';
import { initActiveWordsSchema, recordActiveWordResult } from './activeWordsTable';
import { buildActiveSession, getActiveCompanionWords } from './buildActiveSession';
import { getActiveWordsOverview } from './overview';

const DAY = 86_400_000;
let db: Db;
beforeEach(async () => {
  // Only the clock should stand still. The listed timers stay real, since awaited database work
  // could otherwise hang on a callback that never fires.
  jest.useFakeTimers({
    doNotFake: ['setTimeout', 'setImmediate', 'nextTick', 'queueMicrotask'],
    now: Date.parse('2026-05-04T09:00:00.000Z'),
  });
  // A fresh database for each test, with both tables: sessions are built from the flashcards and
  // from the progress kept beside them.
  db = memoryDb();
  await initLeitnerSchema(db);
  await initActiveWordsSchema(db);
});
afterEach(async () => {
  jest.useRealTimers();
  await db.closeAsync();
});

/**
 * Moves the date without running any timers.
 */
const wait = (days: number) => jest.setSystemTime(Date.now() + days * DAY);

type Card = Parameters<typeof insertLeitnerWordLocal>[1];
/**
 * The id is derived from the word, so a test can address a card in SQL, such as id-colour. Fields
 * given in card override the defaults, including the mastered level.
 */
const save = (word: string, card: Partial<Card> = {}) =>
  insertLeitnerWordLocal(db, { id: `id-${word}`, word, translation: 'معنی', level: 'mastered', ...card });
/**
 * Takes undefined so that callers can pass the first card of a session directly; an empty session
 * then fails with a clear message.
 */
const answer = async (card: ActiveSessionWord | undefined, passed = true) => {
  if (!card) throw new Error('There is no such card');
  const { stage } = await recordActiveWordResult(db, card, {
    passed,
    verdict: passed ? 'good' : 'retry',
    input: 'text',
  });
  return stage;
};
/**
 * Shortens each card to its word and stage, such as "apple 0" for a word not yet practised.
 */
const session = async (size?: number) =>
  (await buildActiveSession(db, size)).map(({ word, stage }) => `${word} ${stage}`);
const rows = () => db.getAllAsync<Record<string, unknown>>('SELECT * FROM active_words ORDER BY word_key', []);

// Of the phrases, the one of four words is offered and the one of five is not; a single letter and
// a run of 41 letters are left out, too. The count of 3 is apple, run out of milk and the Persian
// word, which is counted but not offered.
it('counts and offers only words and short phrases that the learner has mastered', async () => {
  await save('apple');
  await save('run out of milk');
  for (const word of ['x', 'a'.repeat(41), 'as far as I know']) await save(word);
  await save('past simple', { word_type: 'grammar' });
  await save('pear', { level: 'review' });
  await save('سیب');
  expect(await getActiveWordsOverview(db)).toEqual({
    masteredCount: 3,
    activeCount: 0,
    inProgressCount: 0,
    dueCount: 0,
    freshCount: 3,
  });
  // A word without Latin letters could not be recognised in an answer.
  expect((await session()).sort()).toEqual(['apple 0', 'run out of milk 0']);
});

// A context of mere whitespace counts as none. So blank comes after both words with a line, though
// it was reviewed last of all, and plain, reviewed a day before blank, falls outside the size of
// 3.
it('prefers new words that come with a line, and those reviewed last', async () => {
  await save('plain', { last_reviewed_at: '2026-05-03' });
  await save('blank', { context_sentence: ' \n', last_reviewed_at: '2026-05-04' });
  await save('older', { context_sentence: 'An older one.', last_reviewed_at: '2026-05-01' });
  await save('newer', { context_sentence: 'A newer one.', last_reviewed_at: '2026-05-02' });
  expect(await session(3)).toEqual(['newer 0', 'older 0', 'blank 0']);
});

it('takes a word up by its answers, and brings it back when it is due', async () => {
  await save('apple');
  const [apple] = await buildActiveSession(db);
  expect(await answer(apple)).toBe(1);
  expect(await session()).toEqual([]);
  wait(1);
  // A failed answer at stage 1 leaves the word at stage 1, and it is due again a day later.
  expect(await answer((await buildActiveSession(db))[0], false)).toBe(1);
  wait(1);
  expect(await answer((await buildActiveSession(db))[0])).toBe(2);
  wait(3);
  expect(await answer((await buildActiveSession(db))[0])).toBe(3);
  // The clock has not moved since the fourth answer, so this is the very instant stored as its
  // activation.
  const activated = new Date().toISOString();
  expect(await getActiveWordsOverview(db)).toMatchObject({ activeCount: 1, inProgressCount: 0, freshCount: 0 });
  wait(21);
  // A pass at stage 3 keeps the stage but sets the next date 45 days ahead. The activation date
  // stays that of the fourth answer, and the one failure makes 4 passes out of 5 attempts.
  expect(await answer((await buildActiveSession(db))[0])).toBe(3);
  expect(await rows()).toMatchObject([
    {
      attempts: 5,
      passes: 4,
      last_result: 'good',
      activated_at: activated,
      created_at: '2026-05-04T09:00:00.000Z',
      next_due: new Date(Date.now() + 45 * DAY).toISOString(),
    },
  ]);
});

it('is not held up by words whose flashcards are gone, and puts unfinished words first', async () => {
  for (const word of ['one', 'two', 'three', 'four', 'five', 'gone']) await save(word);
  // All six cards are fetched beforehand, so the test can choose which ones to answer.
  const cards = new Map((await buildActiveSession(db, 6)).map((card) => [card.word, card]));
  for (const word of ['gone', 'one', 'two', 'three']) await answer(cards.get(word));
  // Changes the stage alone; the due date stays as the answer set it, so one is due together with
  // two and three.
  await db.runAsync("UPDATE active_words SET stage = 3 WHERE word = 'one'", []);
  await db.runAsync("DELETE FROM leitner_words WHERE word = 'gone'", []);
  wait(2);
  // The row of gone is due as well but takes up no place, and one waits behind the words at lower
  // stages.
  expect(await session(2)).toEqual(['two 1', 'three 1']);
  // New words fill the place that is left. Nothing ranks four above five, so either may come.
  expect(await session(4)).toEqual(['two 1', 'three 1', 'one 3', expect.stringMatching(/^(four|five) 0$/)]);
  expect((await getActiveWordsOverview(db)).dueCount).toBe(4);
});

it('keeps one row for a flashcard whose text was changed', async () => {
  await save('colour');
  await save('well-known');
  for (const card of await buildActiveSession(db)) await answer(card);
  expect(await session()).toEqual([]);
  // The flashcard keeps its id, by which its progress is found again under the new text.
  await db.runAsync("UPDATE leitner_words SET word = 'color', normalized_word = 'color' WHERE id = 'id-colour'", []);
  wait(1);
  const due = await buildActiveSession(db);
  // Stage 1 instead of 0 shows that the progress was found before any answer renamed the row.
  expect(due.map(({ word, stage }) => [word, stage])).toEqual([
    ['color', 1],
    ['well-known', 1],
  ]);
  for (const card of due) await answer(card);
  expect(await rows()).toMatchObject([
    { word_key: 'color', word: 'color', stage: 2, attempts: 2 },
    { word_key: 'well known', word: 'well-known', stage: 2, attempts: 2 },
  ]);
  // At stage 2 a single day is not enough to be due, and no row of the old text turns up either.
  wait(1);
  expect(await session()).toEqual([]);
});

it('writes nothing for a card that went with its learner', async () => {
  await save('apple');
  const [apple] = await buildActiveSession(db);
  await db.execAsync('DELETE FROM leitner_words');
  // The card is looked up before anything is written, so the refusal leaves the table empty.
  await expect(answer(apple)).rejects.toThrow('The card is gone');
  expect(await rows()).toEqual([]);
});

it('names another word that was practised lately', async () => {
  for (const word of ['one', 'two', 'three']) await save(word);
  for (const card of await buildActiveSession(db)) {
    // Only three fails, which keeps it from being named below: without one there is two, and
    // without both there is nobody. The second between answers gives each row its own time.
    await answer(card, card.word !== 'three');
    jest.setSystemTime(Date.now() + 1_000);
  }
  expect(await getActiveCompanionWords(db, ['one'])).toEqual(['two']);
  expect(await getActiveCompanionWords(db, ['one', 'two'])).toEqual([]);
});
