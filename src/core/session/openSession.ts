import { useAuthStore, type AuthSession } from './authStore';
import { getDataOwner, setDataOwner } from './dataOwner';
import {
  finishSignOut,
  forgetUnfinishedSignOut,
  isSignOutUnfinished,
  logoutInProgress,
  wipeLearnerData,
} from './logout';
import { getLogoutLocalDeps, type LogoutLocalDeps } from './logoutDeps';

/**
 * Lets a learner in after a sign-in. What another learner left on this device is deleted before anything of it can be
 * shown or uploaded as the new one's; what was made without an account becomes the new one's. Fails when something of
 * the other learner could not be deleted.
 */
export async function openSession(pair: AuthSession): Promise<void> {
  await logoutInProgress();
  const deps = getLogoutLocalDeps();
  if (!deps) throw new Error('The app is not there yet');
  const owner = await getDataOwner(deps.db);
  if (owner !== pair.user.id) {
    if (owner !== null && !(await wipeLearnerData(deps, { keepUnsent: false }))) {
      throw new Error("Another learner's data is still on this device");
    }
    await setDataOwner(deps.db, pair.user.id);
  } else {
    await deps.bringBackUnsentData();
  }
  if (isSignOutUnfinished()) forgetUnfinishedSignOut();
  useAuthStore.getState().setSession(pair);
  useAuthStore.getState().setHasBootstrapped(true);
}

/** At start, before any screen is there: what the last run left half done about who may see the data on this device. */
export async function settleDataOwner(deps: LogoutLocalDeps): Promise<void> {
  await finishSignOut(deps);
  const { user, clearSession } = useAuthStore.getState();
  if (!user) return;
  const owner = await getDataOwner(deps.db);
  if (owner === null) await setDataOwner(deps.db, user.id);
  // A sign-in was cut short before another learner's data was deleted. Signing in again finishes the work.
  else if (owner !== user.id) clearSession();
}
