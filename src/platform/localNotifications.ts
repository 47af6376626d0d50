import Constants, { ExecutionEnvironment } from 'expo-constants';
import { isDevice } from 'expo-device';
import type * as ExpoNotifications from 'expo-notifications';
import { isPushMessage } from './pushMessages';

export interface LocalNotifications {
  getPermission(): Promise<NotificationPermission>;
  requestPermission(): Promise<NotificationPermission>;
  createChannel(channel: NotificationChannel): Promise<void>;
  deleteChannel(id: string): Promise<void>;
  schedule(notification: ScheduledNotification): Promise<void>;
  cancel(identifier: string): Promise<void>;
  /** Shows reminders that come while the app is open like all others. Push messages stay unseen then. */
  showInForeground(): void;
  /** Tells each reminder that the learner taps, the one that started the app first; returns the stop function. */
  onOpened(listener: (opened: OpenedNotification) => void): () => void;
}

export interface OpenedNotification {
  identifier: string;
  data: Record<string, unknown>;
}

export interface NotificationPermission {
  status: 'granted' | 'undetermined' | 'denied';
  canAskAgain: boolean;
}

export interface NotificationChannel {
  id: string;
  name: string;
  description: string;
  /** A file among the app's sounds. */
  sound: string;
  /** Waits and vibrations in turn, in milliseconds. */
  vibrationPattern: number[];
  lightColor: string;
}

export interface ScheduledNotification {
  identifier: string;
  channelId: string;
  title: string;
  body: string;
  data?: Record<string, string>;
  /** Every day at this time of the device, or once. */
  when: { hour: number; minute: number } | { atMs: number };
}

/** The host app for previews has no notifications of its own. */
export const areNativeNotificationsSupported = (): boolean =>
  Constants.executionEnvironment !== ExecutionEnvironment.StoreClient;

export const isPhysicalDevice: boolean = isDevice;

let loading: Promise<LocalNotifications | null> | undefined;

/** Null where there are none; a failure is not tried again. */
export function loadNotificationsModule(): Promise<LocalNotifications | null> {
  if (!areNativeNotificationsSupported()) return Promise.resolve(null);
  loading ??= import('expo-notifications').then(wrap, () => null);
  return loading;
}

function wrap(expo: typeof ExpoNotifications): LocalNotifications {
  let lastOpenedAt = 0;
  const toPermission = (answer: ExpoNotifications.NotificationPermissionsStatus): NotificationPermission => ({
    status: answer.granted ? 'granted' : answer.status,
    canAskAgain: answer.canAskAgain,
  });
  return {
    getPermission: async () => toPermission(await expo.getPermissionsAsync()),
    requestPermission: async () => toPermission(await expo.requestPermissionsAsync()),
    async createChannel({ id, ...channel }) {
      await expo.setNotificationChannelAsync(id, { ...channel, importance: expo.AndroidImportance.HIGH });
    },
    deleteChannel: (id) => expo.deleteNotificationChannelAsync(id),
    async schedule({ identifier, channelId, title, body, data, when }) {
      await expo.scheduleNotificationAsync({
        identifier,
        content: { title, body, data },
        trigger:
          'atMs' in when
            ? { type: expo.SchedulableTriggerInputTypes.DATE, date: when.atMs, channelId }
            : { type: expo.SchedulableTriggerInputTypes.DAILY, ...when, channelId },
      });
    },
    cancel: (identifier) => expo.cancelScheduledNotificationAsync(identifier),
    showInForeground: () =>
      expo.setNotificationHandler({
        async handleNotification({ request }) {
          const isShown = !isPushMessage(request);
          return {
            shouldShowBanner: isShown,
            shouldShowList: isShown,
            shouldPlaySound: isShown,
            shouldSetBadge: false,
          };
        },
      }),
    onOpened(listener) {
      const tell = ({ notification: { date, request } }: ExpoNotifications.NotificationResponse) => {
        // The one that started the app may come both ways.
        if (isPushMessage(request) || date === lastOpenedAt) return;
        lastOpenedAt = date;
        listener({ identifier: request.identifier, data: request.content.data ?? {} });
      };
      const launching = expo.getLastNotificationResponse();
      if (launching) tell(launching);
      const subscription = expo.addNotificationResponseReceivedListener(tell);
      return () => subscription.remove();
    },
  };
}
