import { analytics } from '../analytics/analytics';
import { logger } from '../logger';
import { withTimeout } from '../withTimeout';
import { cutOffAuthRequests } from './authFetch';
import { getCachedAuthSession, hasStoredSessionCookie } from './authSession';
import { useAuthStore } from './authStore';
import { credentials, forgetStoredSession } from './credentials';
import { loadAuthClient } from './loadAuthClient';
import { getLogoutLocalDeps, type LogoutLocalDeps } from './logoutDeps';
import { COOKIE_DOCUMENT } from './sessionKeys';
import { readStored } from './storedDocument';

export const LOGOUT_LIMITS = {
  /** For what the backend should still learn while it knows the session, and for what is on its way there already. */
  uploadMs: 6_000,
};

/**
 * Marks a sign-out under way, on the device. The app can be closed in the middle of one: then whoever is stored there
 * is signed in no more, and the next start deletes what is left of them. It names them, as a full device could not note
 * whose data it has.
 */
const MARK = 'noka.signOut';
const markSignOut = (isAllSent: boolean, learner: string | null) =>
  credentials.setItem(MARK, `${isAllSent ? 'all' : 'keep unsent'},${learner ?? ''}`);

export const isSignOutUnfinished = () => Boolean(credentials.getItem(MARK));
export const forgetUnfinishedSignOut = () => credentials.setItem(MARK, '');

let running: Promise<boolean> | null = null;

export const logoutInProgress = () => running;

/**
 * Signs out and clears the learner's data off the device. What the backend does not have waits there for the same
 * learner's next sign-in: it may be out of reach, or have ended the session. Tells whether the device ended signed out;
 * never rejects.
 */
export function logout(): Promise<boolean> {
  const learner = useAuthStore.getState().user?.id ?? null;
  return runAlone(() => signOut(learner));
}

/** After the backend has said that the session is over. Who is on the way out has no need to be told. */
export function sessionEnded(): Promise<boolean> {
  const { user, clearSession, loseSession } = useAuthStore.getState();
  if (running) clearSession();
  else loseSession();
  return runAlone(() => signOut(user?.id ?? null));
}

function runAlone(task: () => Promise<boolean>): Promise<boolean> {
  running ??= task()
    .catch((error: unknown) => {
      logger.warn('logout', 'unexpected failure', error);
      return false;
    })
    .finally(() => {
      running = null;
    });
  return running;
}

async function signOut(learner: string | null): Promise<boolean> {
  const deps = getLogoutLocalDeps();
  const { isAuthenticated, accessToken, clearSession } = useAuthStore.getState();
  markSignOut(isAuthenticated, learner);
  await Promise.all([
    attempt('flushing pending sync before wipe failed', () => bounded(finishUploads(deps, accessToken))),
    isAuthenticated &&
      attempt('removing the push registration failed', () => bounded(deps?.removePushRegistration(accessToken))),
  ]);
  // Also when the session has ended meanwhile, or before: nothing could be sent then.
  const isAllSent = useAuthStore.getState().isAuthenticated && !(await hasUnsentData(deps));
  markSignOut(isAllSent, learner);
  clearSession();
  await attempt('analytics reset failed', () => analytics.reset());
  const { signOutOk } = await clearLocalAuthArtifacts(learner, isAllSent);
  return signOutOk;
}

/** Waits for what is under way, then uploads the rest, unless the session has ended meanwhile. */
async function finishUploads(deps: LogoutLocalDeps | null, accessToken: string | null): Promise<void> {
  await attempt('awaiting sync idle failed', async () => {
    await deps?.awaitLeitnerSyncIdle();
    await deps?.awaitSmartGrammarSyncIdle();
  });
  if (accessToken !== null && accessToken === useAuthStore.getState().accessToken) await deps?.flushPendingSync();
}

/** What cannot be counted may be there. */
const hasUnsentData = async (deps: LogoutLocalDeps | null) => (await deps?.hasUnsentData().catch(() => true)) ?? false;

/** Ends the session and clears the learner's data off the device; `signOutOk` says that no session is left on it. */
async function clearLocalAuthArtifacts(learner: string | null, isAllSent: boolean) {
  const deps = getLogoutLocalDeps();
  await attempt('closing the open sheets failed', () => deps?.closeWordLookups());
  const signOutOk = await endSession(readStored(COOKIE_DOCUMENT));
  const isCleared = await clearLearnerData(deps, learner, isAllSent);
  await noteEnd(deps, signOutOk && isCleared);
  return { signOutOk };
}

/**
 * What could not be done is tried again at the next start. The learner is named only where their data is still here: by
 * then, somebody else's may be.
 */
async function noteEnd(deps: LogoutLocalDeps | null, isComplete: boolean): Promise<void> {
  if (isComplete) forgetUnfinishedSignOut();
  else markSignOut(false, (await deps?.ownerOfData()) ?? null);
}

/**
 * Finishes at start a sign-out that was cut short. It waits until the learner's data is gone; the backend is told
 * meanwhile, and a sign-in waits for that.
 */
export async function finishSignOut(deps: LogoutLocalDeps): Promise<void> {
  if (!isSignOutUnfinished()) return;
  const [state, learner] = (credentials.getItem(MARK) ?? '').split(',');
  const isAllSent = state === 'all' && !(await hasUnsentData(deps));
  const clearing = clearLearnerData(deps, learner || null, isAllSent).then(async (isCleared) => {
    await noteEnd(deps, false); // the backend can take its time, and a guest begin meanwhile
    return isCleared;
  });
  const accessToken = getCachedAuthSession()?.session.token ?? null;
  const cookie = readStored(COOKIE_DOCUMENT);
  void runAlone(async () => {
    analytics.reset();
    await attempt('removing the push registration failed', () => bounded(deps.removePushRegistration(accessToken)));
    const signOutOk = await endSession(cookie);
    await noteEnd(deps, (await clearing) && signOutOk);
    return signOutOk;
  });
  await clearing;
}

/** Tells whether nothing of the learner is left where the next one would see it. */
async function clearLearnerData(deps: LogoutLocalDeps | null, learner: string | null, isAllSent: boolean) {
  if (!deps) {
    logger.warn('logout', 'no handles registered: the user database and the query cache were not cleared');
    return false;
  }
  return isAllSent ? deps.deleteLearnerData() : deps.leaveForReturn(learner);
}

/** Ends a session on the backend when that can be reached, and on the device in any case. */
function endSession(cookie: string | null): Promise<boolean> {
  // Another cookie is that of a learner who has signed in since.
  const isReplaced = () => hasStoredSessionCookie() && readStored(COOKIE_DOCUMENT) !== cookie;
  return attempt('forgetting the stored session failed', async () => {
    if (isReplaced()) return;
    cutOffAuthRequests();
    await attempt('the sign-out request failed', async () => {
      const { error } = await loadAuthClient().signOut();
      if (error) throw error;
    });
    if (!isReplaced() && !forgetStoredSession()) throw new Error('the device keeps it');
  });
}

const bounded = (task: unknown) => withTimeout(Promise.resolve(task), LOGOUT_LIMITS.uploadMs);

async function attempt(failure: string, task: () => unknown): Promise<boolean> {
  try {
    await task();
    return true;
  } catch (error) {
    logger.warn('logout', failure, error);
    return false;
  }
}
