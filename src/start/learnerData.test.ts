import { QueryClient } from '@tanstack/react-query';
import { logger } from '@/core/logger';
import {
  applySmartGrammarReview,
  getSmartGrammarByConcept,
  markSmartGrammarSynced,
  upsertSmartGrammarConcept,
} from '@/grammar/data/smartGrammarTable';
import { computeNextSrsState } from '@/grammar/model/schedule';
import { getLeitnerWordsLocal, getPendingGrades } from '@/leitner/data/leitnerReads';
import { insertLeitnerWordLocal } from '@/leitner/data/leitnerWrites';
import { recordGrade } from '@/leitner/data/recordGrade';
import { readSceneLine } from '@/leitner/data/sceneLines';
import { syncDailyScenePref } from '@/notifications/data/notificationPrefs';
import { SMART_DAILY_NOTIFICATION_ID } from '@/notifications/data/reminders';
import { enqueueGrammarComplete } from '@/path/data/grammarCompletionQueue';
import type { Db } from '@/platform/databaseTypes';
import { captures } from '@/platform/fakes/captures';
import { memoryDb } from '@/platform/fakes/database';
import { notificationCentre } from '@/platform/fakes/localNotifications';
import { initializeAppDatabase, learnerDataHandles } from './learnerData';

jest.mock('@/core/http/customInstance');
const request: jest.Mock<Promise<unknown>, [{ method: string; url: string; data?: unknown }]> = jest.requireMock(
  '@/core/http/customInstance',
).customInstance;

let db: Db;
let learnerData: ReturnType<typeof learnerDataHandles>;
beforeEach(async () => {
  db = memoryDb();
  await initializeAppDatabase(db);
  learnerData = learnerDataHandles(db, new QueryClient());
});
afterEach(() => db.closeAsync());

it('keeps the grammar schedule and the word "no reminders" when a session ends by itself', async () => {
  jest.useFakeTimers();
  jest.spyOn(logger, 'warn').mockImplementation();
  await upsertSmartGrammarConcept(db, 'past');
  const next = computeNextSrsState({ intervalDays: 1, isCorrect: true });
  const reviewed = await applySmartGrammarReview(db, 'past', { ...next, last_result: 'correct' });
  await markSmartGrammarSynced(db, 'past', reviewed?.updated_at ?? '');
  request.mockRejectedValue(new Error('offline'));
  const choice = syncDailyScenePref(false);
  await jest.advanceTimersByTimeAsync(100);

  await learnerData.clearLearnerData({ keepUnsent: true });
  expect(await getSmartGrammarByConcept(db, 'past')).toBeNull();
  // Nobody is signed in now: it is not tried again before the learner is back.
  await jest.advanceTimersByTimeAsync(10_000);
  await choice;
  expect(request).toHaveBeenCalledTimes(1);
  jest.useRealTimers();

  request.mockReset().mockResolvedValue({});
  await learnerData.bringBackUnsentData();
  await learnerData.flushPendingSync();
  expect(await getSmartGrammarByConcept(db, 'past')).toEqual({ ...reviewed, pending_sync: 0 });
  expect(request.mock.calls.map(([{ method, url, data }]) => [method, url, data])).toEqual([
    ['PATCH', '/api/v1/me/notification-prefs', { daily_scene: false }],
  ]);
});

it('sends lessons finished offline before a sign-out, which ends the reminders', async () => {
  request.mockReset().mockResolvedValue({ data: { xpAwarded: 5 } });
  expect(await learnerData.hasUnsentData()).toBe(false);
  await enqueueGrammarComplete({ challengeId: 'c', dayIndex: 1, itemId: 'lesson', answers: [] });
  expect(await learnerData.hasUnsentData()).toBe(true);
  await learnerData.flushPendingSync();
  expect(request.mock.calls.map(([{ url }]) => url)).toEqual(['/api/v1/challenges/c/days/1/items/lesson/complete']);
  expect(await learnerData.hasUnsentData()).toBe(false);

  notificationCentre.scheduled.set(SMART_DAILY_NOTIFICATION_ID, {} as never);
  await learnerData.clearLearnerData({ keepUnsent: false });
  expect(notificationCentre.scheduled.size).toBe(0);
});

it('shows nobody else the words that could not be sent before a sign-out', async () => {
  const words = async () => (await getLeitnerWordsLocal(db)).map(({ word }) => word);
  const save = (word: string) => insertLeitnerWordLocal(db, { id: word, word, level: 'new' });
  await save('home');
  expect(await learnerData.hasUnsentData()).toBe(true);
  await learnerData.clearLearnerData({ keepUnsent: true });
  expect(await words()).toEqual([]);
  await save('street'); // somebody without an account

  await learnerData.bringBackUnsentData();
  expect(await words()).toEqual(['home', 'street']);

  await learnerData.clearLearnerData({ keepUnsent: true });
  await save('garden');
  await learnerData.clearLearnerData({ keepUnsent: false }); // another learner signs in
  await learnerData.bringBackUnsentData();
  expect(await words()).toEqual(['garden']);
});

it('keeps a card whose latest grade could not be written when a session ends by itself', async () => {
  jest.spyOn(logger, 'warn').mockImplementation();
  await insertLeitnerWordLocal(db, { id: 'a', word: 'apple', level: 'new', word_id: '1', is_synced: 1 });
  const { runAsync } = db;
  db.runAsync = () => Promise.reject(new Error('database or disk is full'));
  const graded = recordGrade(db, { id: 'a', level: 'new' }, 4, '2026-05-04T09:00:00.000Z');
  await expect(graded).rejects.toThrow('full');
  expect(await learnerData.clearLearnerData({ keepUnsent: true })).toBe(false);

  db.runAsync = runAsync;
  expect(await learnerData.clearLearnerData({ keepUnsent: true })).toBe(true);
  await learnerData.bringBackUnsentData();
  expect(await getPendingGrades(db, 'a')).toHaveLength(1);
});

it('empties every table at a sign-out, but for the lines of saved scenes, and keeps no recording', async () => {
  captures.files.push('recording.m4a');
  await readSceneLine(db, 'any'); // makes its table
  const tables = await db.getAllAsync<{ name: string }>(
    "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'sqlite_%' AND name <> 'put_aside'",
    [],
  );
  for (const { name } of tables) {
    const columns = await db.getAllAsync<{ type: string }>(`PRAGMA table_info(${name})`, []);
    const row = columns.map(({ type }) => (type === 'TEXT' ? "'x'" : '1'));
    await db.execAsync(`INSERT INTO ${name} VALUES (${row.join()})`);
  }
  await learnerData.clearLearnerData({ keepUnsent: false });
  const filled: string[] = [];
  for (const { name } of tables) {
    if (await db.getFirstAsync(`SELECT 1 FROM ${name}`, [])) filled.push(name);
  }
  expect(filled).toEqual(['leitner_scene_lines']);
  expect(captures.files).toEqual([]);
});
