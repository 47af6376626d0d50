import type { QueryClient } from '@tanstack/react-query';
import type { Db } from '@/platform/databaseTypes';

export function useSmartNotification(): void {}

/** "undetermined" until the system has asked the learner. */
export const getNotificationPermissionStatus = async (): Promise<'granted' | 'undetermined' | 'denied'> => 'denied';

/** Asks for leave to notify where the system still lets the app ask; false where there is none to be had. */
export const ensureNotificationPermissions = async (): Promise<boolean> => false;

export async function cancelAllSmartNotifications(): Promise<void> {}

interface ReminderContext {
  db: Db;
  queryClient: QueryClient;
  isAuthenticated: boolean;
  isDailyReminderEnabled: boolean;
}

export async function rescheduleSmartDailyNotification(_context: ReminderContext): Promise<void> {}

/** Tells the backend whether the learner wants to hear of the daily scene. */
export async function syncDailyScenePref(_enabled: boolean): Promise<void> {}

/** Sends what `syncDailyScenePref` could not; false when it failed again. */
export const flushPendingNotifPrefsSync = async (): Promise<boolean> => true;
