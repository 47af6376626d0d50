import type { QueryClient } from '@tanstack/react-query';
import type { Data } from '@/api/operations';
import { readReply } from '@/api/readReply';
import type { PathsHome } from '@/api/shapes/paths';
import { logger } from '@/core/logger';
import { currentLearner } from '@/core/sync/flight';
import { keyValueStore } from '@/platform/keyValueStore';
import { homeOfEarlier } from '../model/homeOfEarlier';
import { pathKeys } from './pathCache';
import { readWaitingSteps } from './waitingSteps';
import { hasWaitingStudy } from './waitingStudy';

interface StoredHome {
  userId: string;
  readAt: number;
  home: PathsHome;
}

const KEY = 'noka-path-home';

/**
 * Keeps the last summary of the learner's path on the device, so that the next start shows today's step before the
 * backend has answered, or without it. Gives the stop function.
 */
export function keepPathHome(queryClient: QueryClient): () => void {
  const [homeKey] = pathKeys.home();
  void restore(queryClient);
  return queryClient.getQueryCache().subscribe((event) => {
    if (event.type !== 'updated' || event.action.type !== 'success' || event.query.queryKey[0] !== homeKey) return;
    const { data, dataUpdatedAt: readAt } = event.query.state as { data?: Data<PathsHome>; dataUpdatedAt: number };
    const userId = currentLearner();
    if (!userId || !data) return;
    const stored: StoredHome = { userId, readAt, home: data.data };
    keyValueStore.setItem(KEY, JSON.stringify(stored)).catch(() => undefined);
  });
}

async function restore(queryClient: QueryClient): Promise<void> {
  try {
    const stored = JSON.parse((await keyValueStore.getItem(KEY)) ?? 'null') as StoredHome | null;
    await readWaitingSteps();
    if (!stored || stored.userId !== currentLearner() || queryClient.getQueryData(pathKeys.home())) return;
    // Another version of the app may have stored it.
    const { data: home } = readReply('GET /api/v1/paths/home', { data: stored.home });
    const { readAt } = stored;
    queryClient.setQueryData(
      pathKeys.home(),
      { data: homeOfEarlier(home, readAt, { hasWaitingStudy: hasWaitingStudy() }) },
      { updatedAt: readAt },
    );
    // However young it is, whoever shows it asks the backend again.
    await queryClient.invalidateQueries({ queryKey: pathKeys.home(), refetchType: 'none' });
  } catch (error) {
    logger.warn('path', 'the stored path could not be read', error);
  }
}
