/*
 * Follows what the device knows about a first fetch across app starts, sign-outs and data left by
 * an older version. Each test has a new database in memory, and startApp reads the record from it
 * as a real start would. The fetch itself is played by the test, which can hold its answer back
 * until the session has changed.
 */
import type { Db } from '@/platform/databaseTypes';
import { memoryDb } from '@/platform/fakes/database';
import { useAuthStore } from '../session/authStore';
import { forgetFetchedOnce, initFetchedOnce } from './fetchedOnce';
import { createFirstFetch } from './firstFetch';

const things = createFirstFetch('things');
const signIn = (token: string) =>
  useAuthStore.getState().setSession({ session: { id: 's', token }, user: { id: 'sara' } });
const startApp = () => initFetchedOnce(db, { things: 'things WHERE is_confirmed = 1' });
const settled = () => new Promise((resolve) => setTimeout(resolve, 20));
let db: Db;

beforeEach(async () => {
  db = memoryDb();
  await db.execAsync('CREATE TABLE things (is_confirmed INTEGER)');
  useAuthStore.getState().completeBootstrap();
  signIn('first');
});

it('is known from then on, over starts, until the data goes', async () => {
  await startApp();
  // The record was created empty by the first start, so the confirmed row can't pass for a
  // finished fetch at the second.
  await db.execAsync('INSERT INTO things VALUES (0), (1)'); // some are here, the others are to come
  await startApp();
  expect(things.arrival()).toBe('arriving');
  things.start(db, async () => undefined, 0);
  await things.wait();
  await settled();
  // With execAsync doing nothing, only the names in memory go; the table keeps its row for the
  // next start to read.
  await forgetFetchedOnce({ ...db, execAsync: async () => undefined }); // the app ends
  expect(things.arrival()).toBe('arriving');
  await startApp();
  expect(things.arrival()).toBe('done');

  await forgetFetchedOnce(db);
  await startApp();
  expect(things.arrival()).toBe('arriving');
  useAuthStore.getState().clearSession();
  expect(things.arrival()).toBe('done'); // for who has no account, nothing is to come
});

it('is not known of data that went with a sign-out meanwhile', async () => {
  await startApp();
  const answers: (() => void)[] = [];
  things.start(db, () => new Promise((resolve) => answers.push(resolve)), 0);
  await settled();
  useAuthStore.getState().clearSession();
  await forgetFetchedOnce(db);
  signIn('second');
  // It was fetched under the first token, so it is not remembered. The learner who signed in
  // meanwhile gets a fetch of their own at once, hence two answers, and nothing counts as failed.
  answers[0]?.();
  await settled();
  expect([things.arrival(), answers.length]).toEqual(['arriving', 2]);
  answers[1]?.();
  await settled();
  expect(things.arrival()).toBe('done');
});

it.each([
  ['has fetched where the backend has confirmed some', 1, 'done'],
  ['says nothing where all was made on the device', 0, 'arriving'],
])('an older version, which kept no record, %s', async (_case, isConfirmed, expected) => {
  // The record is first created at this start, so it is filled from the rows: one confirmed row is
  // enough, an unconfirmed one proves nothing.
  await db.execAsync(`INSERT INTO things VALUES (${isConfirmed})`);
  await startApp();
  expect(things.arrival()).toBe(expected);
});
