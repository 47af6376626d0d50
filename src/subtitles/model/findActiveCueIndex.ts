import type { SubtitleCue } from './cue';

/**
 * The line that shows at a moment of the film: in a gap still the one before it, before the first and after the last
 * none (-1). The lines must stand in the order of their starts.
 */
export function findActiveCueIndex(cues: readonly SubtitleCue[], positionMs: number): number {
  let low = 0;
  let high = cues.length - 1;
  while (low <= high) {
    const middle = (low + high) >> 1;
    const cue = cues[middle];
    if (!cue || positionMs < cue.startMs) high = middle - 1;
    else if (positionMs <= cue.endMs) return middle;
    else low = middle + 1;
  }
  const isOver = high === cues.length - 1;
  return isOver ? -1 : high;
}
