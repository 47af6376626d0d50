import { type Cancellation, exchange } from '@/core/http/exchange';
import { HttpError, type HttpAnswer } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import { VERSION_NAME } from '@/platform/appInfo';
import { CONFIG_LOG_SCOPE, logConfig } from './configLog';
import type { RemoteAppConfig } from './remoteAppConfig';
import { REMOTE_APP_CONFIG_URL } from './remoteConfigUrl';

const LONGEST_WAIT_MS = 12_000;

/** Fetches the document and checks it. */
export async function readRemoteConfig(cancellation: Cancellation): Promise<RemoteAppConfig> {
  const [{ data }, { parseRemoteConfig }] = await Promise.all([
    fetchRemoteConfig(REMOTE_APP_CONFIG_URL, LONGEST_WAIT_MS, cancellation).catch(nameStatus),
    // The schema library behind it is big, and nothing on the first screen needs it.
    import('./parseRemoteConfig'),
  ]);
  const config = parseRemoteConfig(data);
  if (config.isMaintenanceMode) {
    logger.info(CONFIG_LOG_SCOPE, 'Maintenance mode — parsed remote config', config);
  } else {
    logConfig('Parsed remote config', config);
    logConfig('Request context', {
      url: REMOTE_APP_CONFIG_URL,
      marketingVersionForCompare: getMarketingVersionForSemverCompare(),
      isMaintenanceMode: false,
    });
  }
  return config;
}

/** The document as it is, for a cached read that wants one part of it. */
export async function fetchConfigDocument(signal: AbortSignal): Promise<unknown> {
  const cancellation: Cancellation = { cancelled: signal.aborted, abort: () => undefined };
  signal.addEventListener('abort', () => {
    cancellation.cancelled = true;
    cancellation.abort();
  });
  return (await fetchRemoteConfig(REMOTE_APP_CONFIG_URL, LONGEST_WAIT_MS, cancellation).catch(nameStatus)).data;
}

function nameStatus(error: unknown): never {
  // The document lies in a store, whose refusals are no JSON.
  const status = error instanceof HttpError ? (error.response ?? error.page)?.status : undefined;
  if (status === undefined || (status >= 200 && status < 300)) throw error;
  throw new Error(`App config HTTP ${status}`, { cause: error });
}

/** A plain request, without the headers and the second address of requests to the backend. */
const fetchRemoteConfig = (address: string, timeout: number, cancellation: Cancellation): Promise<HttpAnswer> =>
  exchange({ address, method: 'GET', headers: {}, body: undefined, timeout, asBytes: false }, cancellation);

/** The installed version as people know it, such as 1.4.2. */
export const getMarketingVersionForSemverCompare = (): string | undefined => VERSION_NAME?.trim() || undefined;
