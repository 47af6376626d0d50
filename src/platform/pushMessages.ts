import type * as ExpoNotifications from 'expo-notifications';
import { keyValueStore } from './keyValueStore';

export interface PushMessages {
  /** What the backend sends messages to; empty when there is none. Fails while Google is out of reach. */
  getToken(): Promise<string>;
  onTokenRefresh(listener: (token: string) => void): () => void;
  /** A message that brought the app back from the background. */
  onOpened(listener: (data: Record<string, string>) => void): () => void;
  /** The data of the message that started the app, if one did. */
  getLaunchingMessage(): Promise<Record<string, string> | null>;
}

/** The last messages that were opened, a line each. */
const OPENED_KEY = 'noka-opened-push-messages';
const KEPT = 20;

let loading: Promise<PushMessages | null> | undefined;

/** After a failure the next call tries again. */
export function loadPushMessages(): Promise<PushMessages | null> {
  loading ??= load().catch((error: unknown) => {
    loading = undefined;
    throw error;
  });
  return loading;
}

async function load(): Promise<PushMessages> {
  const expo = await import('expo-notifications');
  let opened = (await keyValueStore.getItem(OPENED_KEY).catch(() => null))?.split('\n') ?? [];
  /** Android tells of the message that started the app whenever it builds the app anew: only the first time counts. */
  const open = ({ notification: { date, request } }: ExpoNotifications.NotificationResponse) => {
    const message = `${request.identifier} ${date}`;
    if (!isPushMessage(request) || opened.includes(message)) return null;
    opened = [...opened, message].slice(-KEPT);
    keyValueStore.setItem(OPENED_KEY, opened.join('\n')).catch(() => undefined);
    return textsOf(request.content.data);
  };
  return {
    getToken: async () => textOf((await expo.getDevicePushTokenAsync()).data),
    onTokenRefresh(listener) {
      const subscription = expo.addPushTokenListener(({ data }) => listener(textOf(data)));
      return () => subscription.remove();
    },
    onOpened(listener) {
      const subscription = expo.addNotificationResponseReceivedListener((response) => {
        const data = open(response);
        if (data) listener(data);
      });
      return () => subscription.remove();
    },
    async getLaunchingMessage() {
      const response = expo.getLastNotificationResponse();
      return response && open(response);
    },
  };
}

/** Else it is a reminder of the app's own. */
export const isPushMessage = ({ trigger }: ExpoNotifications.NotificationRequest): boolean =>
  trigger !== null && 'type' in trigger && trigger.type === 'push';

const textOf = (token: unknown): string => (typeof token === 'string' ? token : '');

const textsOf = (data: object = {}): Record<string, string> =>
  Object.fromEntries(Object.entries(data).filter(([, value]) => typeof value === 'string'));
