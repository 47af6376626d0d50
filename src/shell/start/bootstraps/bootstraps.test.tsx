/*
 * Mounts the bootstraps with a real query client and a fake database, and replaces single engines
 * with mocks to see what reaches them. The auth store, the engines and the query client are shared
 * by all tests, so the session and the engines are set back before each one.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, render } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { useAuthStore } from '@/core/authStore';
import { getLogoutLocalDeps } from '@/core/session/logoutSteps';
import { UserDatabaseContext } from '@/core/userDatabase';
import { appStateListenerCount, setAppState } from '@/platform/fakes/appState';
import { openDb } from '@/platform/fakes/database';
import type { Db } from '@/platform/databaseTypes';
import { AuthQueryRefresh } from './AuthQueryRefresh';
import { SyncBootstrap } from './SyncBootstrap';
import { engines } from './engines';

/**
 * A copy, because the tests write to the shared `engines` object itself.
 */
const noEngines = { ...engines };
const queryClient = new QueryClient();
let db: Db;

const mount = (bootstrap: ReactNode) =>
  render(
    <QueryClientProvider client={queryClient}>
      <UserDatabaseContext value={db}>{bootstrap}</UserDatabaseContext>
    </QueryClientProvider>,
  );
const signIn = (id: string, token: string | null = `token of ${id}`) =>
  act(() => useAuthStore.getState().setSession({ session: { id: 's', token }, user: { id } }));
const signOut = () => act(() => useAuthStore.getState().clearSession());

beforeAll(async () => {
  db = await openDb('bootstraps.db');
});
beforeEach(() => {
  signOut();
  Object.assign(engines, noEngines);
});

it('fetches everything again for another learner, and only then', () => {
  const refresh = jest.spyOn(queryClient, 'invalidateQueries');
  signIn('sara');
  mount(<AuthQueryRefresh />);
  // A new token for the same learner and a sign-out must both leave the queries alone.
  signIn('sara', 'another token');
  signOut();
  expect(refresh).not.toHaveBeenCalled();
  signIn('omid');
  signIn('parvin');
  // Two calls without arguments, for omid and parvin: no filter, so all queries are invalidated.
  expect(refresh.mock.calls).toEqual([[], []]);
});

it('synchronises all cards at each new sign-in and token, and at once after the bubble has changed some', () => {
  const fullSync = jest.fn();
  // Only the first question is answered with a change. Had the signed-out return asked, the later
  // one would find nothing.
  const boxChanges = [true, false];
  engines.scheduleLeitnerFullSync = fullSync;
  engines.takeAnywhereBoxChanged = () => boxChanges.shift() ?? false;
  mount(<SyncBootstrap />);
  act(() => setAppState('active')); // nobody is signed in: the change is not taken yet
  // Signed in but without a token, which is not enough for a full sync.
  signIn('sara', null);
  expect(fullSync).not.toHaveBeenCalled();

  signIn('sara');
  signIn('sara', 'another token');
  expect(fullSync.mock.calls).toEqual([
    [db, queryClient],
    [db, queryClient],
  ]);
  fullSync.mockClear();
  for (const state of ['background', 'active', 'background', 'active'] as const) act(() => setAppState(state));
  // Two of the four states are 'active', but only the first finds a change, hence a single call,
  // with 0 as its third argument.
  expect(fullSync.mock.calls).toEqual([[db, queryClient, 0]]);
});

it('gives sign-out the uploads that are pending, and takes everything back when the app is unmounted', async () => {
  const listenersBefore = appStateListenerCount();
  const stop = jest.fn();
  engines.createSyncListeners = ({ isAuthenticated }) => {
    expect(isAuthenticated()).toBe(false);
    return stop;
  };
  const { unmount } = mount(<SyncBootstrap />);
  // No upload engine is set yet, and flushing must still resolve.
  await expect(getLogoutLocalDeps()?.flushPendingSync()).resolves.toBeUndefined();

  const ended: string[] = [];
  engines.flushPendingLeitnerSync = async () => {
    // Makes the cards finish last, after grammar has already failed.
    await new Promise(setImmediate);
    ended.push('cards');
    throw new Error('cards');
  };
  engines.flushPendingSmartGrammarProgress = () => Promise.reject(new Error('grammar'));
  engines.flushPlaybackEvents = async () => ended.push('events');
  // The error passed on is that of the cards although grammar failed earlier, and the slow upload
  // has ended by then: flushing waits for all three before it rejects.
  await expect(getLogoutLocalDeps()?.flushPendingSync()).rejects.toThrow('cards');
  expect(ended).toEqual(['events', 'cards']);

  unmount();
  expect(getLogoutLocalDeps()).toBeNull();
  expect(stop).toHaveBeenCalledTimes(1);
  // Compared with the count from before mounting, so listeners from elsewhere do not matter.
  expect(appStateListenerCount()).toBe(listenersBefore);
});
