/*
 * Checks the background components that draw nothing, the steps that run around a sign-out, and
 * the provider that hands out the learner's database. The tests share one fake database, one query
 * client and the global auth store, so signing out and resetting the mocks before each test is
 * what keeps them apart. A test mounts a component, changes the session or the app state, and
 * reads the outcome from the mocked sync functions, the query cache or the stored owner of the
 * data.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, render, waitFor } from '@testing-library/react-native';
import { useEffect, type ReactNode } from 'react';
import { activeWordsQueryKey } from '@/active-words/data/overview';
import { takeAnywhereBoxChanged } from '@/bubble/data/anywhere';
import { useAuthStore } from '@/core/session/authStore';
import { logoutInProgress, sessionEnded } from '@/core/session/logout';
import { getLogoutLocalDeps, setLogoutLocalDeps } from '@/core/session/logoutDeps';
import { UserDatabaseContext } from '@/core/userDatabase';
import { flushPendingSmartGrammarProgress } from '@/grammar/data/smartGrammarSync';
import { createSyncListeners, flushPendingLeitnerSync, scheduleLeitnerFullSync } from '@/leitner/data/leitnerSync';
import type { Db } from '@/platform/databaseTypes';
import { appStateListenerCount, setAppState } from '@/platform/fakes/appState';
import { openDb } from '@/platform/fakes/database';
import { flushPlaybackEvents } from '@/player/data/playbackEventQueue';
import { AuthQueryRefresh, SyncBootstrap } from './Bootstraps';
import { UserDatabaseProvider } from './UserDatabaseProvider';
import { initializeAppDatabase, moveIn, ownerOfData } from './learnerData';
import { sessionSteps } from './sessionSteps';

jest.mock('@/bubble/data/anywhere');
jest.mock('@/core/sync/firstFetch');
jest.mock('@/grammar/data/smartGrammarSync');
jest.mock('@/leitner/data/leitnerSync');
jest.mock('@/player/data/playbackEventQueue');

const fullSync = jest.mocked(scheduleLeitnerFullSync);
const queryClient = new QueryClient();
let db: Db;

const mount = (bootstrap: ReactNode) =>
  render(
    <QueryClientProvider client={queryClient}>
      <UserDatabaseContext value={db}>{bootstrap}</UserDatabaseContext>
    </QueryClientProvider>,
  );
/**
 * An explicit null stays null, because a default value replaces undefined alone. That is how a
 * test gets a learner without a token.
 */
const signIn = (id: string, token: string | null = `token of ${id}`) =>
  act(() => useAuthStore.getState().setSession({ session: { id: 's', token }, user: { id } }));
const signOut = () => act(() => useAuthStore.getState().clearSession());

beforeAll(async () => {
  // Opened once for all tests here, so what one of them writes is still there for the next.
  db = await openDb('bootstraps.db');
});
beforeEach(() => {
  signOut();
  // Drops return values and implementations along with the recorded calls, so the listener factory
  // is given its stop function again afterwards.
  jest.resetAllMocks();
  jest.mocked(createSyncListeners).mockReturnValue(() => undefined);
});

it('fetches everything again for another learner, and only then', () => {
  const refresh = jest.spyOn(queryClient, 'invalidateQueries');
  signIn('sara');
  mount(<AuthQueryRefresh />);
  signIn('sara', 'another token');
  signOut();
  expect(refresh).not.toHaveBeenCalled();
  signIn('omid');
  signIn('parvin');
  // One call without arguments for omid and one for parvin. The new token left sara's id as it
  // was, and the sign-out changed the id to null, which is noted but fetches nothing.
  expect(refresh.mock.calls).toEqual([[], []]);
});

it('does not go on telling a learner what a guest could practise, while their own cards are on their way', () => {
  const key = [...activeWordsQueryKey, 'overview'];
  // The key lies under the prefix that the component resets. This query has no initial data, so a
  // reset leaves it undefined, whereas an invalidation would have kept the old count.
  queryClient.setQueryData(key, { masteredCount: 0 });
  mount(<AuthQueryRefresh />);
  signIn('parvin');
  expect(queryClient.getQueryData(key)).toBeUndefined();
});

it('synchronises all cards at each new sign-in and token, and at once after the bubble has changed some', () => {
  // The first take reports a change and later ones report none, so a take that came too early
  // would use up the true.
  jest.mocked(takeAnywhereBoxChanged).mockReturnValueOnce(true).mockReturnValue(false);
  mount(<SyncBootstrap />);
  act(() => setAppState('active')); // nobody is signed in: the change is not taken yet
  signIn('sara', null);
  expect(fullSync).not.toHaveBeenCalled();

  signIn('sara');
  // Same learner, other token: the token is a dependency of the effect, so this makes the second
  // of the two calls.
  signIn('sara', 'another token');
  expect(fullSync.mock.calls).toEqual([
    [db, queryClient],
    [db, queryClient],
  ]);
  fullSync.mockClear();
  // Two returns to the foreground: the first takes the true and syncs with 0 as third argument,
  // the second gets false and adds no call.
  for (const state of ['background', 'active', 'background', 'active'] as const) act(() => setAppState(state));
  expect(fullSync.mock.calls).toEqual([[db, queryClient, 0]]);
});

it('notes whose data is here as soon as a phone that was full at the sign-in has room', async () => {
  await initializeAppDatabase(db);
  const { runAsync } = db;
  // Writes through runAsync fail from here on, so moving in cannot note the owner. The real method
  // is put back before the app becomes active.
  db.runAsync = () => Promise.reject(new Error('database or disk is full'));
  await moveIn(db, 'sara').catch(() => undefined);
  // No UserDatabaseProvider is mounted in this test, so the local steps are registered by hand.
  setLogoutLocalDeps(sessionSteps(db, queryClient));
  signIn('sara');
  mount(<SyncBootstrap />);
  db.runAsync = runAsync;
  act(() => setAppState('active'));
  // The component does not wait for finishSettling, so the check is repeated until the owner has
  // been stored.
  await waitFor(async () => {
    await initializeAppDatabase(db); // as the next start does
    expect(await ownerOfData()).toBe('sara');
  });
});

it('takes everything back when the app is unmounted', () => {
  // Compared with the count before mounting, so that listeners held by other code do not matter.
  const listenersBefore = appStateListenerCount();
  const stop = jest.fn();
  jest.mocked(createSyncListeners).mockReturnValue(stop);
  const { unmount } = mount(<SyncBootstrap />);
  expect(jest.mocked(createSyncListeners).mock.calls[0]?.[0].isAuthenticated()).toBe(false);
  unmount();
  expect(stop).toHaveBeenCalledTimes(1);
  expect(appStateListenerCount()).toBe(listenersBefore);
});

it('uploads everything before a sign-out, also past something that fails', async () => {
  const { flushPendingSync } = sessionSteps(db, queryClient);
  await expect(flushPendingSync()).resolves.toBeUndefined();
  const ended: string[] = [];
  jest.mocked(flushPendingLeitnerSync).mockImplementation(async () => {
    // The cards fail a turn of the event loop later than the grammar, which shows whether the
    // flush waits for the slower upload after one has failed.
    await new Promise(setImmediate);
    ended.push('cards');
    throw new Error('cards');
  });
  jest.mocked(flushPendingSmartGrammarProgress).mockRejectedValue(new Error('grammar'));
  jest.mocked(flushPlaybackEvents).mockImplementation(async () => void ended.push('events'));
  // The grammar upload rejects sooner, yet the error of the cards is reported: the first failure
  // in time does not decide.
  await expect(flushPendingSync()).rejects.toThrow('cards');
  // The events come first because the cards wait for setImmediate. Both entries are there, so no
  // failure cut another upload short.
  expect(ended).toEqual(['events', 'cards']);
});

it('clears the phone of a learner whose session ends while the first screen comes', async () => {
  await initializeAppDatabase(db);
  signIn('sara');
  const Screen = () => {
    // Within one commit a child's effects run before those of its parents, so the session can end
    // before the provider's own effects have run.
    useEffect(() => void sessionEnded(), []);
    return null;
  };
  // The second promise never settles, so the provider has to manage without that signal.
  const started = { db: Promise.resolve(db), isElsewhere: new Promise<void>(() => undefined) };
  const app = render(
    <UserDatabaseProvider started={started} queryClient={queryClient}>
      <Screen />
    </UserDatabaseProvider>,
  );
  await waitFor(() => expect(useAuthStore.getState().isAuthenticated).toBe(false));
  // The store is signed out before the data is gone, so the logout under way is awaited before the
  // owner is read.
  await act(async () => void (await logoutInProgress()));
  expect(await ownerOfData()).toBeNull();
  app.unmount();
  expect(getLogoutLocalDeps()).toBeNull();
});
