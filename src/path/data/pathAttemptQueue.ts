import type { QueryClient } from '@tanstack/react-query';
import type { PathAttemptQueueItem } from '@/api/shapes/missions';
import { logger } from '@/core/logger';
import type { Send } from '@/core/sync/flight';
import { createOfflineQueue } from '@/core/sync/offlineQueue';
import { widgetOnAttemptSynced } from '@/widget/data/widgetSync';
import { syncAttempts } from './attemptRequests';
import { invalidateAfterSync, markStepDone } from './pathCache';
import { missionRecord, usePathMissionStore } from './pathMissionStore';
import { stepOfMission, waitingMissions } from './waitingSteps';

const TAG = 'PathSync';
const BATCH = 50;

let cache: QueryClient | null = null;

/** Missions that were finished, and that the backend does not have yet. */
const queue = createOfflineQueue({
  list: waitingMissions,
  tag: TAG,
  goTogether: true,
  upload: sendBatch,
});

/** With a request that its caller makes. Null when there was no answer, and the mission waits for its upload. */
export const handInAttempt = <Answer>(mission: PathAttemptQueueItem, request: () => Promise<Answer>) =>
  queue.handIn(mission, async () => {
    const answer = await request();
    markDone(mission);
    return answer;
  });
export const schedulePathAttemptFlush = (delayMs = 2_000) => queue.schedule(Math.min(delayMs, 30_000));
/** Uploads one batch; the next one goes with the next occasion. */
export const flushPathAttemptQueue = queue.flush;

/** Uploads batch after batch, as long as the backend takes them. */
export async function flushWholePathAttemptQueue(): Promise<void> {
  for (let before = Infinity; ; ) {
    const { length } = await waitingMissions.read();
    if (length === 0 || length >= before) return;
    before = length;
    await queue.flush();
  }
}

/** What the uploads refresh. */
export function setPathAttemptSyncQueryClient(queryClient: QueryClient): void {
  cache = queryClient;
}

export function createPathAttemptSyncListeners(queryClient: QueryClient, isAuthenticated: () => boolean): () => void {
  setPathAttemptSyncQueryClient(queryClient);
  return queue.listen(isAuthenticated);
}

const markDone = (mission: PathAttemptQueueItem) => cache && markStepDone(cache, stepOfMission(mission), mission);

async function sendBatch(items: PathAttemptQueueItem[], send: Send): Promise<string[]> {
  const { results = [] } = await send(() => syncAttempts({ items: items.slice(0, BATCH) }));
  const ids = results.map(({ clientAttemptId }) => clientAttemptId);
  await missionRecord.loaded;

  // Read again: a mission that was put in anew meanwhile counts as it is now.
  const answered = (await waitingMissions.read()).filter(({ clientAttemptId }) => ids.includes(clientAttemptId));
  for (const item of answered) {
    const { clientAttemptId, completedAt } = item;
    const result = results.find((candidate) => candidate.clientAttemptId === clientAttemptId);
    if (result?.status === 'rejected') {
      logger.warn(TAG, 'sync item rejected', result.code, clientAttemptId);
      continue;
    }
    markDone(item);
    if (result?.completion) {
      void widgetOnAttemptSynced(result.completion.streak, completedAt);
      const mission = usePathMissionStore.getState();
      if (mission.pendingSync && mission.clientAttemptId === clientAttemptId) {
        mission.clearPendingSync(result.completion);
      }
    }
  }
  if (cache && results.length > 0) {
    void invalidateAfterSync(
      cache,
      answered.flatMap(({ challengeId }) => challengeId ?? []),
    );
  }
  return ids;
}
