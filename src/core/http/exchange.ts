import { fetchWhole } from '@/platform/fetchWhole';
import { compareClocks } from '../sync/actionAge';
import { HttpError, type HttpAnswer } from './httpError';

export interface Exchange {
  address: string;
  method: string;
  headers: Record<string, string>;
  body: BodyInit | undefined;
  timeout: number;
  /** Gives the body as an ArrayBuffer instead of parsing it. */
  asBytes: boolean;
  expectsAnswer?: boolean;
}

/** No answer of the backend comes near this; parsing more would stop a phone. */
const LONGEST_ANSWER = 32 * 1024 * 1024;

/** Lets the caller of a request stop whichever attempt is under way. */
export interface Cancellation {
  cancelled: boolean;
  abort(): void;
}

/** One attempt: sends the request and reads the whole answer. Every failure is an `HttpError`. */
export async function exchange(request: Exchange, cancellation: Cancellation): Promise<HttpAnswer> {
  const attempt = new AbortController();
  cancellation.abort = () => attempt.abort();
  const timer = setTimeout(cancellation.abort, request.timeout);
  try {
    const { address, method, headers, body, asBytes } = request;
    const response = await fetchWhole(address, { method, headers, body, credentials: 'omit', signal: attempt.signal });
    // An answer to a question may have lain in a store for a while.
    if (method !== 'GET') compareClocks(response.headers.get('date'));
    const answer = await readAnswer(response, asBytes);
    if (request.expectsAnswer && answer.status !== 204 && saysNothing(answer.data)) {
      throw new HttpError('Network Error', 'ERR_NETWORK');
    }
    return answer;
  } catch (error) {
    if (error instanceof HttpError) throw error;
    if (cancellation.cancelled) throw new HttpError('canceled', 'ERR_CANCELED');
    if (attempt.signal.aborted || isNativeTimeout(error)) {
      throw new HttpError(`timeout of ${request.timeout}ms exceeded`, 'ECONNABORTED');
    }
    throw new HttpError('Network Error', 'ERR_NETWORK', undefined, error);
  } finally {
    clearTimeout(timer);
  }
}

async function readAnswer(response: Response, asBytes: boolean): Promise<HttpAnswer> {
  const { status, statusText, ok, headers } = response;
  if (Number(headers.get('content-length')) > LONGEST_ANSWER) throw unusable('too long', status, null);
  if (ok && asBytes) return { status, data: await response.arrayBuffer() };

  const text = await response.text();
  if (text.length > LONGEST_ANSWER) throw unusable('too long', status, null);
  const json = parseJson(text);
  if (!ok) {
    const code = status < 500 ? 'ERR_BAD_REQUEST' : 'ERR_BAD_RESPONSE';
    const data = json ? json.value : text;
    throw new HttpError(`Request failed with status code ${status}`, code, { status, statusText, data });
  }
  const isCutOff = text === '' ? status !== 204 && promisesJson(headers) : !json && beginsAsJson(text);
  if (isCutOff) throw new HttpError('Network Error', 'ERR_NETWORK');
  if (!json) throw unusable('no JSON', status, text);
  dropBrokenParts(json.value);
  return { status, data: json.value };
}

/** An empty answer that calls itself JSON has lost its body on the way, unless it says that there is none. */
const promisesJson = (headers: Headers): boolean =>
  /json/i.test(headers.get('content-type') ?? '') && headers.get('content-length') !== '0';

export const beginsAsJson = (text: string): boolean => /^\s*[[{]/.test(text);

/** An answer without a body counts as null. */
function parseJson(text: string): { value: unknown } | null {
  try {
    return { value: text ? JSON.parse(text) : null };
  } catch {
    return null;
  }
}

const saysNothing = (data: unknown) => data === null || (isObject(data) && Object.keys(data).length === 0);

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

/**
 * Screens read the fields of every row: one `null` in a list would close the app, and again at each start. So would the
 * address of a picture that is no text.
 */
function dropBrokenParts(value: unknown): void {
  if (!isObject(value)) return;
  if (Array.isArray(value)) {
    const kept = value.filter(value.some(isObject) ? isObject : (item) => item !== null);
    if (kept.length < value.length) value.splice(0, value.length, ...kept);
  }
  for (const [name, part] of Object.entries(value)) {
    if (/url$/i.test(name) && typeof part !== 'string') Reflect.set(value, name, null);
    else dropBrokenParts(part);
  }
}

const unusable = (why: string, status: number, data: unknown) =>
  new HttpError(`The answer is ${why}`, 'ERR_BAD_RESPONSE', { status, data });

const isNativeTimeout = (error: unknown) => error instanceof Error && /time(d )?out/i.test(error.message);
