import { patchApiV1MeNotificationPrefs } from '@/api/notifications';
import type { NotificationPrefs } from '@/api/shapes/notifications';
import { isCanceled } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import { currentLearner, sendAsNow } from '@/core/sync/flight';
import { keyValueStore } from '@/platform/keyValueStore';

const PENDING_KEY = 'pendingNotifPrefsSync';
/** An opt-out is tried again after these. */
const RETRY_DELAYS_MS = [2_000, 5_000];

let latestChoice = 0;
/** Who has opted in since: an opt-out that a full device still has is older. */
let optedIn: string | null | undefined;

/**
 * Tells the backend whether the learner wants to hear of the daily scene. A newer choice ends the work for an older one;
 * that of a guest waits for whoever signs in next.
 */
export async function syncDailyScenePref(enabled: boolean): Promise<void> {
  const choice = ++latestChoice;
  const learner = currentLearner();
  optedIn = enabled ? learner : undefined;
  const send = sendAsNow();
  const patch = { daily_scene: enabled };
  // An opt-out waits on the device from the start: the app may be closed, or the learner leave, before it has arrived.
  const waits = !enabled || learner === null;
  await (waits ? keyValueStore.setItem(PENDING_KEY, JSON.stringify(patch)) : clearPendingNotifPrefsSync()).catch(
    (error: unknown) => logger.warn('notifications', 'The choice about the daily scene was not stored', error),
  );
  if (learner === null) return;
  for (const delay of enabled ? [null] : [...RETRY_DELAYS_MS, null]) {
    try {
      await send(() => patchApiV1MeNotificationPrefs(patch));
      if (choice === latestChoice) await clearPendingNotifPrefsSync().catch(() => undefined);
      return;
    } catch (error) {
      if (isCanceled(error)) return; // it waits for the learner's return
      if (delay !== null) await new Promise((resolve) => setTimeout(resolve, delay));
      if (choice !== latestChoice) return;
      if (delay !== null) continue;
      if (enabled) return logger.warn('notifications', 'Failed to sync daily_scene opt-in', error);
      logger.warn('notifications', 'Failed to sync daily_scene opt-out after retries', error);
    }
  }
}

/** Sends what `syncDailyScenePref` could not; false when it failed again. */
export async function flushPendingNotifPrefsSync(): Promise<boolean> {
  const choice = latestChoice;
  const send = sendAsNow();
  const pending = await getPendingNotifPrefsSync();
  if (!pending) return true;
  try {
    if (optedIn !== currentLearner()) await send(() => patchApiV1MeNotificationPrefs(pending));
    if (choice === latestChoice) await clearPendingNotifPrefsSync();
    return true;
  } catch (error) {
    logger.warn('notifications', 'Pending notification prefs sync failed', error);
    return false;
  }
}

const clearPendingNotifPrefsSync = (): Promise<void> => keyValueStore.removeItem(PENDING_KEY);

export async function getPendingNotifPrefsSync(): Promise<NotificationPrefs | null> {
  const stored = await keyValueStore.getItem(PENDING_KEY);
  if (!stored) return null;
  try {
    const value: unknown = JSON.parse(stored);
    if (typeof value === 'object' && value !== null) return value;
  } catch {
    // Whatever it is, it is of no use.
  }
  await clearPendingNotifPrefsSync();
  return null;
}
