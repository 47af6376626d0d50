import type { VideoPlayer } from '@/platform/videoPlayerTypes';

const ATTEMPTS = 48;
const PAUSE_MS = 75;

/** Whether the player has a video of some length that can play now. */
export const isReadyToPlay = ({ duration, status }: VideoPlayer): boolean =>
  duration > 1 && duration < Infinity && status === 'readyToPlay';

/** False when it takes too long or the player is released. */
export const waitForPlaybackReady = (player: VideoPlayer, attempts = ATTEMPTS, pauseMs = PAUSE_MS): Promise<boolean> =>
  poll(() => isReadyToPlay(player), attempts, pauseMs);

/** The first length above a second, or not a number when it takes too long or cannot be read. */
export async function waitForPlaybackDurationSeconds(
  readSeconds: () => number,
  attempts = ATTEMPTS,
  pauseMs = PAUSE_MS,
): Promise<number> {
  let seconds = Number.NaN;
  const isKnown = await poll(() => (seconds = readSeconds()) > 1 && seconds < Infinity, attempts, pauseMs);
  return isKnown ? seconds : Number.NaN;
}

/** Whether it came true in time. */
export const waitUntil = (isDone: () => boolean, ms: number): Promise<boolean> =>
  poll(isDone, Math.ceil(ms / PAUSE_MS), PAUSE_MS);

async function poll(isDone: () => boolean, attempts: number, pauseMs: number): Promise<boolean> {
  for (let attempt = 0; attempt < attempts; attempt++) {
    try {
      if (isDone()) return true;
    } catch {
      return false; // released
    }
    await new Promise((resolve) => setTimeout(resolve, pauseMs));
  }
  return false;
}

/** Two frames on, the player has taken what it was just told. */
export function scheduleAfterSeekSettles(task: () => void): void {
  requestAnimationFrame(() => requestAnimationFrame(task));
}
