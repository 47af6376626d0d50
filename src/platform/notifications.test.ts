/*
 * Runs the real reminder and push modules together over one fake phone, to show that a tap reaches
 * just one of them, and once. Both listen to the same responses and sort them by trigger type. The
 * fake's storage and last tap outlive startApp, which loads the modules afresh, so a second call
 * acts as a restart of the app on the same device.
 */
import type { NotificationResponse } from 'expo-notifications';

/** The phone's side keeps the last tap for those who ask late. */
const mockPhone = {
  stored: new Map<string, string>(),
  lastTap: null as NotificationResponse | null,
  listeners: new Set<(response: NotificationResponse) => void>(),
  handler: null as null | { handleNotification: (notification: unknown) => Promise<{ shouldShowBanner: boolean }> },
  tap(response: NotificationResponse) {
    // Kept before anyone is told, so a tap with no listeners yet can still be read as the
    // launching one.
    this.lastTap = response;
    for (const tell of this.listeners) tell(response);
  },
};
jest.mock('./keyValueStore', () => ({
  keyValueStore: {
    getItem: async (key: string) => mockPhone.stored.get(key) ?? null,
    setItem: async (key: string, value: string) => void mockPhone.stored.set(key, value),
  },
}));
jest.mock('expo-notifications', () => ({
  getLastNotificationResponse: () => mockPhone.lastTap,
  addNotificationResponseReceivedListener(listener: (response: NotificationResponse) => void) {
    mockPhone.listeners.add(listener);
    return { remove: () => mockPhone.listeners.delete(listener) };
  },
  setNotificationHandler: (handler: typeof mockPhone.handler) => void (mockPhone.handler = handler),
}));

const notification = (identifier: string, type: 'push' | 'daily', data: object) =>
  ({
    notification: { date: 5, request: { identifier, trigger: { type }, content: { data } } },
  }) as NotificationResponse;
/**
 * The number under google.ttl is there to be dropped: only texts are passed on, which leaves {
 * screen: 'home' }.
 */
const message = notification('0:17', 'push', { screen: 'home', 'google.ttl': 60 });
const reminder = notification('noka-daily-reminder', 'daily', { videoId: 'm1' });

/** The app's scripts start, and listen as they do for a learner who is signed in. */
async function startApp() {
  mockPhone.listeners.clear();
  // Without this the modules would keep their loaded promise and list of opened messages in
  // memory, and the restart would not have to read them from storage.
  jest.resetModules();
  const { loadNotificationsModule } = require('./localNotifications') as typeof import('./localNotifications');
  const { loadPushMessages } = require('./pushMessages') as typeof import('./pushMessages');
  const [reminders, messages] = await Promise.all([loadNotificationsModule(), loadPushMessages()]);
  const opened: unknown[] = [];
  reminders?.onOpened(({ data }) => opened.push(['reminder', data]));
  messages?.onOpened((data) => opened.push(['message', data]));
  const launching = await messages?.getLaunchingMessage();
  if (launching) opened.push(['launching message', launching]);
  reminders?.showInForeground();
  return opened;
}

it('tells of each tap once, as a reminder or as a push message', async () => {
  mockPhone.tap(message);
  const opened = await startApp();
  // The same identifier and date give "0:17 5" again, which is already noted as opened, so nothing
  // is added.
  mockPhone.tap(message);
  mockPhone.tap(reminder);
  mockPhone.tap(notification('0:18', 'push', { screen: 'explore' }));
  expect(opened).toEqual([
    ['launching message', { screen: 'home' }],
    ['reminder', { videoId: 'm1' }],
    ['message', { screen: 'explore' }],
  ]);
  // The system ended the app meanwhile, and builds it anew with what once started it.
  mockPhone.lastTap = message;
  // Empty because "0:17 5" was stored in the first run, and the reminder side skips push messages.
  expect(await startApp()).toEqual([]);
});

it('shows reminders while the app is open, but no push messages', async () => {
  await startApp();
  const isShown = async (response: NotificationResponse) =>
    (await mockPhone.handler?.handleNotification(response.notification))?.shouldShowBanner;
  expect([await isShown(reminder), await isShown(message)]).toEqual([true, false]);
});
