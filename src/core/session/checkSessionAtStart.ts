import { useAuthStore, type AuthSession } from '@/core/authStore';
import { logger } from '@/core/logger';
import { getCachedAuthSession, hasStoredSessionCookie } from './authSession';
import { bootstrapAuthSession } from './bootstrapAuthSession';
import { mayOwnData } from './dataOwner';
import { logoutInProgress } from './logout';
import { openSession } from './openSession';

/** A session was taken from the device, and the service has not confirmed it yet. */
let unconfirmed = false;

/**
 * Decides at start who is signed in. A stored session that still counts opens the app at once and is confirmed behind
 * the scenes; where only a session cookie is left, the app waits for the service.
 */
export async function checkSessionAtStart(signal: AbortSignal): Promise<void> {
  const { hasBootstrapped, beginBootstrap, completeBootstrap, failBootstrap } = useAuthStore.getState();
  // The root can mount twice; the second time goes on with what the first was kept from finishing.
  if (hasBootstrapped && !unconfirmed) return;
  const mustWait = !hasBootstrapped && !takeStoredSession();
  if (mustWait) {
    if (!hasStoredSessionCookie()) return completeBootstrap();
    beginBootstrap();
  } else {
    completeBootstrap();
  }

  const heldId = useAuthStore.getState().session?.id;
  unconfirmed = !mustWait;
  const result = await bootstrapAuthSession(signal);
  if (signal.aborted) return;
  unconfirmed = false;

  if (result.outcome === 'failed') {
    logger.warn('AuthBootstrap', 'session verification failed', result.error);
    if (mustWait) failBootstrap(result.error);
    return;
  }
  // Somebody who has signed in or out meanwhile, or is on the way out, knows better.
  if (!logoutInProgress() && useAuthStore.getState().session?.id === heldId) enter(result.session);
  completeBootstrap();
}

function takeStoredSession(): boolean {
  const stored = getCachedAuthSession();
  enter(stored);
  return stored !== null;
}

/**
 * A session whose user does not own the data on this device belongs to a sign-in that was cut short before that data
 * was deleted: it counts as none, and signing in again finishes the work.
 */
function enter(session: AuthSession | null): void {
  if (session && mayOwnData(session.user.id)) void openSession(session);
  else useAuthStore.getState().clearSession();
}
