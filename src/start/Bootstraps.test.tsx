import { QueryClient, QueryClientProvider, QueryObserver } from '@tanstack/react-query';
import { act, render, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { takeAnywhereBoxChanged } from '@/bubble/data/anywhere';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { getLogoutLocalDeps } from '@/core/session/logoutDeps';
import { UserDatabaseContext } from '@/core/userDatabase';
import { flushPendingSmartGrammarProgress } from '@/grammar/data/smartGrammarSync';
import { createSyncListeners, flushPendingLeitnerSync, scheduleLeitnerFullSync } from '@/leitner/data/leitnerSync';
import { clearUserLeitnerData } from '@/leitner/data/leitnerTable';
import type { Db } from '@/platform/databaseTypes';
import { appStateListenerCount, setAppState } from '@/platform/fakes/appState';
import { openDb } from '@/platform/fakes/database';
import { clearPlaybackEventQueue, flushPlaybackEvents } from '@/player/data/playbackEventQueue';
import { AuthQueryRefresh, SyncBootstrap } from './Bootstraps';

jest.mock('@/active-words/data/activeWordsTable');
jest.mock('@/bubble/data/anywhere');
jest.mock('@/core/sync/firstFetch');
jest.mock('@/grammar/data/smartGrammarSync');
jest.mock('@/grammar/data/smartGrammarTable');
jest.mock('@/leitner/data/leitnerSync');
jest.mock('@/leitner/data/leitnerTable');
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
const signIn = (id: string, token: string | null = `token of ${id}`) =>
  act(() => useAuthStore.getState().setSession({ session: { id: 's', token }, user: { id } }));
const signOut = () => act(() => useAuthStore.getState().clearSession());

beforeAll(async () => {
  db = await openDb('bootstraps.db');
});
beforeEach(() => {
  signOut();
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
  expect(refresh.mock.calls).toEqual([[], []]);
});

it('synchronises all cards at each new sign-in and token, and at once after the bubble has changed some', () => {
  jest.mocked(takeAnywhereBoxChanged).mockReturnValueOnce(true).mockReturnValue(false);
  mount(<SyncBootstrap />);
  act(() => setAppState('active')); // nobody is signed in: the change is not taken yet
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
  expect(fullSync.mock.calls).toEqual([[db, queryClient, 0]]);
});

it('gives sign-out the uploads that are pending, and takes everything back when the app is unmounted', async () => {
  const listenersBefore = appStateListenerCount();
  const stop = jest.fn();
  jest.mocked(createSyncListeners).mockImplementation(({ isAuthenticated }) => {
    expect(isAuthenticated()).toBe(false);
    return stop;
  });
  const { unmount } = mount(<SyncBootstrap />);
  await expect(getLogoutLocalDeps()?.flushPendingSync()).resolves.toBeUndefined();

  const ended: string[] = [];
  jest.mocked(flushPendingLeitnerSync).mockImplementation(async () => {
    await new Promise(setImmediate);
    ended.push('cards');
    throw new Error('cards');
  });
  jest.mocked(flushPendingSmartGrammarProgress).mockRejectedValue(new Error('grammar'));
  jest.mocked(flushPlaybackEvents).mockImplementation(async () => void ended.push('events'));
  await expect(getLogoutLocalDeps()?.flushPendingSync()).rejects.toThrow('cards');
  expect(ended).toEqual(['events', 'cards']);

  unmount();
  expect(getLogoutLocalDeps()).toBeNull();
  expect(stop).toHaveBeenCalledTimes(1);
  expect(appStateListenerCount()).toBe(listenersBefore);
});

it('deletes the data of the next features also when that of one cannot be deleted, and says so', async () => {
  const warn = jest.spyOn(logger, 'warn').mockImplementation(() => undefined);
  mount(<SyncBootstrap />);
  const clear = () => getLogoutLocalDeps()?.clearLearnerData({ keepUnsent: false });
  queryClient.setQueryData(['a'], 1);
  let name = 'Sara';
  const onScreen = new QueryObserver(queryClient, { queryKey: ['name'], queryFn: async () => name });
  const seen: unknown[] = [];
  onScreen.subscribe(({ data }) => seen.push(data));
  await waitFor(() => expect(seen.at(-1)).toBe('Sara'));
  jest.mocked(clearUserLeitnerData).mockImplementation(async () => void (name = 'nobody'));
  expect(await clear()).toBe(true);
  expect(queryClient.getQueryData(['a'])).toBeUndefined();
  await waitFor(() => expect(seen.at(-1)).toBe('nobody'));
  expect(seen.slice(seen.lastIndexOf('Sara') + 1)).toContain(undefined);
  onScreen.destroy();

  jest.mocked(clearUserLeitnerData).mockRejectedValue(new Error('disk full'));
  expect(await clear()).toBe(false);
  expect(clearPlaybackEventQueue).toHaveBeenCalledTimes(2);
  expect(warn.mock.calls.map(([, message]) => message)).toEqual(['Local data wipe failed: flashcards']);
});
