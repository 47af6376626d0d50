import { loadNotificationsModule } from '@/platform/localNotifications';
import { useAppStore } from '@/shell/preferences/appStore';

/** "undetermined" until the learner has been asked: Android itself says "denied" from the start. */
export async function getNotificationPermissionStatus(): Promise<'granted' | 'undetermined' | 'denied'> {
  const notifications = await loadNotificationsModule();
  if (!notifications) return 'denied';
  const { status, canAskAgain } = await notifications.getPermission();
  const wasAsked = useAppStore.getState().hasSeenNotificationPermissionPrompt;
  return status === 'denied' && canAskAgain && !wasAsked ? 'undetermined' : status;
}

let asking: Promise<boolean> | null = null;

/**
 * Asks for leave to notify where the system still lets the app ask; false where there is none to be had. Only for what the
 * learner has just done, never for work in the background: Android takes the second "no" for the last.
 */
export function ensureNotificationPermissions(): Promise<boolean> {
  asking ??= ask().finally(() => {
    asking = null;
  });
  return asking;
}

async function ask(): Promise<boolean> {
  const notifications = await loadNotificationsModule();
  if (!notifications) return false;
  const { status, canAskAgain } = await notifications.getPermission();
  if (status === 'granted' || !canAskAgain) return status === 'granted';
  useAppStore.getState().setHasSeenNotificationPermissionPrompt(true);
  return (await notifications.requestPermission()).status === 'granted';
}
