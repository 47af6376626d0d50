/*
 * Runs the widget's data layer against fakes of the home screen, the launcher, the links and the
 * app state. The first test carries one learner from sign-in to sign-out and checks both the
 * stored snapshot and the drawn text. The others cover animated drawing, the widget's own events,
 * the reading of links and the timetable of the app icon. The fakes and the auth store are shared
 * by the tests, and much of the work is started without being awaited, so the tests call settle
 * before they look.
 */
import { QueryClient } from '@tanstack/react-query';
import { render, screen } from '@testing-library/react-native';
import type { PathStreak } from '@/api/shapes/paths';
import { analytics } from '@/core/analytics/analytics';
import { useAuthStore } from '@/core/session/authStore';
import { pathKeys } from '@/path/data/pathCache';
import { useWaitingSteps } from '@/path/data/waitingSteps';
import { waitingStep } from '@/path/model/waitingSteps';
import { setAppState } from '@/platform/fakes/appState';
import { homeScreen, sendHomeWidgetEvent } from '@/platform/fakes/homeWidget';
import { animatedWidgets } from '@/platform/fakes/homeWidgetAlarm';
import { launcher } from '@/platform/fakes/launcherIcon';
import { sendUrl } from '@/platform/fakes/links';
import { startingLink } from '@/platform/fakes/startingLink';
import { tehranDayIso } from '../model/tehranDay';
import { setDebugIconLock, startAppIconSync } from './appIconSync';
import { startWidgetAnalytics, widgetStateFromUrl } from './widgetAnalytics';
import { readWidgetSnapshot } from './widgetStore';
import { startWidgetSync, widgetOnMissionCompleted, widgetOnMissionQueuedOffline } from './widgetSync';
import { registerWidgetTask } from './widgetTask';

const WIDGET = { widgetId: 1, width: 250, height: 110 };
/**
 * Replaced by an empty function, so no event leaves the test, while the calls stay readable in
 * capture.mock.
 */
const capture = jest.spyOn(analytics, 'capture').mockImplementation();
const signIn = (id: string | null) =>
  id
    ? useAuthStore.getState().setSession({ session: { id: 's' }, user: { id } })
    : useAuthStore.getState().clearSession();
/** One that leaves no timers behind. */
const newQueryClient = () => new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
/** Lets everything that is under way come to its end. */
const settle = () => new Promise((resolve) => setTimeout(resolve, 50));

const streakOf = (currentCount: number, lastActiveDate: string): PathStreak => ({
  currentCount,
  longestCount: 20,
  freezesAvailable: 0,
  atRisk: false,
  advancedToday: false,
  freezeConsumed: false,
  lastActiveDate,
});

// Done once for the file: the widget events sent further down need the registered task to answer
// them.
beforeAll(() => {
  useAuthStore.getState().setHasBootstrapped(true);
  registerWidgetTask();
});
// With `placed` at null the phone does not tell which widgets there are, and the drawings are
// expected in homeScreen.drawings. A test that wants animation sets it itself.
beforeEach(() => {
  homeScreen.widgets = [WIDGET];
  homeScreen.drawings = [];
  animatedWidgets.placed = null;
  animatedWidgets.drawn = [];
  capture.mockClear();
});

/**
 * Renders the latest drawing, so earlier ones do not matter. It throws if there is none, which
 * tells a missing drawing apart from a wrong text.
 */
const shown = () => {
  const tree = homeScreen.drawings.at(-1);
  if (!tree) throw new Error('Nothing was drawn');
  render(tree);
  return screen;
};

it('follows the streak from the backend, through a mission without network, to the sign-out', async () => {
  const queryClient = newQueryClient();
  // The last active day is yesterday, so the streak of 4 is still alive and a mission today can
  // raise it to 5.
  const yesterday = tehranDayIso(Date.now() - 86_400_000);
  const read = (key: readonly unknown[], data: object) =>
    queryClient.fetchQuery({ queryKey: key, queryFn: async () => ({ data }), staleTime: 0 });
  const home = {
    streak: streakOf(4, yesterday),
    missionDoneToday: false,
    activeChallenge: { id: 'c1', trackMinutes: 10, nodeCount: 5, completedNodeCount: 2 },
    todayDay: {
      dayIndex: 2,
      itemCount: 1,
      completedItemCount: 0,
      items: [{ id: 'i1', nodeId: 'n1', completed: false }],
    },
    xpTotal: 0,
    serverNow: new Date().toISOString(),
  };
  signIn('u1');
  const stop = startWidgetSync(queryClient);
  await settle();
  expect(shown().getByText('بزن تا با نوک شروع کنیم')).toBeOnTheScreen();

  // The data enters through the query cache, which the sync follows; nothing is handed to the
  // widget directly. staleTime 0 makes a later read of the same key fetch again.
  await read(pathKeys.home(), home);
  await read(pathKeys.challenge('c1'), { enrollment: { status: 'active' } });
  await settle();
  expect(shown().getByText('شروع روز ۳')).toBeOnTheScreen();
  expect(shown().getByText('۴ روز')).toBeOnTheScreen();

  // Emptied so that the count below covers both offline calls. The first raises 4 to 5 and draws;
  // the second falls on the same day and must neither count nor draw again.
  homeScreen.drawings = [];
  await widgetOnMissionQueuedOffline();
  expect(shown().getByText('۵ روز')).toBeOnTheScreen();
  await widgetOnMissionQueuedOffline();
  expect(homeScreen.drawings).toHaveLength(1);
  // The backend still says 4, as it has not heard of the offline mission. The snapshot must keep 5
  // and remember today as done on this device.
  await read(pathKeys.home(), { ...home, serverNow: new Date().toISOString() });
  await settle();
  expect(await readWidgetSnapshot()).toMatchObject({ streak: 5, localDoneDay: tehranDayIso(Date.now()) });
  // Now the backend itself confirms 5 with today as the last active day, so the local mark is no
  // longer needed and goes back to null.
  await widgetOnMissionCompleted(streakOf(5, tehranDayIso(Date.now())));
  expect(await readWidgetSnapshot()).toMatchObject({ streak: 5, localDoneDay: null });

  // n1 is the only item of the day with index 2. Once its step waits to be sent, that day counts
  // as finished and the target moves on to index 3.
  useWaitingSteps.setState({ steps: [waitingStep('n1', new Date().toISOString())] });
  await settle();
  expect(await readWidgetSnapshot()).toMatchObject({ hasChallenge: true, target: { dayIndex: 3 } });
  // Without a day for today there is nothing to open, so the challenge and the target both
  // disappear.
  await read(pathKeys.home(), { ...home, todayDay: null, serverNow: new Date().toISOString() });
  await settle();
  expect(await readWidgetSnapshot()).toMatchObject({ hasChallenge: false, target: null });

  signIn(null);
  await settle();
  expect(await readWidgetSnapshot()).toBeNull();
  expect(shown().getByText('بزن تا با نوک شروع کنیم')).toBeOnTheScreen();
  // A mission that is reported after the sign-out must not bring back a snapshot for a learner who
  // has left.
  await widgetOnMissionCompleted(streakOf(6, yesterday));
  expect(await readWidgetSnapshot()).toBeNull();
  stop();
});

it('lets the phone animate the widget, and draws all of them itself when it refuses one', async () => {
  animatedWidgets.placed = homeScreen.widgets = [WIDGET, { ...WIDGET, widgetId: 2 }];
  const queryClient = newQueryClient();
  // Started and stopped at once: the drawing made at the start is still expected to finish.
  startWidgetSync(queryClient)();
  await settle();
  expect(animatedWidgets.drawn).toMatchObject([{ widgetId: 1, payload: { pose: 'off', arrangement: 'row' } }, {}]);
  expect(homeScreen.drawings).toEqual([]);

  // One refusal is enough for both widgets to be drawn by the app, so that they do not differ in
  // kind.
  animatedWidgets.refuses.add(2);
  startWidgetSync(queryClient)();
  await settle();
  expect(homeScreen.drawings).toHaveLength(2);
});

it('draws a widget that is put on the home screen, and reports it when the app runs', async () => {
  // Events of a widget with another name must be ignored.
  await sendHomeWidgetEvent({ ...WIDGET, widgetName: 'Another', kind: 'added' });
  expect(homeScreen.drawings).toEqual([]);
  // Both events draw, but just the first is an addition, which is why a single 'widget_added' is
  // expected below.
  await sendHomeWidgetEvent({ ...WIDGET, widgetName: 'NokStreak', kind: 'added' });
  await sendHomeWidgetEvent({ ...WIDGET, widgetName: 'NokStreak', kind: 'resized' });
  expect(homeScreen.drawings).toHaveLength(2);

  // The fragment checks that "#top" does not end up in the state's name.
  startingLink.value = 'vuzozez://path?src=widget&ws=AT_RISK#top';
  const stop = startWidgetAnalytics();
  await settle();
  sendUrl('vuzozez://path?src=notification&ws=AT_RISK');
  setAppState('active');
  await settle();
  // Sorted, because the launch link and the stored count are read side by side and either may be
  // reported first. The notification's link adds nothing, and neither does the flush on "active",
  // as the count has already been taken.
  expect(capture.mock.calls.toSorted()).toEqual([['widget_added'], ['widget_clicked', { state: 'AT_RISK' }]]);
  stop();
});

// Besides two good links: no query, a source in the wrong case, a name that exists only on the
// prototype, and an escape that cannot be decoded.
it.each([
  ['vuzozez://path-day?challengeId=c1&dayIndex=2&src=widget&ws=PENDING', 'PENDING'],
  ['vuzozez://?src=widget&ws=NO_DATA', 'NO_DATA'],
  ['vuzozez://path', null],
  ['vuzozez://path?src=Widget&ws=PENDING', null],
  ['vuzozez://path?src=widget&ws=toString', null],
  ['vuzozez://path?src=widget&ws=PENDING&x=%', null],
])('reads %s as %p', (url, state) => {
  expect(widgetStateFromUrl(url)).toBe(state);
});

it('hands the launcher a new timetable when the app is left, unless the icon is being tried out', async () => {
  launcher.icon = 'sulk';
  const stop = startAppIconSync();
  await settle();
  setAppState('background');
  await settle();
  // From here on, leaving the app must not hand over a timetable, so the second 'background' adds
  // no entry to the schedules.
  setDebugIconLock(true);
  setAppState('active');
  setAppState('background');
  await settle();
  expect(launcher.schedules.map(({ isInBackground }) => isInBackground)).toEqual([false, true]);
  expect(launcher.schedules[0]?.timetable.map(({ icon }) => icon)).toContain('angry');
  // The start and the return each report the icon; the lock does not hold that back.
  expect(capture.mock.calls).toEqual([
    ['app_icon_opened', { icon: 'sulk' }],
    ['app_icon_opened', { icon: 'sulk' }],
  ]);
  stop();
});
