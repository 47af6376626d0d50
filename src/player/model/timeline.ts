/** A piece of the film that is played as if it were the whole; none when it has no length. */
export interface PlaybackWindow {
  startMs: number;
  endMs: number;
}

/** What slider and clocks show. */
interface Timeline {
  progressSeconds: number;
  maxSeconds: number;
}

export const isUsableWindow = (window: PlaybackWindow | null): window is PlaybackWindow => {
  'worklet';
  return window !== null && window.endMs > window.startMs;
};

/** Places a position of the player on its timeline; runs on the display thread. */
export function timelineAt(timeMs: number, durationMs: number, window: PlaybackWindow | null): Timeline {
  'worklet';
  const isWindowed = isUsableWindow(window);
  const maxSeconds = (isWindowed ? window.endMs - window.startMs : Math.max(0, durationMs)) / 1000;
  const position = (Math.max(0, timeMs) - (isWindowed ? window.startMs : 0)) / 1000;
  return { progressSeconds: Math.min(maxSeconds, Math.max(0, position)), maxSeconds };
}

/** Where a jump of so many milliseconds ends; the window holds it, the player itself holds any other. */
export function jumpWithin(timeMs: number, deltaMs: number, window: PlaybackWindow): number {
  return Math.min(window.endMs, Math.max(window.startMs, timeMs + deltaMs));
}
