import { APP_CHANNEL, DIRECT_API_URL, TUNNEL_API_URL, hasApiTunnel } from '../buildSettings';
import { getCachedGuestId } from '../guestId';
import { getAuthSessionWithMeta } from '../session/authSession';
import { useAuthStore } from '../session/authStore';
import { sessionEnded } from '../session/logout';
import { currentLearner } from '../sync/flight';
import { noteAnswer, noteSilence, onNetworkReturn } from '../sync/online';
import { logApiError, logApiRequest, logApiResponse } from './apiLog';
import {
  apiBaseUrlFor,
  canRetryOnOtherRoute,
  getApiBaseUrl,
  getApiRoute,
  otherApiRoute,
  reportApiRouteFailure,
  reportApiRouteRecovered,
} from './apiRoute';
import { exchange, type Cancellation, type Exchange } from './exchange';
import { HttpError, isCanceled, type HttpAnswer } from './httpError';

export { HttpError };

export interface ApiRequest {
  /** A path below the base address, or an absolute address. */
  url: string;
  /** In any case; GET when missing. */
  method?: string;
  /** Query parameters. One without a value is not sent; a list is sent as one pair for each element. */
  params?: object;
  /** A `FormData`, or anything that JSON can say. */
  data?: unknown;
  headers?: Record<string, string>;
  /** Not used: only `cancel` of the returned promise stops a request. */
  signal?: AbortSignal;
  /** A fixed base address. Without it the current API route decides, and a failed request may try the other one. */
  baseURL?: string;
  /** Milliseconds for each attempt. */
  timeout?: number;
  /** "arraybuffer" gives the raw bytes of the answer. */
  responseType?: 'json' | 'arraybuffer';
  /**
   * False for what undoes itself when it arrives twice: a failure does not tell whether it has arrived. True for a POST that
   * does no harm then.
   */
  mayBeSentAgain?: boolean;
  /** A 401 may mean a wrong password in what was sent, and not the session. */
  holdsPassword?: boolean;
}

export type CancellablePromise<T> = Promise<T> & { cancel(): void };

const TIMEOUT_MS = 30_000;
/** What is under way for so long when the network is back may hang since before. */
const MAY_HANG_AFTER_MS = 5_000;
const ABSOLUTE = /^https?:\/\//i;

/** Sends a request to the backend and gives the body of the answer. Rejects with an `HttpError`. */
export function customInstance<T>(request: ApiRequest): CancellablePromise<T> {
  const cancellation: Cancellation = { cancelled: false, abort: () => undefined };
  const cancel = () => {
    cancellation.cancelled = true;
    cancellation.abort();
  };
  return Object.assign(send<T>(request, cancellation), { cancel });
}

/**
 * What began for one learner ends with them: an answer, or a failure, that comes after they have left counts as canceled.
 * So nothing that has more than one step goes on in the next learner's name.
 */
async function send<T>(request: ApiRequest, cancellation: Cancellation): Promise<T> {
  const learner = currentLearner();
  const hasLeft = () => learner !== null && learner !== currentLearner();
  const startedAt = Date.now();
  const { accessToken } = useAuthStore.getState();
  const isOurs = goesToOurBackend(request);
  const sent = isOurs ? { ...request, headers: withIdentity(request.headers, accessToken) } : request;
  logApiRequest(sent, getApiBaseUrl());
  try {
    const { status, data } = await sendWithFailover(sent, cancellation);
    if (isOurs) noteAnswer();
    logApiResponse(sent, { status, data }, Date.now() - startedAt, getApiBaseUrl());
    if (!hasLeft()) return data as T;
  } catch (error) {
    if (!(error instanceof HttpError)) throw error;
    if (isOurs && !isCanceled(error)) (error.response ? noteAnswer : noteSilence)();
    logApiError(sent, error, Date.now() - startedAt, getApiBaseUrl());
    if (hasLeft()) throw new HttpError('canceled', 'ERR_CANCELED');
    if (error.code === 'ECONNABORTED') error.message = 'Network Error';
    // The refusal of another token, such as that of a learner who has left, says nothing about the present session.
    const isCurrent = sent.headers?.Authorization === `Bearer ${useAuthStore.getState().accessToken}`;
    if (error.response?.status === 401 && isCurrent) void signOutAfter401(request.holdsPassword);
    throw error;
  }
  throw new HttpError('canceled', 'ERR_CANCELED');
}

/** The backend refused the session that is held. The first refusal clears it, so any number of them makes one sign-out. */
async function signOutAfter401(holdsPassword = false): Promise<void> {
  const { hasBootstrapped, isAuthenticated, accessToken } = useAuthStore.getState();
  // Before the start-up check has decided, it alone says who is signed in.
  if (!hasBootstrapped || !(isAuthenticated || accessToken)) return;
  if (holdsPassword) {
    const result = await getAuthSessionWithMeta();
    const nobody = result.status === 'ok' && result.session === null;
    if (!nobody || useAuthStore.getState().accessToken !== accessToken) return;
  }
  await sessionEnded();
}

async function sendWithFailover(request: ApiRequest, cancellation: Cancellation): Promise<HttpAnswer> {
  if (request.baseURL !== undefined || ABSOLUTE.test(request.url)) {
    return exchangeInTime(request, request.baseURL ?? '', cancellation);
  }
  const route = getApiRoute();
  try {
    return await exchangeInTime(request, apiBaseUrlFor(route), cancellation);
  } catch (error) {
    const mayBeSentAgain = !cancellation.cancelled && request.mayBeSentAgain !== false;
    if (!mayBeSentAgain || !canRetryOnOtherRoute(error, request.method, route)) throw error;
  }
  reportApiRouteFailure(route);
  const other = otherApiRoute(route);
  const answer = await exchangeInTime(request, apiBaseUrlFor(other), cancellation);
  reportApiRouteRecovered(other);
  return answer;
}

/**
 * A request that hangs from before the network was back would hold up a screen, or the next upload, until its time is over.
 * So it begins anew then, if that does no harm, and has twice the time.
 */
async function exchangeInTime(
  request: ApiRequest,
  baseUrl: string,
  cancellation: Cancellation,
  mayHangAfterMs = MAY_HANG_AFTER_MS,
): Promise<HttpAnswer> {
  const sent = toExchange(request, baseUrl);
  // Not a PUT: the first one can still arrive, and would undo what was changed since.
  const isSafe = ['GET', 'DELETE'].includes(sent.method) || 'Idempotency-Key' in sent.headers;
  if (!(request.mayBeSentAgain ?? isSafe)) return exchange(sent, cancellation);
  const startedAt = Date.now();
  const learner = currentLearner();
  let hangs = false;
  const stopListening = onNetworkReturn(() => {
    // What was a learner's ends with them.
    hangs ||= Date.now() - startedAt > mayHangAfterMs && currentLearner() === learner;
    if (hangs) cancellation.abort();
  });
  try {
    return await exchange(sent, cancellation);
  } catch (error) {
    if (!hangs || cancellation.cancelled) throw error;
  } finally {
    stopListening();
  }
  return exchangeInTime(request, baseUrl, cancellation, 2 * mayHangAfterMs);
}

function toExchange(request: ApiRequest, baseUrl: string): Exchange {
  return {
    address: addressOf(request, baseUrl) + queryOf(request.params, request.url.includes('?')),
    method: request.method?.toUpperCase() ?? 'GET',
    ...encodeBody(request.data, request.headers ?? {}),
    timeout: request.timeout ?? TIMEOUT_MS,
    asBytes: request.responseType === 'arraybuffer',
  };
}

const addressOf = ({ url }: ApiRequest, baseUrl: string) =>
  ABSOLUTE.test(url) ? url : `${baseUrl.replace(/\/+$/, '')}/${url.replace(/^\/+/, '')}`;

function queryOf(params: object | undefined, hasQuery: boolean): string {
  const pairs = Object.entries(params ?? {}).flatMap(([name, value]: [string, unknown]) =>
    (Array.isArray(value) ? value : [value])
      .filter((item) => item !== undefined && item !== null)
      .map((item) => `${encodeURIComponent(name)}=${encodeURIComponent(String(item))}`),
  );
  return pairs.length === 0 ? '' : (hasQuery ? '&' : '?') + pairs.join('&');
}

function encodeBody(data: unknown, headers: Record<string, string>): Pick<Exchange, 'headers' | 'body'> {
  if (data === undefined || data === null) return { headers, body: undefined };
  // The platform writes a form's type itself: only it knows the boundary between the parts.
  if (data instanceof FormData) return { headers: without(headers, ['content-type']), body: data };
  const type = Object.entries(headers).find(([name]) => name.toLowerCase() === 'content-type')?.[1];
  if (typeof data === 'string' && type && !type.includes('json')) return { headers, body: data };
  return { headers: type ? headers : { ...headers, 'Content-Type': 'application/json' }, body: JSON.stringify(data) };
}

/** Who is asking is nobody's business but our backend's. */
function goesToOurBackend(request: ApiRequest): boolean {
  if (request.baseURL === undefined && !ABSOLUTE.test(request.url)) return true;
  const address = addressOf(request, request.baseURL ?? '');
  const own = hasApiTunnel ? [DIRECT_API_URL, TUNNEL_API_URL] : [DIRECT_API_URL];
  return own.some((base) => address.startsWith(`${base}/`));
}

function withIdentity(headers: Record<string, string> = {}, token: string | null): Record<string, string> {
  const guestId = getCachedGuestId();
  return {
    ...without(headers, ['x-app-channel', 'x-guest-id']),
    'X-App-Channel': APP_CHANNEL,
    ...(guestId && { 'X-Guest-Id': guestId }),
    ...(token && !hasOwnAuthorization(headers) && { Authorization: `Bearer ${token}` }),
  };
}

const hasOwnAuthorization = (headers: Record<string, string> = {}) =>
  Object.keys(headers).some((name) => name.toLowerCase() === 'authorization');

const without = (headers: Record<string, string>, names: string[]): Record<string, string> =>
  Object.fromEntries(Object.entries(headers).filter(([name]) => !names.includes(name.toLowerCase())));
