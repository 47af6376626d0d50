/*
 * Plays the notification system of a phone in memory. The app loads `centre` through
 * `loadNotificationsModule` and works on it, while tests set and read the same state in
 * `notificationCentre`. A tap goes from `tapNotification` to the listeners that `onOpened` added.
 */
import type {
  LocalNotifications,
  NotificationPermission,
  OpenedNotification,
  ScheduledNotification,
} from '../localNotifications';

/** The fake phone's notifications, as the system holds them. */
export const notificationCentre = {
  isSupported: true,
  permission: { status: 'granted', canAskAgain: true } as NotificationPermission,
  /** What the learner says when the system asks. */
  answer: 'granted' as 'granted' | 'denied',
  questions: 0,
  channels: new Set<string>(),
  scheduled: new Map<string, ScheduledNotification>(),
  opened: new Set<(opened: OpenedNotification) => void>(),
};

/** The learner taps a reminder that has come. */
export function tapNotification(identifier: string) {
  // An identifier that isn't scheduled still reaches the listeners, with empty data.
  const data = notificationCentre.scheduled.get(identifier)?.data ?? {};
  for (const tell of [...notificationCentre.opened]) tell({ identifier, data });
}

export const areNativeNotificationsSupported = () => notificationCentre.isSupported;
export const isPhysicalDevice = true;

const centre: LocalNotifications = {
  getPermission: async () => notificationCentre.permission,
  async requestPermission() {
    notificationCentre.questions += 1;
    // One question uses up the right to ask: `canAskAgain` turns false even when the answer is
    // 'granted'. The object is replaced, so a permission read earlier keeps its old values.
    notificationCentre.permission = { status: notificationCentre.answer, canAskAgain: false };
    return notificationCentre.permission;
  },
  createChannel: async ({ id }) => void notificationCentre.channels.add(id),
  deleteChannel: async (id) => void notificationCentre.channels.delete(id),
  // The identifier is the key, so scheduling it again replaces the earlier notification.
  schedule: async (notification) => void notificationCentre.scheduled.set(notification.identifier, notification),
  cancel: async (identifier) => void notificationCentre.scheduled.delete(identifier),
  showInForeground() {},
  onOpened(listener) {
    notificationCentre.opened.add(listener);
    return () => void notificationCentre.opened.delete(listener);
  },
};

/**
 * Support is checked at each load; a `centre` loaded earlier goes on working after `isSupported`
 * turns false.
 */
export const loadNotificationsModule = async () => (notificationCentre.isSupported ? centre : null);
