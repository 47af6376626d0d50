import { analytics } from '@/core/analytics';
import { DIRECT_API_URL, TUNNEL_API_URL, hasApiTunnel } from '@/core/buildSettings';
import { logger } from '@/core/logger';
import { withTimeout } from '@/core/withTimeout';
import { keyValueStore } from '@/platform/keyValueStore';
import { PROBE_LIMITS, isFast, pickApiRoute, probeApi, type ApiRoute } from './apiRouteProbe';
import { HttpError } from './httpError';

export type { ApiRoute };

/** Why a route was chosen. */
export type RouteReason = 'launch' | 'network' | 'resume' | 'failure' | 'tunnel_failed' | 'failover' | 'restored';

export const STORED_ROUTE_KEY = 'noka.apiRoute.v1';
const PROBE_AGAIN_AFTER_FAILURE_MS = 20_000;

let current: ApiRoute = 'direct';
let lastProbeAt = 0;
let probing: Promise<void> | null = null;
const listeners = new Set<(route: ApiRoute) => void>();

/** The address under which requests reach the backend right now. */
export const getApiRoute = (): ApiRoute => current;
export const apiBaseUrlFor = (route: ApiRoute) =>
  route === 'tunnel' && hasApiTunnel ? TUNNEL_API_URL : DIRECT_API_URL;
export const getApiBaseUrl = () => apiBaseUrlFor(current);
export const otherApiRoute = (route: ApiRoute): ApiRoute => (route === 'tunnel' ? 'direct' : 'tunnel');

export function subscribeApiRoute(listener: (route: ApiRoute) => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function setApiRoute(route: ApiRoute, reason: RouteReason, times: { direct?: number; tunnel?: number } = {}) {
  if (route === 'tunnel' && !hasApiTunnel) return;
  // Also when nothing changes: the age of the choice counts at the next start.
  keyValueStore.setItem(STORED_ROUTE_KEY, JSON.stringify({ route, at: Date.now() })).catch(() => undefined);
  if (route === current) return;
  current = route;
  logger.info('api-route', `now ${route} (${reason})`, times);
  analytics.capture('api_route_changed', {
    route,
    reason,
    ...(times.direct !== undefined && { direct_ms: times.direct }),
    ...(times.tunnel !== undefined && { tunnel_ms: times.tunnel }),
  });
  for (const listener of [...listeners]) listener(route);
}

/** Measures both addresses and takes the better one, or joins the measurement that is under way. */
export function refreshApiRoute(reason: RouteReason): Promise<void> {
  if (!hasApiTunnel) return Promise.resolve();
  probing ??= measure(reason)
    .catch((error: unknown) => logger.warn('api-route', 'probe failed', error))
    .finally(() => {
      probing = null;
    });
  return probing;
}

export const msSinceLastProbe = () => Date.now() - lastProbeAt;

async function measure(reason: RouteReason): Promise<void> {
  lastProbeAt = Date.now();
  const directProbe = probeApi(DIRECT_API_URL);
  const early = await withTimeout(directProbe, PROBE_LIMITS.fastMs).catch(() => null);
  if (early && isFast(early)) return setApiRoute('direct', reason, { direct: early.ms });

  const [direct, tunnel] = await Promise.all([directProbe, probeApi(TUNNEL_API_URL)]);
  setApiRoute(pickApiRoute(direct, tunnel), reason, {
    direct: direct.ok ? direct.ms : undefined,
    tunnel: tunnel.ok ? tunnel.ms : undefined,
  });
}

/** Whether a failed request may be sent once more, to the other address. */
export function canRetryOnOtherRoute(error: unknown, method: string | undefined, route: ApiRoute): boolean {
  if (!hasApiTunnel || !(error instanceof HttpError) || error.code === 'ERR_CANCELED') return false;
  const status = error.response?.status;
  if (status === undefined) {
    const onlyReads = ['get', 'head', 'options'].includes((method ?? 'get').toLowerCase());
    return onlyReads || error.code === 'ERR_NETWORK';
  }
  // What a tunnel answers when it does not reach the server behind it.
  return route === 'tunnel' && ([502, 503, 504].includes(status) || (status >= 520 && status <= 530));
}

export function reportApiRouteFailure(failed: ApiRoute): void {
  if (failed === 'tunnel' && current === 'tunnel') setApiRoute('direct', 'tunnel_failed');
  if (msSinceLastProbe() > PROBE_AGAIN_AFTER_FAILURE_MS) void refreshApiRoute('failure');
}

export function reportApiRouteRecovered(route: ApiRoute): void {
  if (route !== current) setApiRoute(route, 'failover');
}
