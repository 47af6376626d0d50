import { HttpError } from '@/core/http/httpError';

/** Whether the backend refused a change of the password because of the current one, by its status or its words. */
export function isWrongCurrentPasswordError(error: unknown): boolean {
  if (!(error instanceof HttpError)) return false;
  const { status, data } = error.response ?? {};
  const texts = [error.message, ...Object.values(Object(data))].filter((value) => typeof value === 'string');
  return (
    status === 401 || status === 403 || /(invalid|wrong|incorrect) password|current password/i.test(texts.join(' '))
  );
}
