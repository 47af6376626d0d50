/*
 * Runs the bridge through one long session against an in-memory database and a fake of the native
 * side. The fake's saves and events are what the pop-up has left behind; its config, routes and
 * sessions record what the app has told it. The steps build on each other: the words saved early
 * on are the rows counted near the end, and time moves only when settle advances the fake clock.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { analytics } from '@/core/analytics/analytics';
import { APP_CHANNEL, DIRECT_API_URL, TUNNEL_API_URL } from '@/core/buildSettings';
import { useAuthStore } from '@/core/session/authStore';
import { UserDatabaseContext } from '@/core/userDatabase';
import { initLeitnerSchema } from '@/leitner/data/leitnerTable';
import type { Db } from '@/platform/databaseTypes';
import { setAppState } from '@/platform/fakes/appState';
import { memoryDb } from '@/platform/fakes/database';
import { overOtherApps } from '@/platform/fakes/nokaAnywhere';
import { AnywhereBridge } from './AnywhereBridge';

const mockRouter = { push: jest.fn() };
jest.mock('expo-router', () => ({ useRouter: () => mockRouter }));
// Requests through this client never settle, so no answer or network error can mix with the steps
// of the test.
jest.mock('@/core/http/customInstance', () => ({ customInstance: () => new Promise(() => undefined) }));

const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
const capture = jest.spyOn(analytics, 'capture').mockImplementation();
const signIn = (token: string) =>
  act(async () => useAuthStore.getState().setSession({ session: { id: 's', token }, user: { id: 'u' } }));
const comeBack = () => act(async () => setAppState('active'));
const settle = (ms = 50) => act(() => jest.advanceTimersByTimeAsync(ms));

let db: Db;
beforeEach(async () => {
  db = memoryDb();
  await initLeitnerSchema(db);
  // Comes after the schema has been made, which therefore still runs on real timers.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask'] });
});
afterEach(() => jest.useRealTimers());

it('tells the pop-up who is signed in, and makes cards of what was saved there before', async () => {
  overOtherApps.saves = [JSON.stringify({ word: 'serendipity', type: 'word' })];
  // Four entries, of which two reach analytics: the unknown name and the null are dropped, and an
  // unreadable time costs an event its queued_at but not its place.
  overOtherApps.events = JSON.stringify([
    { name: 'anywhere_lookup', properties: { app: 'video' }, at: Date.UTC(2026, 0, 2) },
    { name: 'something_else', at: 0 },
    null,
    { name: 'anywhere_opened', at: 'some day' },
  ]);
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <QueryClientProvider client={new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } })}>
        <UserDatabaseContext value={db}>
          <AnywhereBridge />
        </UserDatabaseContext>
      </QueryClientProvider>
    </SafeAreaProvider>,
  );
  await settle();
  expect(overOtherApps.config).toEqual([DIRECT_API_URL, APP_CHANNEL]);
  expect(overOtherApps.routes).toEqual([[TUNNEL_API_URL, false]]);
  expect(capture.mock.calls).toEqual([
    ['anywhere_lookup', { app: 'video', queued_at: '2026-01-02T00:00:00.000Z' }],
    ['anywhere_opened', {}],
  ]);
  // Nobody knows yet whether somebody is signed in: the pop-up keeps the session it had.
  expect(overOtherApps.sessions).toEqual([]);
  // With the start-up check over and nobody signed in, the pop-up is told to forget its session;
  // signing in then sends the second pair.
  act(() => useAuthStore.getState().setHasBootstrapped(true));
  await signIn('secret');
  expect(overOtherApps.sessions).toEqual([
    [null, null],
    ['secret', 'u'],
  ]);
  await settle();
  expect(screen.getByText(/serendipity/)).toBeOnTheScreen();
  expect(capture).toHaveBeenLastCalledWith('anywhere_saved_after_login', { type: 'word' });

  // A newer word takes the place of the first, and stays for its own three seconds.
  await settle(2_000);
  overOtherApps.saves = [JSON.stringify({ word: 'petrichor' })];
  await comeBack();
  await settle();
  // The first toast would have ended about 950 ms after the second word came (3,000 - 2,050). At
  // 2,550 ms the second still stands, so the old timer was cancelled; 500 ms more take it past its
  // own 3,000.
  await settle(2_500);
  expect(screen.queryByText(/serendipity/)).toBeNull();
  expect(screen.getByText(/petrichor/)).toBeOnTheScreen();
  await settle(500);
  expect(screen.queryByText(/petrichor/)).toBeNull();

  // Differs from the earlier word in its capital letter alone: the toast still comes, but the
  // table stays at two rows.
  overOtherApps.saves = [JSON.stringify({ word: 'Petrichor' })]; // it has a card already
  await comeBack();
  await settle();
  fireEvent.press(screen.getByRole('button', { name: 'دیدن' }));
  expect(mockRouter.push).toHaveBeenCalledWith('/leitner-words');
  expect(screen.queryByText(/Petrichor/)).toBeNull();
  expect(await db.getAllAsync('SELECT word FROM leitner_words', [])).toHaveLength(2);

  act(() => useAuthStore.getState().clearSession());
  expect(overOtherApps.sessions.at(-1)).toEqual([null, null]);
});
