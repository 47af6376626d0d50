import type { VideoPlayer } from '@/platform/videoPlayerTypes';

const ATTEMPTS = 48;
const PAUSE_MS = 75;
/** In the first moments a player may still tell of the film before. */
const LASTING_ERROR_MS = 600;

/** False when it takes too long, the film cannot be had, or the player is released. */
export async function waitForPlaybackReady(
  player: VideoPlayer,
  attempts = ATTEMPTS,
  pauseMs = PAUSE_MS,
): Promise<boolean> {
  let goodUntil = Date.now();
  const hasFailed = () => {
    if (player.status !== 'error') goodUntil = Date.now();
    return player.isReleased || Date.now() - goodUntil >= LASTING_ERROR_MS;
  };
  await poll(() => isReadyToPlay(player) || hasFailed(), attempts, pauseMs);
  return isReadyToPlay(player);
}

const isReadyToPlay = ({ duration, status }: VideoPlayer): boolean =>
  duration > 1 && duration < Infinity && status === 'readyToPlay';

/** Waits until the player can play, and leaves it at the start of its clip. Tells whether it has come to that. */
export async function primeSceneAtClipStart(
  player: VideoPlayer,
  clipStart: number,
  { muted = false, isCurrent, attempts }: { muted?: boolean; isCurrent: () => boolean; attempts?: number },
): Promise<boolean> {
  if (!(await waitForPlaybackReady(player, attempts)) || !isCurrent()) return false;
  park(player, clipStart, muted);
  return true;
}

/** Leaves a film standing at a place. */
export function park(player: VideoPlayer, seconds: number, isMuted = true): void {
  player.pause();
  player.setMuted(isMuted);
  player.seekTo(seconds);
}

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
    if (isDone()) return true;
    await new Promise((resolve) => setTimeout(resolve, pauseMs));
  }
  return false;
}

/** The value when it comes in time, null when it fails in time, and nothing when the time is over. */
export async function settleWithin<Value>(promise: Promise<Value>, ms: number): Promise<Value | null | undefined> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeUp = new Promise<undefined>((resolve) => {
    timer = setTimeout(() => resolve(undefined), ms);
  });
  try {
    return await Promise.race([promise.catch(() => null), timeUp]);
  } finally {
    clearTimeout(timer);
  }
}

/** Two frames on, the player has taken what it was just told. */
export function scheduleAfterSeekSettles(task: () => void): void {
  requestAnimationFrame(() => requestAnimationFrame(task));
}
