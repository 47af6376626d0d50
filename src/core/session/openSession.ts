import { useAuthStore, type AuthSession } from './authStore';
import {
  endLastSession,
  finishClearing,
  finishSignOut,
  forgetUnfinishedSignOut,
  isSignOutUnfinished,
  logoutInProgress,
  sessionEnded,
} from './logout';
import { getLogoutLocalDeps, setLogoutLocalDeps, type LogoutLocalDeps } from './logoutDeps';

/**
 * Lets a learner in after a sign-in. What another learner left on this device goes out of sight before anything of it can
 * be shown or uploaded as the new one's; what was made without an account becomes the new one's. Fails when something of
 * the other learner could not be moved.
 */
export async function openSession(pair: AuthSession): Promise<void> {
  await logoutInProgress();
  const deps = getLogoutLocalDeps();
  if (!deps) throw new Error('The app is not there yet');
  const owner = await deps.ownerOfData();
  if (owner !== null && owner !== pair.user.id && !(await deps.leaveForReturn(owner))) {
    throw new Error("Another learner's data is still on this device");
  }
  if (isSignOutUnfinished()) forgetUnfinishedSignOut();
  await deps.moveIn(pair.user.id);
  useAuthStore.getState().setSession(pair);
  useAuthStore.getState().setHasBootstrapped(true);
}

/**
 * At start, before any screen is there: what the last run left half done about who may see the data on this device. The
 * session was found on the device, or the service has told of it; the sign-in may have been cut short.
 */
export async function settleDataOwner(deps: LogoutLocalDeps): Promise<void> {
  setLogoutLocalDeps(deps);
  await logoutInProgress();
  const owner = await deps.ownerOfData();
  const { user } = useAuthStore.getState();
  if (isSignOutUnfinished()) await finishSignOut();
  // Its learner's session has ended while the app was closed. Another one has to sign in to be let in to a device with
  // this one's data.
  else if (owner !== null && owner !== user?.id) await sessionEnded();
  else if (user) await deps.moveIn(user.id);
  else void endLastSession();
}

/** When somebody returns to the app: they may have made room on a full phone for what it could not do before. */
export async function finishSettling(): Promise<void> {
  const { user } = useAuthStore.getState();
  await (user ? getLogoutLocalDeps()?.moveIn(user.id) : finishClearing());
}
