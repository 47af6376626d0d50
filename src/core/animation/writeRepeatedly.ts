import { atTimes } from '../atTimes';

const AGAIN_MS = [500, 1000, 2000];

/**
 * Writes to an animation now and a few times more, because a state machine that starts late must still receive its
 * values; returns what cancels the writes still to come.
 */
export function writeRepeatedly(write: () => void): () => void {
  write();
  return atTimes(AGAIN_MS, write);
}
