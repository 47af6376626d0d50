/*
 * Joins the stored setting of the daily reminder with the phone's permission and carries out a
 * change of it. Switching off stores the choice, cancels the reminders and tells the backend.
 * Switching on needs the permission first, then stores, tells the backend and, for a signed-in
 * learner, plans the reminders.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { useAuthStore } from '@/core/session/authStore';
import { useUserDatabase } from '@/core/userDatabase';
import { showAlert } from '@/platform/alert';
import { openAppSettings } from '@/platform/links';
import { useAppStore } from '@/shell/preferences/appStore';
import { flushPendingNotifPrefsSync, syncDailyScenePref } from './notificationPrefs';
import { ensureNotificationPermissions, useMayNotify } from './permission';
import { cancelAllSmartNotifications, rescheduleSmartDailyNotification } from './reminders';

/** The evening reminder: whether it comes, for which the phone has to let it, and what follows from a change. */
export function useReminderSwitch() {
  const { t } = useTranslation();
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const isWanted = useAppStore((state) => state.isDailyReminderEnabled);
  const mayNotify = useMayNotify();
  const setEnabled = useAppStore((state) => state.setDailyReminderEnabled);

  // An earlier "no" may not have reached the backend yet.
  useEffect(() => {
    if (isAuthenticated) void flushPendingNotifPrefsSync();
  }, [isAuthenticated]);

  async function change(wanted: boolean): Promise<void> {
    if (!wanted) {
      // Stored before the cancellation is awaited, so that a resync starting meanwhile already
      // reads the setting as off.
      setEnabled(false);
      await cancelAllSmartNotifications();
      void syncDailyScenePref(false);
      return;
    }
    // Without permission the stored setting stays as it was, and the learner is offered the way to
    // the phone's settings.
    if (!(await ensureNotificationPermissions())) {
      showAlert(t('notifications.permission.deniedTitle'), t('notifications.permission.deniedBody'), [
        { text: t('notifications.permission.notNow'), style: 'cancel' },
        { text: t('notifications.permission.openSettings'), onPress: () => void openAppSettings() },
      ]);
      return;
    }
    setEnabled(true);
    void syncDailyScenePref(true);
    if (!isAuthenticated) return;
    // `true` is given outright, because `isWanted` still holds the value from the render in which
    // this function was made.
    await rescheduleSmartDailyNotification({ db, queryClient, isAuthenticated, isDailyReminderEnabled: true });
  }

  // The setting can be on while the phone forbids notifications; the switch then shows off.
  return { isOn: isWanted && mayNotify, change };
}
