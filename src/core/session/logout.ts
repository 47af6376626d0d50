import { analytics } from '../analytics/analytics';
import { logger } from '../logger';
import { withTimeout } from '../withTimeout';
import { cutOffAuthRequests } from './authFetch';
import { getCachedAuthSession } from './authSession';
import { useAuthStore } from './authStore';
import { credentials, forgetStoredSession } from './credentials';
import { getLogoutLocalDeps } from './logoutDeps';

export const LOGOUT_LIMITS = {
  /** For what the backend should still learn while it knows the session, and for what is on its way there already. */
  uploadMs: 6_000,
};

/**
 * Marks on the device that somebody is on the way out. The app can be closed meanwhile: then whoever is stored there is
 * signed in no more, and the next start clears the phone of them. It names them, as a full device could not note whose
 * data it has.
 */
const MARK = 'noka.signOut';
const markSignOut = (isAllSent: boolean, learner: string | null) =>
  credentials.setItem(MARK, `${isAllSent ? 'all' : 'keep unsent'},${learner ?? ''}`);

const readMark = () => (credentials.getItem(MARK) ?? '').split(',');

export const isSignOutUnfinished = () => Boolean(credentials.getItem(MARK));
export const forgetUnfinishedSignOut = () => credentials.setItem(MARK, '');

/** The token of a session that the backend has still to end. */
const TO_END = 'noka.sessionToEnd';

let running: Promise<boolean> | null = null;

/** Until the phone is cleared of whoever leaves. The backend may hear of it later. */
export const logoutInProgress = () => running;

/**
 * Signs out and clears the learner's data off the device. What the backend does not have waits there for the same
 * learner's next sign-in: it may be out of reach, or have ended the session. Tells whether the device ended signed out;
 * never rejects.
 */
export const logout = (): Promise<boolean> =>
  runAlone(async () => {
    const { user, isAuthenticated } = useAuthStore.getState();
    const learner = user?.id ?? null;
    markSignOut(isAuthenticated, learner);
    if (isAuthenticated) {
      const uploads = Promise.race([getLogoutLocalDeps()?.flushPendingSync(), endOfSession()]);
      await attempt('flushing pending sync before wipe failed', () => withTimeout(uploads, LOGOUT_LIMITS.uploadMs));
    }
    // Where the session has ended meanwhile, or before, nothing could be sent.
    return clearPhone(learner, useAuthStore.getState().isAuthenticated);
  });

/** After the backend has said that the session is over. Who is on the way out has no need to be told. */
export function sessionEnded(): Promise<boolean> {
  const { user, clearSession, loseSession } = useAuthStore.getState();
  if (running) clearSession();
  else loseSession();
  return runAlone(() => clearPhone(user?.id ?? null, false));
}

/** Finishes at start a sign-out that was cut short. */
export function finishSignOut(): Promise<boolean> {
  const [state, learner] = readMark();
  return runAlone(() => clearPhone(learner || null, state === 'all'));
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

const endOfSession = () =>
  new Promise<void>((resolve) => {
    const stop = useAuthStore.subscribe(({ isAuthenticated }) => {
      if (isAuthenticated) return;
      stop();
      resolve();
    });
  });

/**
 * Puts away at once what the phone has of the learner, in the app and on the device. The backend is told beside it: it can
 * take its time, and somebody else begin meanwhile. Tells whether no session is left on the device.
 */
async function clearPhone(learner: string | null, mayBeDeleted: boolean): Promise<boolean> {
  const deps = getLogoutLocalDeps();
  // What cannot be counted may be there.
  const isAllSent = mayBeDeleted && !(await deps?.hasUnsentData().catch(() => true));
  markSignOut(isAllSent, learner);
  const { accessToken, clearSession } = useAuthStore.getState();
  const token = accessToken ?? getCachedAuthSession()?.session.token;
  if (token) credentials.setItem(TO_END, token);
  clearSession();
  cutOffAuthRequests();
  const isForgotten = forgetStoredSession();
  await attempt('analytics reset failed', () => analytics.reset());
  await attempt('closing the open sheets failed', () => deps?.closeWordLookups());
  if (!deps) logger.warn('logout', 'no handles registered: the user database and the query cache were not cleared');
  const isCleared = await (isAllSent ? deps?.deleteLearnerData() : deps?.leaveForReturn(learner));
  // What could not be done is tried again at the next start. By then, the data here may be somebody else's.
  if (isForgotten && isCleared) forgetUnfinishedSignOut();
  else markSignOut(false, deps ? await deps.ownerOfData() : learner);
  void endLastSession();
  return isForgotten;
}

/** What a full phone had no room to put aside goes when somebody returns to it who may have made some. */
export async function finishClearing(): Promise<void> {
  const [, learner] = readMark();
  if (running || !learner) return;
  const isCleared = await getLogoutLocalDeps()?.leaveForReturn(null);
  // What is here from now on is somebody else's. Who has signed in meanwhile is not on the way out.
  if (isCleared && isSignOutUnfinished()) markSignOut(false, null);
}

/** Tells the backend of the last sign-out, also at the next start where the app was closed before. */
export async function endLastSession(): Promise<void> {
  const deps = getLogoutLocalDeps();
  const token = credentials.getItem(TO_END);
  if (!deps || !token) return;
  await attempt('ending the session failed', () => deps.endSession(token));
  if (credentials.getItem(TO_END) === token) credentials.setItem(TO_END, '');
}

async function attempt(failure: string, task: () => unknown): Promise<void> {
  try {
    await task();
  } catch (error) {
    logger.warn('logout', failure, error);
  }
}
