/** "learn" follows the lines of the clip; "locked" only plays it. */
export type PathClipMode = 'locked' | 'learn';

/** A line of a clip. Its times count from the start of the film. */
export interface PathClipCue {
  text: string;
  textFa?: string | null;
  startMs: number;
  endMs: number;
}

/** A piece of a film. */
export interface PathClipWindow {
  startMs: number;
  endMs: number;
}

/** A locked clip has no lines, whatever its caller has. */
export const resolvePathClipCues = (mode: PathClipMode, cues: readonly PathClipCue[] = []): readonly PathClipCue[] =>
  mode === 'locked' ? NO_CUES : cues;

const NO_CUES: readonly PathClipCue[] = [];
