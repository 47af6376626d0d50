import { useEffect } from 'react';
import { logger } from '../logger';
import { getAuthSessionWithMeta, getCachedAuthSession, hasStoredSessionCookie } from './authSession';
import { useAuthStore, type AuthSession } from './authStore';
import { isSignOutUnfinished } from './logout';
import { updateSession } from './refreshSession';
import { retryAsync } from './retryAsync';

/** Decides at start who is signed in, and again whenever the learner asks for another try. */
export function useSessionCheck(): void {
  const retryNonce = useAuthStore((state) => state.retryBootstrapNonce);
  useEffect(() => {
    const controller = new AbortController();
    void checkSession(controller.signal);
    return () => controller.abort();
  }, [retryNonce]);
}

/** A session was taken from the device, and the service has not confirmed it yet. */
let unconfirmed = false;

/**
 * A stored session that still counts opens the app at once and is confirmed behind the scenes; where only a session
 * cookie is left, the app waits for the service.
 */
async function checkSession(signal: AbortSignal): Promise<void> {
  const { hasBootstrapped, setSession, beginBootstrap, completeBootstrap, failBootstrap } = useAuthStore.getState();
  // The root can mount twice; the second time goes on with what the first was kept from finishing.
  if (hasBootstrapped && !unconfirmed) return;
  if (!hasBootstrapped) {
    const mayBeSignedIn = !isSignOutUnfinished();
    setSession(mayBeSignedIn ? getCachedAuthSession() : null);
    unconfirmed = useAuthStore.getState().isAuthenticated;
    if (!unconfirmed && !(mayBeSignedIn && hasStoredSessionCookie())) return completeBootstrap();
  }
  if (unconfirmed) completeBootstrap();
  else beginBootstrap();

  const held = useAuthStore.getState();
  const result = await bootstrapAuthSession(signal);
  if (signal.aborted) return;
  if (result.outcome === 'failed') {
    logger.warn('AuthBootstrap', 'session verification failed', result.error);
    if (!unconfirmed) failBootstrap(result.error);
  } else {
    updateSession(held, result.session);
    completeBootstrap();
  }
  unconfirmed = false;
}

export type AuthBootstrapResult =
  { outcome: 'ok'; session: AuthSession | null } | { outcome: 'failed'; error: unknown };

export const AUTH_BOOTSTRAP_RETRY_DELAYS_MS = [500, 1_500, 3_000];

let running: { signal: AbortSignal; result: Promise<AuthBootstrapResult> } | null = null;

/** Asks the service who is signed in, up to three times. Never rejects; callers share one check. */
export function bootstrapAuthSession(signal: AbortSignal): Promise<AuthBootstrapResult> {
  // A check whose own caller has gone stops half-way: it is no use to anybody else.
  if (running && !running.signal.aborted) return running.result;
  const check = { signal, result: runBootstrapAuthSession(signal) };
  running = check;
  void check.result.then(() => {
    if (running === check) running = null;
  });
  return check.result;
}

async function runBootstrapAuthSession(signal: AbortSignal): Promise<AuthBootstrapResult> {
  try {
    const session = await retryAsync({
      task: async () => {
        const result = await getAuthSessionWithMeta();
        if (result.status !== 'ok') throw result;
        return result.session;
      },
      shouldRetry: isTransientMetaError,
      delaysMs: AUTH_BOOTSTRAP_RETRY_DELAYS_MS,
      signal,
    });
    return { outcome: 'ok', session };
  } catch (error) {
    return { outcome: 'failed', error };
  }
}

const isTransientMetaError = (error: unknown) =>
  typeof error === 'object' && error !== null && 'status' in error && error.status === 'transient_error';
