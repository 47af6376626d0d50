/*
 * Runs the flashcard table's schema setup, writes and reads against an in-memory database, with no
 * backend involved. Each test gets a new database. The first group lays out old or inconsistent
 * rows before the setup runs, while the second starts from a finished schema. Cards go in through
 * the real write functions, and raw SQL is used only for states those functions would not produce.
 * Results are checked through the read functions or by selecting columns directly.
 */
import { memoryDb } from '@/platform/fakes/database';
import type { Db } from '@/platform/databaseTypes';
import type { LeitnerWordRow } from '../model/leitnerWord';
import {
  getDueLeitnerWordsLocal,
  getLastLeitnerReviewAt,
  getLeitnerDueSchedule,
  getLeitnerWordsByIds,
  getLeitnerWordsByLevelLocal,
  getLeitnerWordsByVideoIds,
  getLeitnerWordsLocal,
  getPendingGrades,
  getPendingReviewSyncRows,
  getWeeklyLeitnerWordsLocal,
} from './leitnerReads';
import { initLeitnerSchema } from './leitnerTable';
import {
  applyLeitnerReviewLocal,
  insertLeitnerWordLocal,
  markLeitnerReviewSynced,
  updateLeitnerWordLocal,
  updateLeitnerWordPosLocal,
} from './leitnerWrites';

let db: Db;
beforeEach(async () => {
  db = memoryDb();
  await db.execAsync('CREATE TABLE video_subtitle_cache (id)');
});
afterEach(() => db.closeAsync());

const add = (id: string, word = id, rest: Partial<LeitnerWordRow> = {}) =>
  insertLeitnerWordLocal(db, { id, word, level: 'new', ...rest });
/**
 * Reads the columns raw, in order of insertion, so that no conversion by the read functions can
 * hide what is stored.
 */
const stored = (columns: string) => db.getAllAsync(`SELECT ${columns} FROM leitner_words ORDER BY rowid`, []);
const ids = (rows: { id: string }[]) => rows.map((row) => row.id);

describe('a table of an older version', () => {
  it('keeps its cards, one for each word, with their levels', async () => {
    // The first two words both get the key 'ice cream', and the lower rowid stays: 'first'
    // survives with its '3.0' turned into 'learning', and the 'mastered' of 'second' goes with its
    // row. An unknown or NULL level becomes 'new'.
    await db.execAsync(`
      CREATE TABLE leitner_words (id TEXT PRIMARY KEY NOT NULL, word TEXT, normalized_word TEXT, level TEXT);
      INSERT INTO leitner_words VALUES
        ('first', 'Ice cream!', 'ICE', '3.0'), ('second', 'ice  cream', '', 'mastered'), ('third', 'run', 'run', '5'),
        ('fourth', 'sun', 'sun', 'none of them'), ('fifth', 'moon', 'moon', NULL);
    `);
    await initLeitnerSchema(db);
    expect(await stored('id, normalized_word, level, translation, word_type, is_synced')).toEqual([
      {
        id: 'first',
        normalized_word: 'ice cream',
        level: 'learning',
        translation: '',
        word_type: 'word',
        is_synced: 0,
      },
      { id: 'third', normalized_word: 'run', level: 'mastered', translation: '', word_type: 'word', is_synced: 0 },
      { id: 'fourth', normalized_word: 'sun', level: 'new', translation: '', word_type: 'word', is_synced: 0 },
      { id: 'fifth', normalized_word: 'moon', level: 'new', translation: '', word_type: 'word', is_synced: 0 },
    ]);
  });

  it('opens again when two keys become the same', async () => {
    await initLeitnerSchema(db);
    await add('a', 'well known');
    await add('b', 'famous');
    // Leaves normalized_word at 'famous', so the unique index accepts it. The next setup works out
    // 'well known' for both cards, which is why it must drop the index before it repairs keys.
    await db.runAsync("UPDATE leitner_words SET word = 'Well known?' WHERE id = 'b'", []);
    await initLeitnerSchema(db);
    expect(await stored('id')).toEqual([{ id: 'a' }]);
    // An ignored insert shows that the unique index is in place again after the repair.
    expect(await add('c', 'WELL KNOWN')).toEqual({ inserted: false, existingId: 'a' });
  });
});

describe('cards', () => {
  // Runs after the outer hook, which has opened the database by then.
  beforeEach(() => initLeitnerSchema(db));

  it('are one for each word, and none for a blank one', async () => {
    expect(await add('a', ' Hello ', { translation: ' سلام ' })).toEqual({ inserted: true, existingId: null });
    expect(await add('b', 'HELLO!')).toEqual({ inserted: false, existingId: 'a' });
    expect(await add('c', ' ')).toEqual({ inserted: false, existingId: null });
    expect(await stored('id, word, normalized_word, translation')).toEqual([
      { id: 'a', word: 'Hello', normalized_word: 'hello', translation: 'سلام' },
    ]);
  });

  it('are read by date and word, by box, by video, and by their ids', async () => {
    await add('late', 'a', { next_review_date: '2026-05-09T00:00:00.000Z', video_id: 'film' });
    await add('due', 'b', { next_review_date: '2026-05-01T00:00:00.000Z', level: 'review' });
    await add('undated', 'c', { video_id: 'film' });
    await add('Undated', 'D');
    // Written after the setup, so no migration has touched it: the read by box has to accept the
    // old '4.0' and report it as 'review'.
    await db.runAsync("UPDATE leitner_words SET level = '4.0' WHERE id = 'late'", []);
    const now = '2026-05-01T00:00:00.000Z';
    // Cards without a date come first. Between those two, the capital 'D' sorts before 'c'.
    expect(ids(await getLeitnerWordsLocal(db))).toEqual(['Undated', 'undated', 'due', 'late']);
    // A date equal to now is already due, and so is a missing one.
    expect(ids(await getDueLeitnerWordsLocal(db, now))).toEqual(['Undated', 'undated', 'due']);
    // Both ends of the range count, but undated cards are left out.
    expect(ids(await getWeeklyLeitnerWordsLocal(db, now, '2026-05-09T00:00:00.000Z'))).toEqual(['due', 'late']);
    expect(ids(await getLeitnerWordsByVideoIds(db, ['film']))).toEqual(['undated', 'late']);
    expect((await getLeitnerWordsByLevelLocal(db, 'review')).map(({ id, level }) => [id, level])).toEqual([
      ['due', 'review'],
      ['late', 'review'],
    ]);
    // The order asked for is kept, a repeated id is answered twice, and an unknown one is dropped.
    expect(ids(await getLeitnerWordsByIds(db, ['late', 'nobody', 'due', 'late']))).toEqual(['late', 'due', 'late']);
    expect(await getLeitnerDueSchedule(db, now, '2027', 5)).toEqual({
      dueNow: 3,
      upcoming: ['2026-05-09T00:00:00.000Z'],
    });
  });

  it('change only what is given', async () => {
    await add('a', 'run');
    // A blank word ends the update before anything is written, the translation included.
    await updateLeitnerWordLocal(db, 'a', { word: ' ', translation: 'x' });
    await updateLeitnerWordLocal(db, 'a', { translation: ' دویدن ' });
    await updateLeitnerWordPosLocal(db, 'a', ' verb ');
    // Matches no row, because pos is no longer NULL.
    await updateLeitnerWordPosLocal(db, 'a', 'noun');
    expect(await stored('word, translation, pos')).toEqual([{ word: 'run', translation: 'دویدن', pos: 'verb' }]);
  });

  it('keep every grade until the backend has it', async () => {
    await add('a', 'run');
    const grade = (minute: number, quality: number, level: LeitnerWordRow['level']) =>
      applyLeitnerReviewLocal(db, { id: 'a', level }, quality, `2026-05-01T10:0${minute}:00.000Z`);
    const waiting = async () => (await getPendingGrades(db, 'a')).map(({ quality }) => quality);
    await grade(0, 0, 'mastered');
    // The grade 0 still waits, so it is copied to the earlier grades before 4 replaces it in the
    // card's row.
    await grade(1, 4, 'new');
    expect(await waiting()).toEqual([0, 4]);
    // Removes only the earlier grade: the row's last_reviewed_at is 10:01 by now, so its flag
    // stays set.
    await markLeitnerReviewSynced(db, 'a', '2026-05-01T10:00:00.000Z');
    await grade(2, 5, 'learning'); // while the one before is on its way
    await markLeitnerReviewSynced(db, 'a', '2026-05-01T10:01:00.000Z');
    expect(await waiting()).toEqual([5]);
    // The step starts from the level passed in, not the stored one: 'learning' with a 5 gives
    // 'review', five days on.
    expect(await getPendingReviewSyncRows(db)).toMatchObject([
      { level: 'review', next_review_date: '2026-05-06T10:02:00.000Z', last_review_quality: 5 },
    ]);
    await markLeitnerReviewSynced(db, 'a', '2026-05-01T10:02:00.000Z');
    expect([await waiting(), await getPendingReviewSyncRows(db)]).toEqual([[], []]);
    // Uploading clears the flag but leaves the time of the last review.
    expect(await getLastLeitnerReviewAt(db)).toBe('2026-05-01T10:02:00.000Z');
  });
});
