import { loadNotificationsModule } from '@/platform/localNotifications';

/** "undetermined" until the system has asked the learner. */
export async function getNotificationPermissionStatus(): Promise<'granted' | 'undetermined' | 'denied'> {
  const notifications = await loadNotificationsModule();
  return notifications ? (await notifications.getPermission()).status : 'denied';
}

/** Asks for leave to notify where the system still lets the app ask; false where there is none to be had. */
export async function ensureNotificationPermissions(): Promise<boolean> {
  const notifications = await loadNotificationsModule();
  if (!notifications) return false;
  const { status, canAskAgain } = await notifications.getPermission();
  if (status === 'granted' || !canAskAgain) return status === 'granted';
  return (await notifications.requestPermission()).status === 'granted';
}
