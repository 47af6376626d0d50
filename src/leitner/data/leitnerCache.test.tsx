/*
 * Tests the Leitner caches with an in-memory database and a real query client. One test moves a
 * faked date and checks that the due count follows when the app becomes active or the screen gains
 * focus. The other grades a card in the database and checks how the two cached lists are
 * refreshed. Each test builds its own database and client.
 */
import { QueryClient, QueryClientProvider, useQuery } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { useAuthStore } from '@/core/session/authStore';
import { UserDatabaseContext } from '@/core/userDatabase';
import { setAppState } from '@/platform/fakes/appState';
import { memoryDb } from '@/platform/fakes/database';
import {
  captureLeitnerCaches,
  dueLeitnerWordsQuery,
  invalidateLeitnerCaches,
  leitnerWordsQuery,
  syncLeitnerCachesFromDb,
  useLocalLeitnerDueCount,
} from './leitnerCache';
import { initLeitnerSchema } from './leitnerTable';
import { applyLeitnerReviewLocal, insertLeitnerWordLocal } from './leitnerWrites';

/**
 * Keeps the latest focus callback, so that a test can bring the screen to the front by hand. Jest
 * hoists jest.mock and lets its factory use a variable of the file only when the name starts with
 * mock.
 */
const mockFocus: { enter?: () => () => void } = {};
jest.mock('expo-router', () => ({
  useFocusEffect: (enter: () => () => void) => {
    mockFocus.enter = enter;
    // Mounting counts as the first focus, and the callback runs again whenever it changes.
    require('react').useEffect(enter, [enter]);
  },
}));

// Also runs after a failure, so the faked date cannot leak into the next test.
afterEach(() => jest.useRealTimers());

it('counts what is due when the screen comes to the front, not what was due when it was made', async () => {
  // The timers listed stay real so that waitFor and asynchronous work can go on, while the date
  // moves only when set below.
  jest.useFakeTimers({ now: new Date('2027-01-01T20:00Z'), doNotFake: ['setImmediate', 'setTimeout', 'setInterval'] });
  useAuthStore.getState().completeBootstrap();
  const db = memoryDb();
  await db.execAsync('CREATE TABLE video_subtitle_cache (id)');
  await initLeitnerSchema(db);
  for (const [id, day] of Object.entries({ apple: '02', bread: '02', cheese: '03' })) {
    await insertLeitnerWordLocal(db, {
      id,
      word: id,
      level: 'review',
      next_review_date: `2027-01-${day}T08:00:00.000Z`,
    });
  }
  const client = new QueryClient();
  const { result, unmount } = renderHook(() => useLocalLeitnerDueCount(7), {
    wrapper: ({ children }) => (
      <UserDatabaseContext value={db}>
        <QueryClientProvider client={client}>{children}</QueryClientProvider>
      </UserDatabaseContext>
    ),
  });
  // At 20:00 on the 1st the earliest card is still twelve hours away. A day later apple and bread
  // are due, and on the 3rd cheese makes three.
  await waitFor(() => expect(result.current).toBe(0));

  jest.setSystemTime(new Date('2027-01-02T20:00Z'));
  act(() => setAppState('active'));
  await waitFor(() => expect(result.current).toBe(2));

  jest.setSystemTime(new Date('2027-01-03T20:00Z'));
  act(() => void mockFocus.enter?.());
  await waitFor(() => expect(result.current).toBe(3));
  unmount();
  client.clear();
});

it('reads both lists in one go after a grade, and draws no row anew but that of its card', async () => {
  const db = memoryDb();
  await db.execAsync('CREATE TABLE video_subtitle_cache (id)');
  await initLeitnerSchema(db);
  for (const id of ['apple', 'bread', 'cheese']) await insertLeitnerWordLocal(db, { id, word: id, level: 'new' });
  const client = new QueryClient();
  const { unmount } = renderHook(() => [useQuery(leitnerWordsQuery(db)), useQuery(dueLeitnerWordsQuery(db))], {
    wrapper: ({ children }) => <QueryClientProvider client={client}>{children}</QueryClientProvider>,
  });
  await waitFor(() => expect(captureLeitnerCaches(client).due).toHaveLength(3));
  const before = captureLeitnerCaches(client);

  // Writes to the database alone, so the caches still hold the old rows until they are
  // invalidated.
  await applyLeitnerReviewLocal(db, { id: 'apple', level: 'new' }, 4, new Date().toISOString());
  // Set up after the first load and the grade, so it counts only the reads of the refresh.
  const read = jest.spyOn(db, 'getAllAsync');
  await act(() => invalidateLeitnerCaches(client));
  expect(read).toHaveBeenCalledTimes(1);
  const { all, due } = captureLeitnerCaches(client);
  expect(all?.map(({ id }) => id)).toEqual(['bread', 'cheese', 'apple']);
  expect(due?.map(({ id }) => id)).toEqual(['bread', 'cheese']);
  // Here includes compares by identity: bread and cheese must be the very same objects as before,
  // and only apple a new one.
  expect(all?.map((row) => before.all?.includes(row))).toEqual([true, true, false]);
  await act(() => syncLeitnerCachesFromDb(db, client));
  // With nothing changed in the database, even the array itself must stay the same.
  expect(captureLeitnerCaches(client).all).toBe(all);
  unmount();
  client.clear();
});
