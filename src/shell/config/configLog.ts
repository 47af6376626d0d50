/*
 * Writes an event with its details as JSON, in development builds only.
 */
import { logger } from '@/core/logger';

export const CONFIG_LOG_SCOPE = 'VuzoZezConfig';

export const logConfig = (event: string, details: object): void => {
  if (__DEV__) logger.debug(CONFIG_LOG_SCOPE, `${event} ${JSON.stringify(details)}`);
};
