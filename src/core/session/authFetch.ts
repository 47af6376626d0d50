import { fetchWhole } from '@/platform/fetchWhole';
import { parseAnswer } from '../http/exchange';
import { noteAnswer, noteSilence } from '../sync/online';

export const AUTH_LIMITS = { requestMs: 15_000 };

let running = new AbortController();

/** The authentication client's requests: they end in bounded time, and sign-out can cut them off. */
export const authFetch: typeof fetch = async (input, init) => {
  const timeout = AbortSignal.timeout(AUTH_LIMITS.requestMs);
  const { signal: cutOff } = running;
  try {
    const response = await fetchWhole(input, { ...init, signal: AbortSignal.any([timeout, cutOff]) });
    const text = await response.text();
    // The service always says something, if only "null" for nobody; a refusal may go without words. All else comes from
    // what stands in between, and must neither sign anybody out nor in.
    if (!parseAnswer(text) || (response.ok && !text)) throw new Error('Somebody else has answered');
    noteAnswer();
    return Object.assign(response, { text: async () => text });
  } catch (error) {
    if (!cutOff.aborted) noteSilence();
    // Each platform has its own words for a lost connection.
    throw new Error(timeout.aborted ? 'Network timeout' : 'Network request failed', { cause: error });
  }
};

/** An answer that came after the sign-out would store the session again. */
export function cutOffAuthRequests(): void {
  running.abort();
  running = new AbortController();
}
