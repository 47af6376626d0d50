export type ApiRoute = 'direct' | 'tunnel';

export interface ProbeResult {
  ok: boolean;
  /** From the start of the probe to its end. */
  ms: number;
}

export const PROBE_LIMITS = {
  abortMs: 4_000,
  /** Up to here the direct address is as good as the app wants it, and the tunnel is not looked at. */
  fastMs: 1_500,
};

/** Whether a server answers under this address, and how fast. Never fails. */
export async function probeApi(baseUrl: string): Promise<ProbeResult> {
  const startedAt = Date.now();
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), PROBE_LIMITS.abortMs);
  let ok = false;
  try {
    const headers = { 'Cache-Control': 'no-cache' };
    const response = await fetch(`${baseUrl}/api/v1/ping`, { headers, signal: controller.signal });
    ok = response.status < 500;
  } catch {
    // No answer is an answer, too.
  } finally {
    clearTimeout(timer);
  }
  return { ok, ms: Date.now() - startedAt };
}

export const isFast = ({ ok, ms }: ProbeResult) => ok && ms <= PROBE_LIMITS.fastMs;

/** The tunnel costs its owner money: it has to be twice as fast, or the only one that answers. */
export function pickApiRoute(direct: ProbeResult, tunnel: ProbeResult): ApiRoute {
  if (isFast(direct) || !tunnel.ok) return 'direct';
  return direct.ok && tunnel.ms * 2 > direct.ms ? 'direct' : 'tunnel';
}
