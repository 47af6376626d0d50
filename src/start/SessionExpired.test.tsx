// First: it replaces modules that the router would load for real.
import { act, renderRouter } from 'expo-router/testing-library';
import { Redirect, router, Stack, Tabs, type Href } from 'expo-router';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { logout, logoutInProgress, sessionEnded } from '@/core/session/logout';
import { alerts, pressAlertButton } from '@/platform/fakes/alert';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { SessionExpired } from './SessionExpired';

/**
 * Stands beside the stack and not inside a screen, as in the app, so it stays mounted while the
 * routes change.
 */
const Layout = () => (
  <>
    <SessionExpired />
    <Stack />
  </>
);
/**
 * The screens can stay empty, because the tests look at routes and alerts alone.
 */
const Empty = () => null;
/** Films lead guests to the sign-in by themselves. */
const Film = () => (useAuthStore((state) => state.isAuthenticated) ? null : <Redirect href="/auth" />);
/**
 * Tabs and media have layouts of their own, so screens are also left from within a nested stack.
 * The auth store outlives the mounted app, which lets a second open stand for the next start.
 */
const open = (initialUrl = '/') =>
  renderRouter(
    {
      _layout: Layout,
      '(tabs)/_layout': () => <Tabs />,
      '(tabs)/index': Empty,
      '(tabs)/learn': Empty,
      'media/_layout': () => <Stack />,
      'media/[kind]/[id]': Empty,
      'media/player/[videoId]': Film,
      review: Empty,
      auth: Empty,
    },
    { initialUrl },
  );
const { setSession } = useAuthStore.getState();
const signIn = () => act(() => setSession({ session: { id: 's', token: 't' }, user: { id: 'sara' } }));

// The expected texts are read from the English file, so the language must not depend on the
// device.
beforeAll(() => appI18n.changeLanguage('en'));
beforeEach(() => {
  alerts.length = 0;
  jest.spyOn(logger, 'warn').mockImplementation(); // there is no data to clear
  signIn();
});

const NOTICE = { title: en.library.unauthorizedTitle, message: en.library.unauthorizedSubtitle };

/**
 * One starting position: the link that opens the app, the screens pushed on top in that order, and
 * the root routes expected at the end, from the bottom up.
 */
interface Way {
  on: string;
  link?: string;
  pushed?: Href[];
  screens: string[];
}

// A review screen opened by a link has no tabs below it, yet the tabs are expected there
// afterwards, with the sign-in on top.
it.each<Way>([
  { on: 'a tab', link: '/learn', screens: ['(tabs)'] },
  { on: 'a screen above the tabs', pushed: ['/review'], screens: ['(tabs)', 'auth'] },
  {
    on: 'a film above other screens',
    pushed: ['/media/movie/a', '/review', '/media/movie/a', '/media/player/a'],
    screens: ['(tabs)', 'auth'],
  },
  { on: 'a screen that a link has opened', link: '/review', screens: ['(tabs)', 'auth'] },
  {
    on: 'a screen above one that a link has opened',
    link: '/review',
    pushed: ['/media/movie/a'],
    screens: ['(tabs)', 'auth'],
  },
  { on: 'the sign-in itself', pushed: ['/auth'], screens: ['(tabs)', 'auth'] },
])('tells once on $on, and leaves none to go back to but the tabs', async ({ link, pushed = [], screens }) => {
  const app = open(link);
  // Read before anything is pushed. In the case of the tab this is the place where the learner has
  // to remain.
  const opened = app.getPathname();
  for (const screen of pushed) act(() => router.push(screen));
  await act(async () => {
    // Ended twice without waiting in between, as when two requests are refused together. A single
    // alert is expected.
    void sessionEnded();
    void sessionEnded();
    await logoutInProgress();
  });
  expect(alerts).toMatchObject([NOTICE]);
  // The router keeps the root layout's stack as the state of its first route, so the names are
  // read one level down.
  expect(app.getRouterState()?.routes[0]?.state?.routes.map(({ name }) => name)).toEqual(screens);
  expect(app.getPathname()).toBe(screens.includes('auth') ? '/auth' : opened);
});

it('tells again at the next start whoever had no time to read it', async () => {
  const app = open();
  await act(async () => void sessionEnded());
  app.unmount(); // the phone ends the app over night
  open();
  // Nobody pressed the button before the unmount, so the end counts as untold and the second start
  // adds the second alert.
  expect(alerts).toMatchObject([NOTICE, NOTICE]);
  // The press marks the end as told, so the third start leaves the number at two.
  act(() => pressAlertButton(en.common.ok));
  open();
  expect(alerts).toHaveLength(2);
});

it('tells nobody who signs out, nor whoever has signed in since', async () => {
  const app = open('/review');
  await act(async () => {
    // The sign-out has begun before the session is reported as ended, so the refusal falls within
    // a departure the learner asked for.
    const leaving = logout();
    void sessionEnded(); // an upload on the way out was refused
    await leaving;
  });
  expect(app.getPathname()).toBe('/review');
  await act(async () => {
    void sessionEnded();
    // The new session follows at once, and the notice meant for the former learner must not reach
    // this one.
    setSession({ session: { id: 's2', token: 't2' }, user: { id: 'omid' } });
  });
  // Covers both halves of the test, as the list is emptied before each test and not in between.
  expect(alerts).toEqual([]);
});
