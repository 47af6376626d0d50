import { logger } from '@/core/logger';

const SCOPE = 'Dictionary';

/** A database failure is an error, anything else (a missing folder, a full disk) a warning. */
export function logDictionaryLookupFailure(operation: string, error: unknown, fields: Record<string, unknown>): void {
  const message = `${operation} failed`;
  if (isSqliteLikeError(error)) logger.error(SCOPE, message, error, { source: 'sqlite', operation, ...fields });
  else logger.warn(SCOPE, message, error, fields);
}

export function logDictionaryDebug(event: string, data: Record<string, unknown>): void {
  if (__DEV__) logger.debug(SCOPE, `${event} ${JSON.stringify(data)}`);
}

const isSqliteLikeError = (error: unknown): error is Error =>
  error instanceof Error && (/sqlite/i.test(error.message) || error.name === 'SQLiteError');

/** Failures of a connection that has been lost: a new one may do. */
export const isRecoverableDatabaseError = (error: unknown): boolean =>
  isSqliteLikeError(error) ||
  (error instanceof Error && /NullPointerException|prepareAsync|has been rejected/i.test(error.message));
