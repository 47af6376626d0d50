import { fetchWhole } from '@/platform/fetchWhole';

export const AUTH_LIMITS = { requestMs: 15_000 };

let running = new AbortController();

/** The authentication client's requests: they end in bounded time, and sign-out can cut them off. */
export const authFetch: typeof fetch = async (input, init) => {
  const timeout = AbortSignal.timeout(AUTH_LIMITS.requestMs);
  try {
    return await fetchWhole(input, { ...init, signal: AbortSignal.any([timeout, running.signal]) });
  } catch (error) {
    // Each platform has its own words for a lost connection.
    throw new Error(timeout.aborted ? 'Network timeout' : 'Network request failed', { cause: error });
  }
};

/** An answer that came after the sign-out would store the session again. */
export function cutOffAuthRequests(): void {
  running.abort();
  running = new AbortController();
}
