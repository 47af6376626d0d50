/*
 * Plays out an app that is killed between noting a grade and writing it to the database. Each
 * start loads the module afresh, so its list of noted grades begins as null, while the fake
 * key-value store and the in-memory database live on as the device would. A test lets writes fail
 * under one start, then recovers under the next and reads back which grades arrived, and in what
 * order.
 */
import type { Db } from '@/platform/databaseTypes';
import { memoryDb } from '@/platform/fakes/database';
import * as device from '@/platform/fakes/keyValueStore';
import type { LeitnerBucket } from '../model/leitnerWord';
import { getLeitnerWordsLocal, getPendingGrades } from './leitnerReads';
import { initLeitnerSchema } from './leitnerTable';
import { insertLeitnerWordLocal } from './leitnerWrites';

const FIRST = '2026-05-04T09:00:00.000Z';
const SECOND = '2026-05-04T09:00:05.000Z';
/**
 * Ten days ahead of the other two, though it is given first: sorting by time would put it last, so
 * the expected list tells order of giving from order of clock.
 */
const UNDER_A_FAST_CLOCK = '2026-05-14T09:00:00.000Z';

let db: Db;
beforeEach(async () => {
  db = memoryDb();
  await initLeitnerSchema(db);
  await insertLeitnerWordLocal(db, { id: 'a', word: 'apple', level: 'new' });
});
afterEach(() => db.closeAsync());

/** The module as each start of the app finds it: only the device remembers. */
function startApp() {
  // The assertion holds because isolateModules runs its callback before it returns.
  let app!: typeof import('./recordGrade');
  jest.isolateModules(() => {
    // doMock is not hoisted as jest.mock is, so it may use the imported `device`. Every start gets
    // that same store, and a note outlives the module that made it.
    jest.doMock('@/platform/keyValueStore', () => device);
    jest.doMock('@/core/logger', () => ({ logger: { warn: () => undefined } }));
    app = require('./recordGrade');
  });
  return app;
}

const card = (level: LeitnerBucket) => ({ id: 'a', level });
/**
 * Only runAsync fails; reads still reach the real database.
 */
const killed = (): Db => ({ ...db, runAsync: () => Promise.reject(new Error('killed')) });
const grades = async () => (await getPendingGrades(db, 'a')).map(({ reviewedAt }) => reviewedAt);

it('brings back the grades that an earlier run did not come to write, each once', async () => {
  const { recordGrade } = startApp();
  await recordGrade(db, card('new'), 2, UNDER_A_FAST_CLOCK);
  await expect(recordGrade(killed(), card('learning'), 4, FIRST)).rejects.toThrow('killed');
  await expect(recordGrade(killed(), card('review'), 4, SECOND)).rejects.toThrow('killed');
  const noted = [...device.storedItems];

  await startApp().recoverGrades({ ...db, runAsync: dyingAfter(6) }); // before they were crossed out
  // Puts the notes back as they were before the recovery, so the next start meets grades that may
  // already be written. It has to leave those out by what leitner_written_grades holds, or they
  // would be listed twice.
  noted.forEach(([key, value]) => device.storedItems.set(key, value));
  await startApp().recoverGrades(db);
  expect(device.storedItems.size).toBe(0);
  expect(await grades()).toEqual([UNDER_A_FAST_CLOCK, FIRST, SECOND]);
  expect(await getLeitnerWordsLocal(db)).toMatchObject([{ level: 'mastered', last_reviewed_at: SECOND }]);
});

function dyingAfter(writes: number): Db['runAsync'] {
  // With 6, calls one to six reach the database and the seventh is rejected, as is each one after
  // it.
  let left = writes;
  return (sql, params) => (left-- > 0 ? db.runAsync(sql, params) : Promise.reject(new Error('killed')));
}

it('keeps the grades that could not be brought back when others follow', async () => {
  await expect(startApp().recordGrade(killed(), card('new'), 4, FIRST)).rejects.toThrow('killed');
  const { recordGrade, recoverGrades } = startApp();
  // Recovery fails here but leaves FIRST in the module's list. The next grade is appended to that
  // list, so the stored note becomes FIRST, SECOND instead of SECOND alone.
  await recoverGrades(killed());
  await expect(recordGrade(killed(), card('learning'), 4, SECOND)).rejects.toThrow('killed');
  await startApp().recoverGrades(db);
  expect(await grades()).toEqual([FIRST, SECOND]);
});

it('takes a broken note for none: it would keep everybody else off the phone', async () => {
  device.storedItems.set('noka.leitner.newGrades', '[{"id":');
  expect(await startApp().recoverGrades(db)).toBe(true);
  expect(device.storedItems.size).toBe(0);
});

it('fails for a card that is gone, and holds up no other', async () => {
  const { recordGrade, hasUnwrittenGrades } = startApp();
  // Neither call waits for the other, so one pass may write both grades. The rejection must still
  // reach the caller whose card is gone, and that grade is crossed out too, which is why nothing
  // stays unwritten.
  const given = [recordGrade(db, { id: 'gone', level: 'new' }, 4, FIRST), recordGrade(db, card('new'), 4, SECOND)];
  expect((await Promise.allSettled(given)).map(({ status }) => status)).toEqual(['rejected', 'fulfilled']);
  expect([await grades(), hasUnwrittenGrades()]).toEqual([[SECOND], false]);
});
