export const AUTH_LIMITS = { requestMs: 15_000 };

let running = new AbortController();

/** The authentication client's requests: they end in bounded time, and sign-out can cut them off. */
export const authFetch: typeof fetch = async (input, init) => {
  const timeout = AbortSignal.timeout(AUTH_LIMITS.requestMs);
  try {
    return await fetch(input, { ...init, signal: AbortSignal.any([timeout, running.signal]) });
  } catch (error) {
    throw timeout.aborted ? new Error('Network timeout') : error;
  }
};

/** An answer that came after the sign-out would store the session again. */
export function cutOffAuthRequests(): void {
  running.abort();
  running = new AbortController();
}
