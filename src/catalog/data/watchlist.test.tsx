/*
 * Runs the watchlist hook against a running test backend, with the build settings and the router
 * mocked. Before each test the list is emptied and a learner signed in. The tests set faults that
 * delay, refuse or cut off an answer, tap, and then compare what the hook shows with what the
 * backend lists and how many toggles reached it.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { router } from 'expo-router';
import type { ReactNode } from 'react';
import type { WatchlistItem } from '@/api/shapes/catalog';
import { useAuthStore } from '@/core/session/authStore';
import { toasts } from '@/platform/fakes/toast';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { uuidFor } from '../../../backend/content/ids';
import { learners } from '../../../backend/seed/learners';
import { TestBackend } from '../../../backend/testing';
import { useWatchlist } from './useWatchlist';

jest.mock('@/core/buildSettings', () => ({}));
jest.mock('expo-router', () => ({ router: { push: jest.fn() } }));

const TOGGLE = '/api/v1/watchlist/toggle';
const WATCHLIST = '/api/v1/watchlist';
const LIBRARY = '/api/v1/feed/library';
const film = uuidFor('a-cake-for-number-nine');
const song = uuidFor('blue-shoes-slow-bus');
const backend = new TestBackend();
let token = '';

beforeAll(async () => {
  await backend.start();
  // The address is there only once the backend has started, so it is filled into the mocked
  // settings afterwards.
  jest.requireMock('@/core/buildSettings').DIRECT_API_URL = backend.address;
  token = await backend.signIn(learners.fresh.email);
  await appI18n.changeLanguage('en');
});
afterAll(() => backend.dispose());

beforeEach(async () => {
  await backend.control('DELETE', 'faults');
  // Sending a listed title once more takes it off. The faults go first, as they could make these
  // requests fail.
  for (const { mediaId, mediaType } of await onTheList())
    await backend.ask('POST', TOGGLE, { mediaId, mediaType }, token);
  // Comes after the emptying, whose toggles `sentToggles` would count otherwise.
  await backend.control('DELETE', 'requests');
  useAuthStore.getState().setSession({ session: { id: 's', token }, user: { id: 'u' } });
  toasts.length = 0;
});

const onTheList = async () => {
  const { body } = await backend.ask<{ data: WatchlistItem[] }>('GET', WATCHLIST, undefined, token);
  return body.data;
};
const break_ = (path: string, fault: object) => backend.control('POST', 'faults', { path, ...fault });
const sentToggles = async () =>
  (await backend.control<{ path: string }[]>('GET', 'requests')).filter(({ path }) => path === TOGGLE).length;

function provide() {
  // Without retries a failed read shows at once, and an infinite `gcTime` sets no clean-up timers
  // that could keep Jest waiting.
  const client = new QueryClient({
    defaultOptions: { queries: { retry: false, gcTime: Infinity, staleTime: 60_000 }, mutations: { gcTime: Infinity } },
  });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  );
  return { client, wrapper };
}

async function open({ untilLoaded = true } = {}) {
  const { client, wrapper } = provide();
  const { result } = renderHook(useWatchlist, { wrapper });
  if (untilLoaded) await waitFor(() => expect(client.getQueryData([WATCHLIST])).toBeDefined());
  const isSaved = (id: string) => result.current.isSaved(id);
  const toggle = (id: string) => act(() => result.current.toggle(id, 'movie'));
  const settles = (id: string) => waitFor(() => expect(result.current.isChanging(id)).toBe(false));
  return { isSaved, toggle, settles };
}

it('shows at once what a tap will bring, and sends one request for two quick ones', async () => {
  await break_(TOGGLE, { delayMs: 300 });
  const { isSaved, toggle, settles } = await open();
  toggle(film);
  toggle(film);
  toggle(song);
  // The hook hears of the mutation cache a moment late. This wait also makes sure that the changes
  // have begun: `settles` alone could pass before that.
  await waitFor(() => expect([isSaved(film), isSaved(song)]).toEqual([true, true]));
  expect(await onTheList()).toEqual([]);
  await settles(film);
  await settles(song);
  // Three taps make two requests: the second tap on the film finds the first under way and is
  // dropped.
  expect(await sentToggles()).toBe(2);
  expect((await onTheList()).map(({ mediaId }) => mediaId).sort()).toEqual([film, song].sort());

  toggle(film);
  await waitFor(() => expect(isSaved(film)).toBe(false));
  await settles(film);
  expect((await onTheList()).map(({ mediaId }) => mediaId)).toEqual([song]);
});

it.each([
  ['with the watchlist loaded', true],
  ['before the watchlist has loaded', false],
])('takes it back and says so when the backend refuses, %s', async (_, untilLoaded) => {
  // The delay holds for one read, the hook's own, so the tap comes while the list is still unknown
  // and the film counts as not saved.
  if (!untilLoaded) await break_(WATCHLIST, { delayMs: 500, times: 1 });
  await break_(TOGGLE, { status: 500, delayMs: 200 });
  const { isSaved, toggle, settles } = await open({ untilLoaded });
  toggle(film);
  await waitFor(() => expect(isSaved(film)).toBe(true));
  await settles(film);
  await waitFor(() => expect(isSaved(film)).toBe(false));
  expect(toasts.map(({ title }) => title)).toEqual([en.watchlist.toggleError]);
});

it('adds and removes once, also when the answer is lost and the learner tries again', async () => {
  const { client, wrapper } = provide();
  const { result } = renderHook(useWatchlist, { wrapper });
  // The first try toggles and loses its answer. The second reads the list, finds the film as it is
  // wanted and sends nothing; a blind second toggle would undo the first.
  const changeTwice = async (isWanted: boolean) => {
    await break_(TOGGLE, { breakAfter: 0, times: 1 }); // it acts, and nobody hears of it
    for (let time = 0; time < 2; time += 1) {
      act(() => result.current.change({ mediaId: film, mediaType: 'movie' }, isWanted));
      await waitFor(() => expect(client.isMutating()).toBe(0));
    }
  };
  await changeTwice(true);
  expect(await onTheList()).toMatchObject([{ mediaId: film }]);
  expect(result.current.isListed(film)).toBe(true);

  // Invalidating marks only what the cache holds, so a library is put there by hand. Nothing
  // observes it, so no new read clears the mark.
  client.setQueryData<unknown>([LIBRARY], {});
  await changeTwice(false);
  expect(await onTheList()).toEqual([]);
  expect(client.getQueryState([LIBRARY])?.isInvalidated).toBe(true);
  // Four calls make two toggles, one on and one off. `change` swallows its failures, hence no
  // toast.
  expect([await sentToggles(), toasts]).toEqual([2, []]);
});

it('sends a guest to the sign-in', async () => {
  useAuthStore.getState().clearSession();
  // A guest's watchlist query is disabled, so waiting for its data would time out.
  const { toggle } = await open({ untilLoaded: false });
  toggle(film);
  expect(router.push).toHaveBeenCalledWith('/auth');
  expect(await sentToggles()).toBe(0);
});
