/** What the screen was asked to do, in order; `error` stands for a device that cannot. */
export const orientation = { requests: [] as string[], error: null as Error | null };

const request = (name: string) => async () => {
  orientation.requests.push(name);
  if (orientation.error) throw orientation.error;
};

export const lockLandscape = request('landscape');
export const lockPortrait = request('portrait');
export const unlockOrientation = request('unlock');
export const onLandscapeLeft = (_listener: () => void) => () => undefined;
