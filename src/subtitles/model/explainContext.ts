import type { ExplainContext } from '@/api/shapes/ai';
import type { SubtitleCue } from './cue';

/** The line to explain with its neighbours; the first line when the index lies outside the list. */
export function buildExplainContext(cues: readonly Pick<SubtitleCue, 'text'>[], index: number): ExplainContext {
  const at = index in cues ? index : 0;
  const textAt = (place: number) => cues[place]?.text.trim() || undefined;
  const previousLine = textAt(at - 1);
  const nextLine = textAt(at + 1);
  return {
    currentLine: textAt(at) ?? ' ',
    ...(previousLine && { previousLine }),
    ...(nextLine && { nextLine }),
  };
}

/** The line being played goes before the selected one. */
export function resolveCueIndexForContext(
  cues: readonly SubtitleCue[],
  selected: SubtitleCue,
  playbackIndex: number,
): number {
  if (playbackIndex in cues) return playbackIndex;
  const own = cues.indexOf(selected);
  if (own >= 0) return own;
  const same = cues.findIndex((cue) => cue.text === selected.text && cue.startMs === selected.startMs);
  return Math.max(0, same);
}
