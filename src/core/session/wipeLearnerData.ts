import { logger } from '@/core/logger';
import { setDataOwner } from './dataOwner';
import { getLogoutLocalDeps } from './logoutDeps';

/** Deletes what the learner left on this device, and tells whether all of it is gone. */
export async function wipeLearnerData({ keepUnsent }: { keepUnsent: boolean }): Promise<boolean> {
  const deps = getLogoutLocalDeps();
  if (!deps) {
    logger.warn('logout', 'no handles registered: the user database and the query cache were not cleared');
    return false;
  }
  const isComplete = await deps.clearLearnerData({ keepUnsent });
  if (isComplete && !keepUnsent) setDataOwner(null);
  return isComplete;
}
