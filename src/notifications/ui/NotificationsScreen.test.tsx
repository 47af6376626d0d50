/*
 * Renders the whole inbox against a small backend kept in memory, with only the HTTP call and the
 * router replaced. Query cache, session store and translations are the real ones, so a press
 * travels through mutation, refetch and list as in the app. Tests set `items` and `isDown` before
 * rendering and afterwards read `changes`, the router's calls and `openedUrls`.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { type ApiRequest, HttpError } from '@/core/http/customInstance';
import { useAuthStore } from '@/core/session/authStore';
import { openedUrls } from '@/platform/fakes/links';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { NotificationsScreen } from './NotificationsScreen';

/**
 * Jest lifts `jest.mock` above the other statements and lets a factory use outer variables only if
 * their names begin with "mock".
 */
const mockRouter = { push: jest.fn(), back: jest.fn(), canGoBack: () => true };
jest.mock('expo-router', () => ({ useRouter: () => mockRouter }));
jest.mock('@/core/http/customInstance', () => ({
  ...jest.requireActual('@/core/http/customInstance'),
  // The arrow function looks up `mockBackend` when a request is made; named directly, it would be
  // read before its own line has run.
  customInstance: (request: ApiRequest) => mockBackend(request),
}));

/**
 * With metrics given at the start, the provider renders its children at once instead of waiting
 * for a native measurement.
 */
const METRICS = { frame: { x: 0, y: 0, width: 390, height: 4_000 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
const texts = en.notifications.inbox;

/** The backend's notifications, and what it was asked to change. */
let items: { id: string; title: string; isRead: boolean }[] = [];
let changes: string[] = [];
let isDown = false;

const item = (id: string, isRead: boolean, extra: object = {}) => ({
  id,
  title: `Title ${id}`,
  body: 'Body',
  isRead,
  imageUrl: null,
  createdAt: '2025-03-10T20:45:00.000Z',
  actionData: null,
  deepLinkData: null,
  ...extra,
});

const mockBackend = jest.fn(async ({ url, method }: ApiRequest) => {
  if (isDown) throw new HttpError('Network Error', 'ERR_NETWORK');
  if (method === 'GET') return { data: items };
  // Keeps only the end of the path, such as "1/read" or "read-all".
  changes.push(url.replace('/api/v1/me/notifications/', ''));
  // Builds a new array with new objects, so that lists already handed to the query cache stay as
  // they were until the next GET.
  items = items.map((one) => (url.includes(one.id) || url.endsWith('read-all') ? { ...one, isRead: true } : one));
  return {};
});

beforeAll(async () => void (await appI18n.changeLanguage('en')));
// `items` is not reset here; a test that depends on the list sets its own. Every test starts
// signed in, and the guest test undoes that itself.
beforeEach(() => {
  changes = [];
  isDown = false;
  openedUrls.length = 0;
  mockRouter.push.mockClear();
  useAuthStore.getState().setSession({ session: { id: 's' }, user: { id: 'u1' } });
});

function show() {
  // A fresh client for each render keeps cached lists from leaking into the next test. Without
  // retries a failure shows at once, and an infinite `gcTime` leaves no timer behind to hold Jest
  // open.
  const client = new QueryClient({
    defaultOptions: { queries: { gcTime: Infinity, retry: false }, mutations: { gcTime: Infinity } },
  });
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <QueryClientProvider client={client}>
        <NotificationsScreen />
      </QueryClientProvider>
    </SafeAreaProvider>,
  );
}
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));
/**
 * "Title 1" becomes "1", which lets the tests compare the order of the visible cards.
 */
const titles = () => screen.queryAllByText(/^Title/).map(({ props }) => String(props.children).slice(6));

it('asks a guest to sign in, and the backend nothing', () => {
  act(() => useAuthStore.getState().clearSession());
  // Forgets requests of other tests, so that the last expectation counts this render alone.
  mockBackend.mockClear();
  show();
  expect(screen.getByText(texts.signInRequired)).toBeOnTheScreen();
  press(en.library.signInCta);
  expect(mockRouter.push).toHaveBeenCalledWith('/auth');
  expect(mockBackend).not.toHaveBeenCalled();
});

it('tries again after a failure, and says when there is nothing', async () => {
  isDown = true;
  items = [];
  show();
  expect(await screen.findByText(texts.loadError)).toBeOnTheScreen();
  // After a failed first load there is no list, and therefore nothing to filter.
  expect(screen.queryByText(texts.filterUnread)).toBeNull();
  isDown = false;
  press(en.details.retry);
  expect(await screen.findByText(texts.empty)).toBeOnTheScreen();
  expect(screen.queryByText(texts.markAllRead)).toBeNull();
});

it('sorts out what is read, and changes an item only when the backend has', async () => {
  items = [item('1', false), item('2', true), item('3', false)];
  show();
  await waitFor(() => expect(titles()).toEqual(['1', '2', '3']));
  press(texts.filterUnread);
  expect(titles()).toEqual(['1', '3']);
  // An unread card is found by its spoken label, which puts "Unread" before the title; a read one
  // answers to its title alone.
  press('Unread: Title 1');
  // Card 1 leaves the unread list only after the PATCH and the refetch that follows it, hence the
  // wait.
  await waitFor(() => expect(titles()).toEqual(['3']));
  press(texts.markAllRead);
  expect(await screen.findByText(texts.emptyFiltered)).toBeOnTheScreen();
  press(texts.filterRead);
  expect(titles()).toEqual(['1', '2', '3']);
  press('Title 2');
  // Pressing the read card 2 has added no request.
  expect(changes).toEqual(['1/read', 'read-all']);
  expect(mockRouter.push).not.toHaveBeenCalled();
});

const player = { pathname: '/media/player/[videoId]', params: { videoId: 'v1', source: 'other' } };
// The last value tells what opening does: a route is pushed, null means the browser, and undefined
// means nothing happens. A null label stands for a card without the "Open:" line. In the row with
// both links, " v1 " is trimmed and wins over "v2".
it.each([
  ['a site', { actionData: { type: 'external', url: 'https://noka.test:81/a' } }, 'Browser: noka.test:81', null],
  ['a screen', { actionData: { type: 'internal', screen: 'explore' } }, 'Explore', '/explore'],
  [
    'a screen by its own name',
    { actionData: { type: 'internal', screen: 'home', label: ' Start ' } },
    'Start',
    '/(tabs)',
  ],
  [
    'an older link, before the data beside it',
    { deepLinkData: { screen: 'media', videoId: ' v1 ' }, data: { screen: 'home', videoId: 'v2' } },
    'Video',
    player,
  ],
  ['a screen of a later version', { actionData: { type: 'internal', screen: 'moon', label: {} } }, null, undefined],
  ['an id that is no text', { deepLinkData: { screen: 'media', videoId: {} } }, 'Video', undefined],
])('opens %s', async (_, extra, label, href) => {
  items = [item('1', true, extra)];
  show();
  await waitFor(() => expect(titles()).toEqual(['1']));
  if (label) expect(screen.getByText(`Open: ${label}`)).toBeOnTheScreen();
  else expect(screen.queryByText(/^Open:/)).toBeNull();
  // The handler is not awaited by the card, so the async `act` lets its promises finish before the
  // calls are compared.
  await act(async () => press('Title 1'));
  expect(mockRouter.push.mock.calls).toEqual(href ? [[href]] : []);
  expect(openedUrls).toEqual(href === null ? ['https://noka.test:81/a'] : []);
});
