import type * as FirebaseMessaging from '@react-native-firebase/messaging';

export interface PushMessages {
  /** What the backend sends messages to; empty when there is none. */
  getToken(): Promise<string>;
  onTokenRefresh(listener: (token: string) => void): () => void;
  /** A message that brought the app back from the background. */
  onOpened(listener: (data: Record<string, string>) => void): () => void;
  /** The data of the message that started the app, if one did. */
  getLaunchingMessage(): Promise<Record<string, string> | null>;
  /** Messages that arrive while the app is open. */
  onForegroundMessage(listener: () => void): () => void;
}

let loaded: PushMessages | undefined;

/** Fails in a build without the service's settings; the next call tries again. */
export async function loadPushMessages(): Promise<PushMessages | null> {
  loaded ??= wrap(await import('@react-native-firebase/messaging'));
  return loaded;
}

function wrap(firebase: typeof FirebaseMessaging): PushMessages {
  const messaging = firebase.getMessaging();
  const dataOf = (message: FirebaseMessaging.RemoteMessage) => textsOf(message.data);
  return {
    getToken: () => firebase.getToken(messaging),
    onTokenRefresh: (listener) => firebase.onTokenRefresh(messaging, listener),
    onOpened: (listener) => firebase.onNotificationOpenedApp(messaging, (message) => listener(dataOf(message))),
    async getLaunchingMessage() {
      const message = await firebase.getInitialNotification(messaging);
      return message?.data ? dataOf(message) : null;
    },
    onForegroundMessage: (listener) => firebase.onMessage(messaging, listener),
  };
}

const textsOf = (data: object = {}): Record<string, string> =>
  Object.fromEntries(Object.entries(data).filter(([, value]) => typeof value === 'string'));
