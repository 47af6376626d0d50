/** What the screen was asked to do, in order; `error` stands for a device that cannot. */
export const orientation = { requests: [] as string[], error: null as Error | null };

const TURN_MS = 300;

const request = (name: string) => async () => {
  orientation.requests.push(name);
  if (orientation.error) throw orientation.error;
};

export const lockLandscape = request('landscape');
/** A phone takes its time to turn. */
export async function lockPortrait(): Promise<void> {
  await request('portrait')();
  await new Promise((resolve) => setTimeout(resolve, TURN_MS));
}
export const unlockOrientation = request('unlock');
export const onLandscapeLeft = (_listener: () => void) => () => undefined;
