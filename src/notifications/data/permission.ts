import { useEffect } from 'react';
import { create } from 'zustand';
import { onAppStateChange } from '@/platform/appState';
import { loadNotificationsModule, type NotificationPermission } from '@/platform/localNotifications';
import { useAppStore } from '@/shell/preferences/appStore';

/** What the phone has answered last. */
const usePermission = create(() => ({ isGranted: false }));

const note = (permission: NotificationPermission): NotificationPermission => {
  usePermission.setState({ isGranted: permission.status === 'granted' });
  return permission;
};

/** Whether the app may notify. The learner may change that in the phone's settings, and then comes back from there. */
export function useMayNotify(): boolean {
  useEffect(() => {
    void getNotificationPermissionStatus();
    return onAppStateChange((state) => {
      if (state === 'active') void getNotificationPermissionStatus();
    });
  }, []);
  return usePermission((state) => state.isGranted);
}

/** "undetermined" until the learner has been asked: Android itself says "denied" from the start. */
export async function getNotificationPermissionStatus(): Promise<'granted' | 'undetermined' | 'denied'> {
  const notifications = await loadNotificationsModule();
  if (!notifications) return 'denied';
  const { status, canAskAgain } = note(await notifications.getPermission());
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
  const { status, canAskAgain } = note(await notifications.getPermission());
  if (status === 'granted' || !canAskAgain) return status === 'granted';
  useAppStore.getState().setHasSeenNotificationPermissionPrompt(true);
  return note(await notifications.requestPermission()).status === 'granted';
}
