// First: it replaces modules that the router would load for real.
import { renderRouter } from 'expo-router/testing-library';
import { act } from '@testing-library/react-native';
import { Slot, router } from 'expo-router';
import { replay, reports } from '@/platform/fakes/analyticsClient';
import { setAppState } from '@/platform/fakes/appState';
import { storedItems } from '@/platform/fakes/keyValueStore';
import { sendUrl } from '@/platform/fakes/links';
import { startingLink } from '@/platform/fakes/startingLink';
import { useAuthStore } from '../session/authStore';
import { AnalyticsProvider } from './AnalyticsProvider';

// Replaces two settings and keeps the real values of the rest. The channel set here is the
// app_channel expected in the identify calls below.
jest.mock('../buildSettings', () => ({
  ...jest.requireActual<object>('../buildSettings'),
  POSTHOG_API_KEY: 'phc_1',
  APP_CHANNEL: 'myket',
}));

/**
 * Advances the fake clock by 50 ms. The async form also lets pending promises run, such as the one
 * that delivers the guest id.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(50));
const Layout = () => (
  <AnalyticsProvider>
    <Slot />
  </AnalyticsProvider>
);
const Nothing = () => null;

/**
 * The routes draw nothing, so what gets reported comes from the provider in the layout.
 */
async function start(url = '/') {
  const app = renderRouter(
    { _layout: Layout, index: Nothing, review: Nothing, 'word/[word]': Nothing },
    { initialUrl: url },
  );
  await settle();
  return app;
}
/** What was reported since the last look, of one kind. */
function taken(kind: string, name?: string) {
  const found = reports.filter(([reported, first]) => reported === kind && (!name || first === name));
  // Empties the whole log, not just the kind asked for. Reading "screen" therefore discards any
  // "capture" that came before it, and the order of calls in a test matters.
  reports.length = 0;
  // Drops the kind and leaves the arguments.
  return found.map((report) => report.slice(1));
}
const signIn = (role: string | null) =>
  act(async () => useAuthStore.getState().setSession({ session: { id: 's' }, user: { id: 'u1', role } }));

beforeEach(() => {
  storedItems.clear();
  reports.length = 0;
  act(() => {
    // The store lives in its module, so a learner signed in by one test would still be there in
    // the next.
    useAuthStore.getState().clearSession();
    useAuthStore.getState().completeBootstrap();
  });
});

it('reports each screen with the parameters it may know', async () => {
  await start('/?source=home&token=secret&level=');
  // The token is not among the reported parameters, and the empty level is left out.
  expect(taken('screen')).toEqual([['/', { source: 'home' }]]);
  // The route parameters change but the reported ones do not, so no second screen event follows.
  await act(async () => router.setParams({ token: 'other' }));
  expect(taken('screen')).toEqual([]);
  await act(async () => router.push('/word/ship?pos=noun&pos=verb'));
  // Of the repeated "pos" the first value is reported. The word comes from the path segment, not
  // from the query.
  expect(taken('screen')).toEqual([['/word/ship', { pos: 'noun', word: 'ship' }]]);
});

it('tells who is signed in once, again when the role changes, and forgets the learner at sign-out', async () => {
  await start();
  // Starting signed out is not a sign-out, so no reset is sent.
  expect(taken('reset')).toEqual([]);
  await signIn('user');
  // Puts a new user object with the same id and role into the store, which must not identify the
  // learner again.
  await signIn('user');
  const person = { app_channel: 'myket', guest_id: expect.any(String) };
  expect(taken('identify')).toEqual([['u1', { ...person, role: 'user' }]]);
  await signIn('admin');
  // The new role sends the same id again, now with the internal mark.
  expect(taken('identify')).toEqual([['u1', { ...person, role: 'admin', is_internal: true }]]);
  await act(async () => useAuthStore.getState().clearSession());
  expect(taken('reset')).toHaveLength(1);
});

it('starts a session with the app and another after half an hour away', async () => {
  const { unmount } = await start();
  // Looked up in the log directly, because taken would empty it and lose the session event checked
  // next.
  const guest = reports.find(([, properties]) => Object(properties).guest_id);
  expect(guest).toEqual(['register', { guest_id: expect.any(String) }]);
  const session = (trigger: string, index: number) => [
    ['session_started', expect.objectContaining({ trigger, session_index: index, is_authenticated: false })],
  ];
  expect(taken('capture')).toEqual(session('cold_start', 1));

  // 29 minutes away is still the same session and 30 starts the next. The index reaches 2, not 3,
  // because the shorter absence did not count.
  for (const [minutesAway, expected] of [
    [29, []],
    [30, session('foreground', 2)],
  ] as const) {
    setAppState('background');
    await act(() => jest.advanceTimersByTimeAsync(minutesAway * 60_000));
    setAppState('active');
    await settle();
    // A repeated "active" without a background in between must not start another session.
    setAppState('active');
    await settle();
    expect(taken('capture')).toEqual(expected);
  }
  unmount();
});

it('registers the campaign that brought the learner, and remembers it at the next start', async () => {
  // Leaves out registrations without a campaign, such as the guest id.
  const registered = () => taken('register').filter(([properties]) => Object(properties).utm_campaign);
  // The medium decodes to a single space and is dropped, while the campaign is also registered as
  // the content generation id.
  startingLink.value = 'vuzozez://path?utm_campaign=spring&utm_medium=%20';
  const first = await start();
  const spring = { utm_campaign: 'spring', content_generation_id: 'spring' };
  expect(registered()).toEqual([[spring]]);

  sendUrl('vuzozez://review?x=1');
  sendUrl('not a link');
  sendUrl('vuzozez://review?utm_source=shop&utm_source=board');
  await settle();
  // Three links lead to one registration: the first has no campaign values, the second is no link,
  // and the third adds its source to the campaign already known. Here the last of the repeated
  // values wins.
  expect(registered()).toEqual([[{ ...spring, utm_source: 'board' }]]);

  first.unmount();
  // With no starting link, the campaign can come only from what the first start left behind.
  startingLink.value = null;
  await start();
  expect(registered()).toEqual([[{ ...spring, utm_source: 'board' }]]);
});

it('records no reviews in a build that records the screen', async () => {
  replay.active = true;
  await start();
  // The first path has "review" as a word, not as the route.
  for (const path of ['/word/review', '/review', '/review?mode=all', '/'] as const) {
    await act(async () => router.push(path));
    await settle();
  }
  // Two review paths in a row give one stop, and the return to the start page gives the resume.
  expect(replay.steps).toEqual(['stop', 'resume']);
});
