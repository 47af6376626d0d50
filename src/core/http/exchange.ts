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
  const askedAt = Date.now();
  try {
    const { address, method, headers, body } = request;
    const response = await fetchWhole(address, { method, headers, body, credentials: 'omit', signal: attempt.signal });
    return await readAnswer(response, request, askedAt);
  } catch (error) {
    if (error instanceof HttpError) throw error;
    if (cancellation.cancelled) throw new HttpError('canceled', 'ERR_CANCELED');
    if (attempt.signal.aborted || isNativeTimeout(error)) {
      throw new HttpError(`timeout of ${request.timeout}ms exceeded`, 'ECONNABORTED');
    }
    throw new HttpError('Network Error', 'ERR_NETWORK', undefined, { cause: error });
  } finally {
    clearTimeout(timer);
  }
}

async function readAnswer(response: Response, { method, asBytes }: Exchange, askedAt: number): Promise<HttpAnswer> {
  const { status, statusText, ok, headers } = response;
  if (Number(headers.get('content-length')) > LONGEST_ANSWER) throw somebodyElse({ status, data: null });
  if (ok && asBytes) return { status, data: await response.arrayBuffer() };

  const text = await response.text();
  if (text.length > LONGEST_ANSWER) throw somebodyElse({ status, data: null });
  const answer = parseAnswer(text);
  if (!answer) {
    throw beginsAsJson(text)
      ? new HttpError('Network Error', 'ERR_NETWORK') // half an answer
      : somebodyElse({ status, data: text });
  }
  // An answer to a question may have lain in a store for a while.
  if (method !== 'GET') compareClocks(headers.get('date'), askedAt);
  const { data } = answer;
  if (ok) return { status, data };
  const code = status < 500 ? 'ERR_BAD_REQUEST' : 'ERR_BAD_RESPONSE';
  throw new HttpError(`Request failed with status code ${status}`, code, { status, statusText, data });
}

/** The backend speaks JSON, or says nothing. Null: somebody else has answered, or the end is missing. */
export function parseAnswer(text: string): { data: unknown } | null {
  try {
    return { data: text ? JSON.parse(text) : null };
  } catch {
    return null;
  }
}

const somebodyElse = (page: HttpAnswer) => new HttpError('Network Error', 'ERR_BAD_RESPONSE', undefined, { page });

const beginsAsJson = (text: string): boolean => /^\s*[[{]/.test(text);

const isNativeTimeout = (error: unknown) => error instanceof Error && /time(d )?out/i.test(error.message);
