import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { putApiV1MeFcmToken } from '@/api/notifications';
import { sendRequest } from '@/api/sendRequest';
import { analytics } from '@/core/analytics/analytics';
import { logger } from '@/core/logger';
import { createQueue } from '@/core/queue';
import { useAuthStore } from '@/core/session/authStore';
import { uploadOnReturn } from '@/core/sync/online';
import { BUILD_NUMBER, VERSION_NAME } from '@/platform/appInfo';
import { onAppStateChange } from '@/platform/appState';
import { areNativeNotificationsSupported } from '@/platform/localNotifications';
import { loadPushMessages, type PushMessages } from '@/platform/pushMessages';
import { useAppStore } from '@/shell/preferences/appStore';
import type { PushNotificationData } from '../model/notificationAction';
import { handleNotificationAction } from './handleNotificationAction';
import { flushPendingNotifPrefsSync } from './notificationPrefs';
import { getNotificationPermissionStatus } from './permission';

const UUID = /^[0-9a-f]{8}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{4}-[0-9a-f]{12}$/i;

/** While a learner is signed in: tells the backend where to send messages, and does what an opened one asks for. */
export function useFcmRegistration(): void {
  const router = useRouter();
  const hasHydrated = useAppStore((state) => state.hasHydrated);
  const hasBootstrapped = useAuthStore((state) => state.hasBootstrapped);
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const isActive = hasHydrated && hasBootstrapped && isAuthenticated;

  const open = useEffectEvent((data: PushNotificationData, coldStart: boolean) => {
    pushAnalytics.opened({
      templateKey: data.type,
      groupPushId: data.groupPushId,
      hasQueueId: Boolean(data.qid),
      coldStart,
    });
    void reportPushOpenedToBackend(data.qid);
    void handleNotificationAction(router, data);
  });

  // The message that started the app is done with once, and is of no concern to a learner who signs in later.
  const isLaunchOver = useRef(false);
  const isSignedOut = useAuthStore((state) => state.bootstrapStatus === 'ready' && !state.isAuthenticated);
  useEffect(() => {
    if (isSignedOut) isLaunchOver.current = true;
  }, [isSignedOut]);
  const openLaunching = useEffectEvent((data: PushNotificationData) => {
    if (isLaunchOver.current) return;
    isLaunchOver.current = true;
    open(data, true);
  });

  useEffect(() => {
    if (!isActive) return;
    const stopOpened = startListening(async () =>
      subscribeFcmOpened({ onOpened: (data) => open(data, false), onLaunch: (data) => openLaunching(data) }),
    );
    const stopRegistering = startListening(registerDevice);
    const stopAppState = onAppStateChange((state) => {
      if (state === 'active') void flushPendingNotifPrefsSync();
    });
    return () => {
      stopOpened();
      stopRegistering();
      stopAppState();
    };
  }, [isActive]);
}

/** A learner can be back before the backend has heard that they left: then it must not hear of that last. */
const inOrder = createQueue();

/** Ends the push messages to this device, in the name of the learner who has left. */
export async function unregisterFcmOnLogout(headers: { Authorization: string }): Promise<void> {
  try {
    await inOrder(() => sendRequest('DELETE /api/v1/me/fcm-token', {}, { headers }));
  } catch (error) {
    logger.warn('fcm', 'Failed to clear FCM token on backend', error);
  }
}

interface Opened {
  templateKey?: string;
  groupPushId?: string;
  hasQueueId: boolean;
  coldStart: boolean;
}

const pushAnalytics = {
  opened: ({ templateKey, groupPushId, hasQueueId, coldStart }: Opened) =>
    analytics.capture('push_opened', {
      template_key: templateKey || 'unknown',
      ...(groupPushId && { group_push_id: groupPushId }),
      has_qid: hasQueueId,
      cold_start: coldStart,
    }),
};

type Stop = () => void;

/** Undoes what `start` has begun, also when that comes about only after the end. */
function startListening(start: (isStopped: () => boolean) => Promise<Stop | null>): Stop {
  let isStopped = false;
  let stop: Stop | null = null;
  void start(() => isStopped).then((undo) => {
    if (isStopped) undo?.();
    else stop = undo;
  });
  return () => {
    isStopped = true;
    stop?.();
  };
}

async function registerDevice(isStopped: () => boolean): Promise<Stop | null> {
  await flushPendingNotifPrefsSync().catch(() => false);
  if (isStopped()) return null;
  const messages = await loadMessaging();
  if (!messages || isStopped()) return null;
  let stopFollowing: Stop | null = null;
  const follow = async () => {
    if ((await getNotificationPermissionStatus()) !== 'granted' || isStopped()) return;
    stopFollowing ??= startListening(async (isOver) => {
      const stop = await followToken(messages, isOver);
      if (!stop) stopFollowing = null; // there was no token: the next return is another try
      return stop;
    });
  };
  // The network may be back, and with it Google, who gives the token. The system's question and its settings are pages of
  // their own: the learner comes back from them.
  const stopReturning = uploadOnReturn(
    () => !isStopped(),
    () => void follow(),
  );
  return () => {
    stopReturning();
    stopFollowing?.();
  };
}

async function followToken(messages: PushMessages, isStopped: () => boolean): Promise<Stop | null> {
  const token = await getFcmDeviceToken(messages);
  if (!token || isStopped()) return null;
  await registerFcmTokenWithBackend(token).catch((error: unknown) =>
    logger.warn('fcm', 'Failed to register FCM token', error),
  );
  if (isStopped()) return null;
  return messages.onTokenRefresh((next) => {
    registerFcmTokenWithBackend(next).catch((error: unknown) =>
      logger.warn('fcm', 'Failed to refresh FCM token', error),
    );
  });
}

async function loadMessaging(): Promise<PushMessages | null> {
  if (!areNativeNotificationsSupported()) return null;
  try {
    return await loadPushMessages();
  } catch (error) {
    logger.warn('fcm', 'the push-messaging module failed to load', error);
    return null;
  }
}

async function getFcmDeviceToken(messages: PushMessages): Promise<string | null> {
  try {
    return (await messages.getToken()) || null;
  } catch (error) {
    logger.warn('fcm', 'getToken failed', error);
    return null;
  }
}

async function registerFcmTokenWithBackend(token: string): Promise<void> {
  const appVersion = getInstalledAppVersion();
  await inOrder(() => putApiV1MeFcmToken({ token, ...(appVersion && { appVersion }) }));
}

function getInstalledAppVersion(): string | null {
  const version = VERSION_NAME?.trim();
  const build = BUILD_NUMBER?.trim();
  return version ? `${version}${build ? `+${build}` : ''}` : null;
}

interface OpenedListeners {
  onOpened(data: PushNotificationData): void;
  /** The message that started the app, if one did. */
  onLaunch(data: PushNotificationData): void;
}

async function subscribeFcmOpened({ onOpened, onLaunch }: OpenedListeners): Promise<Stop | null> {
  const messages = await loadMessaging();
  if (!messages) return null;
  const stop = messages.onOpened(onOpened);
  void messages.getLaunchingMessage().then(
    (data) => data && onLaunch(data),
    () => undefined,
  );
  return stop;
}

async function reportPushOpenedToBackend(qid: string | undefined): Promise<void> {
  if (!qid || !UUID.test(qid)) return;
  try {
    await sendRequest('POST /api/v1/me/notifications/opened', { data: { qid } });
  } catch (error) {
    logger.warn('fcm', 'Failed to report push open', error);
  }
}
