import { onAppStateChange } from '@/platform/appState';
import { keyValueStore } from '@/platform/keyValueStore';
import { onNetworkChange } from '@/platform/networkState';
import { analytics } from '../analytics/analytics';
import { DIRECT_API_URL, TUNNEL_API_URL, hasApiTunnel } from '../buildSettings';
import { logger } from '../logger';
import { withTimeout } from '../withTimeout';
import { HttpError } from './httpError';

export type ApiRoute = 'direct' | 'tunnel';

/** Why a route was chosen. */
export type RouteReason = 'launch' | 'network' | 'resume' | 'failure' | 'tunnel_failed' | 'failover' | 'restored';

const STORED_ROUTE_KEY = 'noka.apiRoute.v1';
const STORED_TUNNEL_COUNTS_MS = 6 * 60 * 60_000;
const PROBE_AGAIN_AFTER_FAILURE_MS = 20_000;
const PROBE_ON_RETURN_AFTER_MS = 10 * 60_000;

export const PROBE_LIMITS = {
  abortMs: 4_000,
  /** Up to here the direct address is as good as the app wants it, and the tunnel is not looked at. */
  fastMs: 1_500,
};

let current: ApiRoute = 'direct';
let lastProbeAt = 0;
let probing: Promise<void> | null = null;
let isKeptUpToDate = false;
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

/** Keeps the API route up to date for the life of the process. */
export function startApiRouting(): void {
  if (isKeptUpToDate || !hasApiTunnel) return;
  isKeptUpToDate = true;

  let launching = true;
  void refreshApiRoute('launch').then(() => {
    launching = false;
  });
  // Until the first probe has decided, the tunnel that helped a while ago is the better guess.
  void wasOnTunnelLately().then((tunnel) => {
    if (tunnel && launching) setRoute('tunnel', 'restored');
  });

  let network: string | null = null;
  onNetworkChange(({ type, isConnected }) => {
    const key = `${type} ${isConnected}`;
    const changed = network !== null && key !== network;
    network = key;
    if (changed && isConnected) void refreshApiRoute('network');
  });
  onAppStateChange((state) => {
    if (state === 'active' && msSinceLastProbe() > PROBE_ON_RETURN_AFTER_MS) void refreshApiRoute('resume');
  });
}

async function wasOnTunnelLately(): Promise<boolean> {
  try {
    const { route, at } = JSON.parse((await keyValueStore.getItem(STORED_ROUTE_KEY)) ?? '{}');
    return route === 'tunnel' && typeof at === 'number' && Date.now() - at < STORED_TUNNEL_COUNTS_MS;
  } catch {
    return false;
  }
}

export function setRoute(route: ApiRoute, reason: RouteReason, times: { direct?: number; tunnel?: number } = {}) {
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
  probing ??= runProbe(reason)
    .catch((error: unknown) => logger.warn('api-route', 'probe failed', error))
    .finally(() => {
      probing = null;
    });
  return probing;
}

const msSinceLastProbe = () => Date.now() - lastProbeAt;

async function runProbe(reason: RouteReason): Promise<void> {
  lastProbeAt = Date.now();
  const directProbe = probeApi(DIRECT_API_URL);
  const early = await withTimeout(directProbe, PROBE_LIMITS.fastMs).catch(() => null);
  if (early && isFast(early)) return setRoute('direct', reason, { direct: early.ms });

  const [direct, tunnel] = await Promise.all([directProbe, probeApi(TUNNEL_API_URL)]);
  setRoute(pickApiRoute(direct, tunnel), reason, {
    direct: direct.ok ? direct.ms : undefined,
    tunnel: tunnel.ok ? tunnel.ms : undefined,
  });
}

/** Whether requests would get an answer right now. */
export const isBackendThere = async (): Promise<boolean> => (await probeApi(getApiBaseUrl())).ok;

interface ProbeResult {
  ok: boolean;
  /** From the start of the probe to its end. */
  ms: number;
}

/** Whether a server answers under this address, and how fast. Never fails. */
async function probeApi(baseUrl: string): Promise<ProbeResult> {
  const startedAt = Date.now();
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), PROBE_LIMITS.abortMs);
  let ok = false;
  try {
    const headers = { 'Cache-Control': 'no-cache' };
    const response = await fetch(`${baseUrl}/api/v1/ping`, { headers, signal: controller.signal });
    // A filter answers with a page of its own.
    ok = response.status < 500 && !/html/i.test(response.headers.get('content-type') ?? '');
  } catch {
    // No answer is an answer, too.
  } finally {
    clearTimeout(timer);
  }
  return { ok, ms: Date.now() - startedAt };
}

const isFast = ({ ok, ms }: ProbeResult) => ok && ms <= PROBE_LIMITS.fastMs;

/** The tunnel costs its owner money: it has to be twice as fast, or the only one that answers. */
export function pickApiRoute(direct: ProbeResult, tunnel: ProbeResult): ApiRoute {
  if (isFast(direct) || !tunnel.ok) return 'direct';
  return direct.ok && tunnel.ms * 2 > direct.ms ? 'direct' : 'tunnel';
}

/** Whether a failed request may be sent once more, to the other address. */
export function canRetryOnOtherRoute(error: unknown, method: string | undefined, route: ApiRoute): boolean {
  if (!hasApiTunnel || !(error instanceof HttpError) || error.code === 'ERR_CANCELED') return false;
  const { status = 0 } = error.response ?? error.page ?? {};
  // What a tunnel answers when it does not reach the server behind it.
  if (route === 'tunnel' && ([502, 503, 504].includes(status) || (status >= 520 && status <= 530))) return true;
  if (error.response) return false;
  const onlyReads = ['get', 'head', 'options'].includes((method ?? 'get').toLowerCase());
  return onlyReads || error.code === 'ERR_NETWORK';
}

export function reportApiRouteFailure(failed: ApiRoute): void {
  if (failed === 'tunnel' && current === 'tunnel') setRoute('direct', 'tunnel_failed');
  if (msSinceLastProbe() > PROBE_AGAIN_AFTER_FAILURE_MS) void refreshApiRoute('failure');
}

export function reportApiRouteRecovered(route: ApiRoute): void {
  if (route !== current) setRoute(route, 'failover');
}
