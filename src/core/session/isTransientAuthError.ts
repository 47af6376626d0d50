/*
 * Tells failures worth asking again about from final ones, by status first, then by error class
 * and message.
 */
import { HttpError } from '@/core/http/httpError';

/** Whether asking the authentication service again later may succeed. The first rule that fits decides. */
export function isTransientAuthError(error: unknown): boolean {
  const { status, message } = fieldsOf(error);
  if (typeof status === 'number' && (status === 408 || status === 429 || status >= 500)) return true;
  const text = typeof message === 'string' ? message.toLowerCase() : '';
  if (error instanceof HttpError) {
    return (
      !error.response || error.response.status >= 500 || error.code === 'ECONNABORTED' || /network error/.test(text)
    );
  }
  if (error instanceof TypeError) return /fetch|network/.test(text);
  return /network|timeout|fetch failed|failed to fetch/.test(text);
}

/**
 * Destructuring null or undefined would throw, so what is no object yields no fields: a thrown
 * string ends as false.
 */
const fieldsOf = (error: unknown): { status?: unknown; message?: unknown } =>
  typeof error === 'object' && error !== null ? error : {};
