import { analytics } from '@/core/analytics';
import { useAuthStore } from '@/core/authStore';
import { logger } from '@/core/logger';
import { withTimeout } from '@/core/withTimeout';
import { cutOffAuthRequests } from './authFetch';
import { hasStoredSessionCookie } from './authSession';
import { forgetStoredSession } from './forgetStoredSession';
import { loadAuthClient } from './loadAuthClient';
import { getLogoutLocalDeps } from './logoutDeps';
import { COOKIE_DOCUMENT } from './sessionKeys';
import { readStored } from './storedDocument';
import { wipeLearnerData } from './wipeLearnerData';

export const LOGOUT_LIMITS = {
  /** For what the backend should still learn while it knows the session. */
  uploadMs: 6_000,
};

interface LogoutOptions {
  /** The session ended by itself: rows not yet uploaded wait for the same learner's next sign-in. */
  keepUnsent?: boolean;
}

let running: Promise<boolean> | null = null;

/** Signs out and clears the learner's data off the device. Tells whether the device ended signed out; never rejects. */
export function logout(options: LogoutOptions = {}): Promise<boolean> {
  running ??= signOutAndWipe(options)
    .catch((error: unknown) => {
      logger.warn('logout', 'unexpected failure', error);
      return false;
    })
    .finally(() => {
      running = null;
    });
  return running;
}

export const logoutInProgress = () => running;

async function signOutAndWipe({ keepUnsent = false }: LogoutOptions): Promise<boolean> {
  const deps = getLogoutLocalDeps();
  await attempt('awaiting sync idle failed', async () => {
    await deps?.awaitLeitnerSyncIdle();
    await deps?.awaitSmartGrammarSyncIdle();
  });
  if (useAuthStore.getState().isAuthenticated) {
    await Promise.all([
      attempt('flushing pending sync before wipe failed', () => bounded(deps?.flushPendingSync())),
      attempt('removing the push registration failed', () => bounded(deps?.removePushRegistration())),
    ]);
  }
  useAuthStore.getState().clearSession();
  await attempt('analytics reset failed', () => analytics.reset());
  const { signOutOk } = await clearLocalAuthArtifacts({ keepUnsent });
  return signOutOk;
}

/** Ends the session and clears the learner's data off the device; `signOutOk` says that no session is left on it. */
export async function clearLocalAuthArtifacts({ keepUnsent = false }: LogoutOptions = {}) {
  await attempt('closing the open sheets failed', () => getLogoutLocalDeps()?.closeWordLookups());
  const signOutOk = await endSession();
  await wipeLearnerData({ keepUnsent });
  return { signOutOk };
}

const bounded = (task: unknown) => withTimeout(Promise.resolve(task), LOGOUT_LIMITS.uploadMs);

/** Ends the session on the backend when that can be reached, and on the device in any case. */
function endSession(): Promise<boolean> {
  return attempt('forgetting the stored session failed', async () => {
    const cookie = readStored(COOKIE_DOCUMENT);
    cutOffAuthRequests();
    await attempt('the sign-out request failed', async () => {
      const { error } = await loadAuthClient().signOut();
      if (error) throw error;
    });
    // Another cookie is that of a learner who has signed in since.
    if (!hasStoredSessionCookie() || readStored(COOKIE_DOCUMENT) === cookie) forgetStoredSession();
  });
}

async function attempt(failure: string, task: () => unknown): Promise<boolean> {
  try {
    await task();
    return true;
  } catch (error) {
    logger.warn('logout', failure, error);
    return false;
  }
}
