import type { Db } from '@/platform/databaseTypes';
import { memoryDb } from '@/platform/fakes/database';
import { storedItems } from '@/platform/fakes/keyValueStore';
import { getLeitnerWordsLocal, getPendingGrades } from './leitnerReads';
import { initLeitnerSchema } from './leitnerTable';
import { insertLeitnerWordLocal } from './leitnerWrites';
import { recordGrade, recoverGrades } from './recordGrade';

const FIRST = '2026-05-04T09:00:00.000Z';
const SECOND = '2026-05-04T09:00:05.000Z';
let db: Db;
beforeEach(async () => {
  db = memoryDb();
  await initLeitnerSchema(db);
  await insertLeitnerWordLocal(db, { id: 'a', word: 'apple', level: 'new' });
});
afterEach(() => db.closeAsync());

it('brings back the grades that an earlier run did not come to write, each once', async () => {
  const dying: Db = { ...db, runAsync: () => Promise.reject(new Error('killed')) };
  await expect(recordGrade(dying, { id: 'a', level: 'new' }, 4, FIRST)).rejects.toThrow('killed');
  await expect(recordGrade(dying, { id: 'a', level: 'learning' }, 4, SECOND)).rejects.toThrow('killed');
  const noted = new Map(storedItems);
  await recoverGrades(db);
  expect(storedItems.size).toBe(0);

  noted.forEach((value, key) => storedItems.set(key, value)); // killed again before they were crossed out
  await recoverGrades(db);
  expect(await getLeitnerWordsLocal(db)).toMatchObject([{ level: 'review', last_reviewed_at: SECOND }]);
  expect(await getPendingGrades(db, 'a')).toEqual([
    { quality: 4, reviewedAt: FIRST },
    { quality: 4, reviewedAt: SECOND },
  ]);
});
