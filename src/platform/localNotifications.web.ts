/*
 * Answers the reminder interface in a browser. Only the two permission calls reach the
 * Notification API, and the rest resolve or return without effect, so callers need no branch for
 * the web.
 */
import type { LocalNotifications, NotificationPermission } from './localNotifications';

// A browser asks for leave like a phone, but can't remind anybody while the page is closed: nothing is scheduled.

export const areNativeNotificationsSupported = (): boolean => 'Notification' in globalThis;
export const isPhysicalDevice = false;

/**
 * "default" means that the learner has not decided. A granted answer also gives canAskAgain false,
 * so read the status first.
 */
const toPermission = (answer: globalThis.NotificationPermission): NotificationPermission => ({
  status: answer === 'default' ? 'undetermined' : answer,
  canAskAgain: answer === 'default',
});

const browserNotifications: LocalNotifications = {
  getPermission: async () => toPermission(Notification.permission),
  requestPermission: async () => toPermission(await Notification.requestPermission()),
  createChannel: async () => undefined,
  deleteChannel: async () => undefined,
  schedule: async () => undefined,
  cancel: async () => undefined,
  showInForeground: () => undefined,
  // The listener is dropped, but callers still get a stop function to call.
  onOpened: () => () => undefined,
};

export const loadNotificationsModule = async (): Promise<LocalNotifications | null> =>
  areNativeNotificationsSupported() ? browserNotifications : null;
