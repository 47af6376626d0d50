/*
 * Mounts the tab layout in a test router with the HTTP function mocked, and checks the library
 * badge, the moment its request is sent and what a tab press does. Before each test somebody is
 * signed in and the library has no updates; a test changes that before it calls `openTabs`. Timers
 * are fake, so answers show up only after `settle` or `waitFor` has moved them on.
 */
import { renderRouter } from 'expo-router/testing-library';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Slot, useNavigation } from 'expo-router';
import type { BottomTabNavigationProp } from 'expo-router/js-tabs';
import type { ParamListBase } from 'expo-router/react-navigation';
import { useEffect } from 'react';
import { Text } from 'react-native';
import { customInstance } from '@/core/http/customInstance';
import { useAuthStore } from '@/core/session/authStore';
import appI18n from '../i18n/appI18n';
import { useAppStore } from '../preferences/appStore';
import { MainTabsLayout } from './MainTabsLayout';

// Jest lifts this call above the imports, so the API hooks that the layout loads get the mock too.
jest.mock('@/core/http/customInstance', () => ({ customInstance: jest.fn() }));

const request = jest.mocked(customInstance);
/**
 * Answers by URL, read when a request is made, so a test can still replace one after `beforeEach`.
 */
const ANSWERS: Record<string, unknown> = {};
const SIGNED_IN = { session: { id: 's1', token: 't' }, user: { id: 'u1' } };

function openTabs({ home = () => <Text>home scene</Text>, hasPathWork = false } = {}) {
  // A new client for each call keeps a count cached by one test out of the next. Without retries a
  // failure shows at once, and an infinite `gcTime` leaves no clean-up timer behind.
  const client = new QueryClient({ defaultOptions: { queries: { retry: false, gcTime: Infinity } } });
  const Root = () => (
    <QueryClientProvider client={client}>
      <Slot />
    </QueryClientProvider>
  );
  return renderRouter({
    _layout: Root,
    '(tabs)/_layout': () => <MainTabsLayout hasPathWork={hasPathWork} />,
    '(tabs)/index': home,
    '(tabs)/path': () => <Text>path scene</Text>,
    '(tabs)/learn': () => <Text>learn scene</Text>,
    '(tabs)/library': () => <Text>library scene</Text>,
  });
}

/**
 * Sorted, so that a comparison does not depend on the order in which the requests went out.
 */
const requested = () => request.mock.calls.map(([{ url }]) => url).sort();
// The router's testing library runs on fake timers.
const settle = () => act(() => jest.advanceTimersByTimeAsync(50));

beforeEach(async () => {
  await appI18n.changeLanguage('en');
  useAppStore.setState({ language: 'en' });
  useAuthStore.getState().setSession(SIGNED_IN);
  ANSWERS['/api/user/library-updates'] = { count: 0 };
  // The reset drops the recorded calls and the implementation as well, so the new implementation
  // has to be set after it.
  request.mockReset();
  request.mockImplementation(({ url }) =>
    Object.assign(Promise.resolve(ANSWERS[url] as never), { cancel: () => undefined }),
  );
});

// 99 and 100 stand on both sides of the two-digit limit; the last four rows are values that are
// not a plain count.
it.each([
  [0, null],
  [1, '1'],
  [99, '99'],
  [100, '99+'],
  [2.7, '2'],
  [-3, null],
  ['12', null],
  [null, null],
])('a library count of %p gives the badge %p', async (count, label) => {
  ANSWERS['/api/user/library-updates'] = { count };
  openTabs();
  await settle();
  if (label === null) expect(screen.queryByTestId('count-badge')).toBeNull();
  else expect(screen.getByTestId('count-badge')).toHaveTextContent(label);
});

it('sends nothing and shows no count while nobody is signed in, and reads it once somebody is', async () => {
  ANSWERS['/api/user/library-updates'] = { count: 4 };
  // `beforeEach` has signed somebody in, so the session is cleared before the first render;
  // otherwise the request would already be out.
  useAuthStore.getState().clearSession();
  openTabs();
  await settle();
  expect(requested()).toEqual([]);
  expect(screen.queryByTestId('count-badge')).toBeNull();

  // The tabs stay mounted here: the change of the session alone enables the query.
  act(() => useAuthStore.getState().setSession(SIGNED_IN));
  await waitFor(() => expect(screen.getByTestId('count-badge')).toHaveTextContent('4'));
  expect(requested()).toEqual(['/api/user/library-updates']);
  expect(screen.getByRole('button', { name: 'Library, 4' })).not.toBeSelected();
  expect(screen.getByRole('button', { name: 'Home' })).toBeSelected();
});

it('moves to the pressed tab unless a listener objects', async () => {
  // The listener reads this variable at each press, so changing it later is enough and nothing has
  // to be registered again.
  let objects = true;
  function Home() {
    const navigation = useNavigation<BottomTabNavigationProp<ParamListBase>>();
    useEffect(() => navigation.addListener('tabPress', (event) => objects && event.preventDefault()), [navigation]);
    return <Text>home scene</Text>;
  }
  const app = openTabs({ home: Home, hasPathWork: true });
  expect(screen.getAllByTestId('dot-badge')).toHaveLength(1);
  // The press on Learn goes through although `objects` is true, since the event is aimed at
  // Learn's route and the listener belongs to Home.
  fireEvent.press(screen.getByRole('button', { name: 'Learn' }));
  expect(app.getPathname()).toBe('/learn');

  fireEvent.press(screen.getByRole('button', { name: 'Home' }));
  expect(app.getPathname()).toBe('/learn');
  objects = false;
  fireEvent.press(screen.getByRole('button', { name: 'Home' }));
  expect(app.getPathname()).toBe('/');
  await settle();
});
