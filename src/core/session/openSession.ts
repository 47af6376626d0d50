import { useAuthStore, type AuthSession } from '@/core/authStore';
import { getDataOwner, setDataOwner } from './dataOwner';
import { logoutInProgress } from './logout';
import { wipeLearnerData } from './wipeLearnerData';

/**
 * Lets a learner in after a sign-in. What another learner left on this device is deleted before anything of it can be
 * shown or uploaded as the new one's; what was made without an account becomes the new one's. Fails when something of
 * the other learner could not be deleted.
 */
export async function openSession(pair: AuthSession): Promise<void> {
  const leaving = logoutInProgress();
  if (leaving) await leaving;
  const owner = getDataOwner();
  // Each start comes through here, and the secure store of a phone is slow to write.
  if (owner !== pair.user.id) {
    if (owner !== null && !(await wipeLearnerData({ keepUnsent: false }))) {
      throw new Error("Another learner's data is still on this device");
    }
    setDataOwner(pair.user.id);
  }
  useAuthStore.getState().setSession(pair);
  useAuthStore.getState().setHasBootstrapped(true);
}
