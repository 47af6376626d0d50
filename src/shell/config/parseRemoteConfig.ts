import { logger } from '@/core/logger';
import { z } from '@/core/zod';
import { CONFIG_LOG_SCOPE } from './configLog';
import {
  remoteAppConfigSchema,
  remotePlayerBlockSchema,
  type RemoteAppConfig,
  type RemotePlayerBlock,
} from './remoteAppConfig';

export function parseRemoteConfig(document: unknown): RemoteAppConfig {
  const { data, error } = remoteAppConfigSchema.safeParse(document);
  if (data) return data;
  const { fieldErrors } = z.flattenError(error);
  logger.warn(CONFIG_LOG_SCOPE, 'Validation failed', fieldErrors, 'raw JSON:', JSON.stringify(document));
  throw new Error('Invalid app config payload');
}

/** The sibling app's release alone, whatever the rest of the document is like. */
export const parsePlayerBlock = (document: unknown): RemotePlayerBlock | null =>
  z.object({ player: remotePlayerBlockSchema }).safeParse(document).data?.player ?? null;

/** The support channel on Telegram that the about section names. */
export const parseSupportTelegram = (document: unknown): string | null =>
  remoteAppConfigSchema.safeParse(document).data?.aboutConfig?.contacts?.telegram ?? null;
