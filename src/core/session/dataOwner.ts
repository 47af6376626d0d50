import { logger } from '@/core/logger';
import { secureStore } from '@/platform/secureStore';

const KEY = 'noka.dataOwner';

/** The user whose learner data is on this device. Data made before any sign-in has no owner. */
export function getDataOwner(): string | null {
  try {
    return secureStore.getItem(KEY) || null;
  } catch (error) {
    logger.warn('session', 'the owner of the data on this device could not be read', error);
    return null;
  }
}

export function setDataOwner(userId: string | null): void {
  try {
    secureStore.setItem(KEY, userId ?? '');
  } catch (error) {
    logger.warn('session', 'the owner of the data on this device could not be stored', error);
  }
}

/** Whether what is on the device is this user's, or nobody's yet. */
export function mayOwnData(userId: string): boolean {
  const owner = getDataOwner();
  return owner === null || owner === userId;
}
