import { hasApiTunnel } from '@/core/buildSettings';
import { onAppStateChange } from '@/platform/appState';
import { keyValueStore } from '@/platform/keyValueStore';
import { onNetworkChange } from '@/platform/networkState';
import { STORED_ROUTE_KEY, msSinceLastProbe, refreshApiRoute, setApiRoute } from './apiRoute';

const STORED_TUNNEL_COUNTS_MS = 6 * 60 * 60_000;
const PROBE_ON_RETURN_AFTER_MS = 10 * 60_000;

let started = false;

/** Keeps the API route up to date for the life of the process. */
export function startApiRouting(): void {
  if (started || !hasApiTunnel) return;
  started = true;

  let launching = true;
  void refreshApiRoute('launch').then(() => {
    launching = false;
  });
  // Until the first probe has decided, the tunnel that helped a while ago is the better guess.
  void wasOnTunnelLately().then((tunnel) => {
    if (tunnel && launching) setApiRoute('tunnel', 'restored');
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
