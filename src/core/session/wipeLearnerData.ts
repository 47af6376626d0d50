import { logger } from '@/core/logger';
import { setDataOwner } from './dataOwner';
import { LEARNER_DATA, getLogoutLocalDeps, logoutSteps } from './logoutSteps';

/**
 * Deletes what the learner left on this device, and tells whether all of it is gone. A step that fails does not save
 * the data of the next ones.
 */
export async function wipeLearnerData({ keepUnsent }: { keepUnsent: boolean }): Promise<boolean> {
  const deps = getLogoutLocalDeps();
  if (!deps) {
    logger.warn('logout', 'no handles registered: the user database and the query cache were not cleared');
    return false;
  }
  const { db, queryClient } = deps;
  queryClient.clear();
  let complete = true;
  for (const place of LEARNER_DATA) {
    try {
      await logoutSteps[place]?.({ db, keepUnsent });
    } catch (error) {
      complete = false;
      logger.warn('logout', `Local data wipe failed: ${place}`, error);
    }
  }
  if (complete && !keepUnsent) setDataOwner(null);
  return complete;
}
