/*
 * Drives the whole screen through fakes of the phone, the notification permission and the router,
 * from the first explanation to a running bubble. A test changes the shared phone object, brings
 * the app to the front again and checks what is shown, which native calls were made and which
 * events were sent. That object outlives a test, so its first state is copied once and put back
 * before each one.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { analytics } from '@/core/analytics/analytics';
import { useAuthStore } from '@/core/session/authStore';
import { useBubblePromptStore } from '@/mascot/data/bubblePrompt';
import { android } from '@/platform/fakes/androidVersion';
import { setAppState } from '@/platform/fakes/appState';
import { bubbleCalls, phone } from '@/platform/fakes/bubblePhone';
import { notificationCentre } from '@/platform/fakes/localNotifications';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAppStore } from '@/shell/preferences/appStore';
import * as bubbleService from '../data/bubbleService';
import { BubbleScreen } from './BubbleScreen';

jest.mock('@/platform/nokaBubble', () => jest.requireActual('@/platform/fakes/bubblePhone'));
// Reads the permission from the fake notification centre. Only the status check waits for
// mockDelay; the request does not, which lets a test grant the permission while an earlier check
// still hangs.
jest.mock('@/notifications/data/permission', () => {
  const { loadNotificationsModule } = jest.requireActual('@/platform/fakes/localNotifications');
  return {
    async getNotificationPermissionStatus() {
      await mockDelay;
      return (await (await loadNotificationsModule()).getPermission()).status;
    },
    ensureNotificationPermissions: async () =>
      (await (await loadNotificationsModule()).requestPermission()).status === 'granted',
  };
});
/**
 * Undefined lets the check go on at once. Jest lifts the mocks above this line and lets their
 * factories use outer variables whose names begin with "mock", so the prefix has to stay.
 */
let mockDelay: Promise<void> | undefined;
const mockRouter = { canGoBack: () => true, back: jest.fn(), push: jest.fn() };
jest.mock('expo-router', () => ({
  useRouter: () => mockRouter,
  // Treats the screen as focused for as long as it is mounted, and runs the effect again when the
  // function changes.
  useFocusEffect: (effect: () => void) => require('react').useEffect(effect, [effect]),
}));
jest.mock('./BubbleDemo', () => ({ BubbleDemo: () => null }));
jest.mock('./LiveCaptionsCard', () => ({ LiveCaptionsCard: () => null }));

const texts = en.bubble;
const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
const capture = jest.spyOn(analytics, 'capture').mockImplementation();
/**
 * Shortens an event to one line: the first 16 characters of its name go and its values follow, as
 * in 'permission_shown overlay'.
 */
const events = () => capture.mock.calls.map(([name, data]) => `${name.slice(16)} ${Object.values(data ?? {}).join()}`);
const initialPhone = { ...phone };
/**
 * Waits 10 ms on the real clock, which gives the chains of promises behind a press or a return
 * time to finish.
 */
const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 10)));
const sees = (text: string) => expect(screen.getByText(text)).toBeOnTheScreen();
async function press(name: string) {
  fireEvent.press(screen.getByRole('button', { name }));
  await settle();
}
/** Changes something in the system's settings, or over another app. */
async function comeBackWith(change: Partial<typeof phone>) {
  // Changes the object in place, because the mocked phone module holds the same one.
  Object.assign(phone, change);
  act(() => setAppState('active'));
  await settle();
}
async function open() {
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <BubbleScreen />
    </SafeAreaProvider>,
  );
  await settle();
}

beforeAll(() => appI18n.changeLanguage('en'));
beforeEach(() => {
  useAppStore.setState({ language: 'en' });
  Object.assign(phone, initialPhone);
  android.apiLevel = 34;
  notificationCentre.permission = { status: 'undetermined', canAskAgain: true };
  useAuthStore.getState().setSession({ session: { id: 's' }, user: { id: 'u' } });
  // Emptied in place, since the fake goes on writing to this very array.
  bubbleCalls.length = 0;
  mockRouter.back.mockClear();
  capture.mockClear();
});

it('leads through every permission of a Xiaomi phone to the running bubble', async () => {
  Object.assign(phone, { miui: true, maker: 'xiaomi' });
  await open();
  expect(useBubblePromptStore.getState().done).toBe(true);
  await press(texts.start);
  sees('Step 1 of 4');
  await press(texts.openSettings);
  await comeBackWith({}); // without having allowed it
  sees(texts.overlayTitle);
  await comeBackWith({ overlay: true });
  sees('Step 2 of 4');
  // The answer comes inside the app, so the next step appears without a return from the settings.
  await press(texts.allow);
  sees('Step 3 of 4');
  await press(texts.openSettings);
  await press(texts.miuiDone);
  sees(texts.batteryBodyXiaomi);
  await press(texts.openSettings);
  await comeBackWith({ battery: true });
  sees(texts.readyTitle);
  // The notification request goes through another module and leaves no call here. The start at the
  // end needed no press of its own: it followed the last permission.
  expect(bubbleCalls).toEqual(['settings: overlay', 'settings: miui', 'settings: battery', 'start']);
  expect(events()).toEqual([
    'permission_shown intro',
    'permission_shown overlay',
    'permission_granted overlay',
    'permission_shown notifications',
    'permission_granted notifications',
    'permission_shown miui',
    'permission_granted miui',
    'permission_shown battery',
    'permission_granted battery',
  ]);

  // Sent away over another app, it stays away until the learner wants it again.
  await comeBackWith({ running: false });
  // All permissions are still there, yet coming back does not start the bubble again; that takes
  // the press below.
  expect(phone.running).toBe(false);
  await press(texts.start);
  expect(phone.running).toBe(true);
  await press(texts.ok);
  expect(mockRouter.back).toHaveBeenCalled();
});

it('starts at once where nothing is missing, and counts what the learner leaves out as passed', async () => {
  Object.assign(phone, { overlay: true });
  notificationCentre.permission = { status: 'denied', canAskAgain: false };
  await open();
  await press(texts.start);
  // Overlay is granted already, so the first step shown is the second of three; it keeps its
  // number although the first was skipped.
  sees('Step 2 of 3');
  await press(texts.notNow);
  sees(texts.batteryBody);
  await press(texts.notNow);
  sees(texts.readyTitle);
  screen.unmount();

  // Up to Android 12 nobody is asked about notifications.
  android.apiLevel = 32;
  // The notification status is still 'denied' from above, but at API level 32 it holds nothing up:
  // the press leads straight to the start. With canStart false that start fails, and coming back
  // to the app tries again.
  Object.assign(phone, { battery: true, running: false, canStart: false });
  bubbleCalls.length = 0;
  await open();
  await press(texts.start);
  expect(bubbleCalls).toEqual(['start']);
  expect(screen.queryByRole('button', { name: texts.start })).toBeNull();
  await comeBackWith({ canStart: true }); // the phone refused at first
  sees(texts.readyTitle);
});

it('takes a bubble that is still coming up for no bubble that was sent away', async () => {
  Object.assign(phone, { overlay: true, battery: true });
  await open();
  await press(texts.start);
  // The service says "not running" throughout, as it may while a bubble that was just asked for is
  // still coming up.
  const isRunning = jest.spyOn(bubbleService, 'isBubbleRunning').mockReturnValue(false);
  let answer = () => {};
  // The promise runs its function at once, so answer is already the real resolver when it is
  // called further down. Until then the look at the phone hangs, and the bubble is started in the
  // meantime.
  mockDelay = new Promise((resolve) => (answer = resolve));
  act(() => setAppState('active')); // the system's question is answered, and the phone is looked at
  await press(texts.allow);
  expect(bubbleCalls).toEqual(['start']);
  await act(async () => answer());
  await settle();
  sees(texts.readyTitle);
  mockDelay = undefined;
  isRunning.mockRestore();
});

it('turns off a bubble that runs, and asks who is signed out to sign in', async () => {
  phone.running = true;
  await open();
  fireEvent.press(screen.getByRole('switch', { name: texts.autoPause }));
  expect(phone.autoPause).toBe(false);
  // Opening the screen on a running bubble and changing the pause setting send no events; the
  // first comes when turning off leads back to the introduction.
  expect(capture).not.toHaveBeenCalled();
  await press(texts.turnOff);
  expect(bubbleCalls).toEqual(['stop']);
  sees(texts.point1);

  act(() => useAuthStore.getState().clearSession());
  expect(events()).toEqual(['permission_shown intro', 'login_shown intro']);
  await press(texts.signIn);
  expect(mockRouter.push).toHaveBeenCalledWith('/auth');
});

it('is no screen on a phone without the bubble', async () => {
  jest.replaceProperty(bubbleService, 'isBubbleAvailable', false);
  await open();
  expect(mockRouter.back).toHaveBeenCalledTimes(1);
  expect(screen.queryByText(texts.title)).toBeNull();
  // Also takes away the spy on analytics.capture, which the tests above rely on, so this one has
  // to stay last.
  jest.restoreAllMocks();
});
