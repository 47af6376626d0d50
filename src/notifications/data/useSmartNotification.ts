/*
 * Replans the reminders when the app comes to the front, when it leaves it, and when the
 * conditions for them become true. Returning waits for a short delay, leaving acts at once, and
 * both end in `resyncNow`, which checks the stores again and drops calls that follow too closely.
 * Beside this, the hook offers the permission once and opens the details page of a film whose
 * reminder was tapped. Timer and last start live in refs, since changing them needs no render.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { mediaDetailsHref } from '@/catalog/model/mediaDetailsHref';
import { useAuthStore } from '@/core/session/authStore';
import { useUserDatabase } from '@/core/userDatabase';
import { showAlert } from '@/platform/alert';
import { getAppState, onAppStateChange } from '@/platform/appState';
import {
  areNativeNotificationsSupported,
  isPhysicalDevice,
  loadNotificationsModule,
  type OpenedNotification,
} from '@/platform/localNotifications';
import { useAppStore } from '@/shell/preferences/appStore';
import { ensureNotificationPermissions, getNotificationPermissionStatus } from './permission';
import { ensureNokaRemindersChannel, rescheduleSmartDailyNotification, SMART_DAILY_NOTIFICATION_ID } from './reminders';

const RESYNC_DELAY_MS = 800;

/** Keeps the reminders true while the app is used, and offers them once to a learner whom nobody has asked yet. */
export function useSmartNotification(): void {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const { t } = useTranslation();
  const isReady = useIsReminderWanted();
  const hasSeenOffer = useAppStore((state) => state.hasSeenNotificationPermissionPrompt);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const lastStart = useRef(0);

  const resyncNow = useEffectEvent(() => {
    // A start at 10,000 ms drops a call at 10,500 and lets one at 10,800 through. The time is
    // noted only when a run is really asked for, so a call dropped here does not push the next one
    // back.
    if (!isReminderWantedNow() || Date.now() - lastStart.current < RESYNC_DELAY_MS) return;
    lastStart.current = Date.now();
    void rescheduleSmartDailyNotification({ db, queryClient, isAuthenticated: true, isDailyReminderEnabled: true });
  });
  const resyncLater = useEffectEvent(() => {
    // Each new request replaces the one waiting, so several in a row lead to one run.
    clearTimeout(timer.current);
    timer.current = setTimeout(() => resyncNow(), RESYNC_DELAY_MS);
  });

  useEffect(() => {
    if (!areNativeNotificationsSupported()) return;
    void prepareNotifications();
    let previous = getAppState();
    const stop = onAppStateChange((state) => {
      // Leaving does not wait for the timer, since JavaScript timers may stand still in the
      // background. On iOS the way out goes from active over inactive to background; only its
      // first step has `previous` at active, so the second does nothing.
      if (state === 'active') resyncLater();
      else if (previous === 'active') resyncNow();
      previous = state;
    });
    return () => {
      stop();
      clearTimeout(timer.current);
    };
  }, []);

  useEffect(() => {
    if (isReady) resyncLater();
  }, [isReady]);

  const offer = useEffectEvent(() => {
    // Noted as the offer is shown, not when it is answered, so that closing the app without a
    // choice does not bring it back.
    useAppStore.getState().setHasSeenNotificationPermissionPrompt(true);
    const enable = async () => {
      // The run goes through `resyncNow`, so a learner who has signed out before answering gets no
      // reminders.
      if (await ensureNotificationPermissions()) resyncNow();
    };
    showAlert(t('notifications.permission.promptTitle'), t('notifications.permission.promptBody'), [
      { text: t('notifications.permission.notNow'), style: 'cancel' },
      { text: t('notifications.permission.enable'), onPress: () => void enable() },
    ]);
  });
  useEffect(() => {
    if (!isReady || hasSeenOffer) return;
    // The status arrives later; if sign-in, setting or offer has changed by then, or the screen is
    // gone, the answer is ignored.
    let isCurrent = true;
    void getNotificationPermissionStatus().then((status) => {
      if (isCurrent && status === 'undetermined') offer();
    });
    return () => {
      isCurrent = false;
    };
  }, [isReady, hasSeenOffer, t]);

  useReminderTaps();
}

/** Opens the film that the daily reminder has named. Whoever has signed out since then only comes back to the app. */
function useReminderTaps(): void {
  const router = useRouter();
  const hasHydrated = useAppStore((state) => state.hasHydrated);
  const hasBootstrapped = useAuthStore((state) => state.hasBootstrapped);
  // Until both stores are settled, a signed-in learner could pass for signed out, and the tap
  // would be lost.
  const isSettled = hasHydrated && hasBootstrapped;
  const open = useEffectEvent(({ identifier, data: { videoId } }: OpenedNotification) => {
    // The streak reminder carries another identifier, and a daily one about cards has no
    // `videoId`; both merely bring the app forward.
    if (identifier !== SMART_DAILY_NOTIFICATION_ID || typeof videoId !== 'string') return;
    if (useAuthStore.getState().isAuthenticated) router.push(mediaDetailsHref('movie', videoId));
  });
  useEffect(() => {
    if (!isSettled) return;
    let isGone = false;
    let stop: (() => void) | undefined;
    void loadNotificationsModule().then((notifications) => {
      // If the effect was cleaned up while the module loaded, no listener is added, for nobody
      // would remove it. Otherwise `stop` is kept for the cleanup below.
      if (!isGone) stop = notifications?.onOpened((opened) => open(opened));
    });
    return () => {
      isGone = true;
      stop?.();
    };
  }, [isSettled]);
}

function useIsReminderWanted(): boolean {
  const hasHydrated = useAppStore((state) => state.hasHydrated);
  const isEnabled = useAppStore((state) => state.isDailyReminderEnabled);
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  return areNativeNotificationsSupported() && isPhysicalDevice && hasHydrated && isEnabled && isAuthenticated;
}

/**
 * The same conditions as in the hook above, read straight from the stores, because a timer or an
 * answered alert comes later than the render that set it up. A condition added to one belongs in
 * the other.
 */
function isReminderWantedNow(): boolean {
  const { hasHydrated, isDailyReminderEnabled } = useAppStore.getState();
  const { isAuthenticated } = useAuthStore.getState();
  return (
    areNativeNotificationsSupported() && isPhysicalDevice && hasHydrated && isAuthenticated && isDailyReminderEnabled
  );
}

async function prepareNotifications(): Promise<void> {
  try {
    (await loadNotificationsModule())?.showInForeground();
    await ensureNokaRemindersChannel();
  } catch {
    // The channel is made again before the first reminder.
  }
}
