/** What the settings offer; the store takes more. */
const SLOWEST = 0.75;
const FASTEST = 1.5;
const STEPS_PER_ONE = 4;

/** Where a speed lies between the slowest and the fastest. */
export const speedRatio = (speed: number): number => (speed - SLOWEST) / (FASTEST - SLOWEST);

/** The speed at a place of the track, from 0 to 1. */
export function speedAt(ratio: number): number {
  const speed = SLOWEST + Math.min(1, Math.max(0, ratio)) * (FASTEST - SLOWEST);
  return Math.round(speed * STEPS_PER_ONE) / STEPS_PER_ONE;
}

export const formatSpeed = (speed: number): string => `${speed.toFixed(2)}x`;
