import { patchApiV1MeNotificationPrefs } from '@/api/notifications';
import type { NotificationPrefs } from '@/api/shapes/notifications';
import { currentLearner } from '@/core/sync/flight';
import { createKeptList } from '@/core/sync/keptList';
import { createOfflineQueue } from '@/core/sync/offlineQueue';

/** An opt-out is tried again after these. */
const RETRY_DELAYS_MS = [2_000, 5_000];

const ID = 'daily_scene';
const list = createKeptList<NotificationPrefs>('pendingNotifPrefsSync', () => ID, { isSingle: true });
const queue = createOfflineQueue({
  list,
  tag: 'notifications',
  upload: ([choice], send) =>
    send(() => patchApiV1MeNotificationPrefs(choice)).then(
      () => [ID],
      () => [],
    ),
});

/**
 * Tells the backend whether the learner wants to hear of the daily scene. The choice of a guest waits for whoever signs in
 * next.
 */
export async function syncDailyScenePref(enabled: boolean): Promise<void> {
  const learner = currentLearner();
  await list.change(() => [{ daily_scene: enabled }]);
  if (learner === null) return;
  await queue.uploadAnew();
  // An opt-in is tried once.
  if (enabled && learner === currentLearner()) await list.change((choices) => choices.filter(isOptOut));
  for (const delay of enabled ? [] : RETRY_DELAYS_MS) {
    await new Promise((resolve) => setTimeout(resolve, delay));
    await queue.uploadAnew();
  }
}

const isOptOut = ({ daily_scene }: NotificationPrefs) => !daily_scene;

/** Sends a choice that waits; false when it goes on waiting. */
export async function flushPendingNotifPrefsSync(): Promise<boolean> {
  await queue.flush();
  return (await list.read()).length === 0;
}
