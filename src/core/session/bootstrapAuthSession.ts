import type { AuthSession } from '@/core/authStore';
import { getAuthSessionWithMeta } from './authSession';
import { retryAsync } from './retryAsync';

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
