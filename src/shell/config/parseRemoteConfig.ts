import { z } from 'zod';
import { logger } from '@/core/logger';
import { CONFIG_LOG_SCOPE } from './configLog';
import { remoteAppConfigSchema, type RemoteAppConfig } from './remoteAppConfig';

export function parseRemoteConfig(document: unknown): RemoteAppConfig {
  const { data, error } = remoteAppConfigSchema.safeParse(document);
  if (data) return data;
  const { fieldErrors } = z.flattenError(error);
  logger.warn(CONFIG_LOG_SCOPE, 'Validation failed', fieldErrors, 'raw JSON:', JSON.stringify(document));
  throw new Error('Invalid app config payload');
}
