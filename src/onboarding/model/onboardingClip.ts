/** Finds a line of the film again, also when its place among the lines has moved. */
interface OnboardingCueRef {
  index: number;
  checksum: string;
}

export interface OnboardingClipCue extends OnboardingCueRef {
  /** In the clip's own time. */
  startMs: number;
  endMs: number;
  text: string;
  textFa: string;
  tokens: { text: string }[];
}

export interface OnboardingClip {
  version: number;
  /** The whole film on the server. */
  videoId: string;
  title: string;
  /** Empty for a clip that ships with the app. */
  hlsUrl: string;
  /** What the import of the file gives. */
  videoSource?: number;
  /** Where the clip starts in its film. */
  sourceOffsetMs?: number;
  posterUrl: string;
  language: string;
  startMs: number;
  endMs: number;
  startCue: OnboardingCueRef;
  endCue: OnboardingCueRef;
  /** The word that the learner is led to. */
  hintCue: OnboardingCueRef & { wordIndex?: number; word: string };
  cues: OnboardingClipCue[];
}

export interface OnboardingCueResolution {
  cue: OnboardingClipCue | null;
  /** "scan": the line stands elsewhere than the reference says. */
  via: 'index' | 'scan' | 'none';
  /** Missing when the line was found in its place. */
  expectedChecksum?: string;
}

export function resolveCue(cues: OnboardingClipCue[], { index, checksum }: OnboardingCueRef): OnboardingCueResolution {
  const inPlace = cues.find((cue) => cue.index === index);
  if (inPlace?.checksum === checksum) return { cue: inPlace, via: 'index' };
  let nearest: OnboardingClipCue | null = null;
  for (const cue of cues) {
    if (cue.checksum !== checksum) continue;
    if (!nearest || Math.abs(cue.index - index) < Math.abs(nearest.index - index)) nearest = cue;
  }
  return { cue: nearest, via: nearest ? 'scan' : 'none', expectedChecksum: checksum };
}

/** The hint word's place in its line; null when the line has no such word. */
export function resolveHintWordIndex(cue: OnboardingClipCue | null, wordIndex: number | undefined): number | null {
  return wordIndex !== undefined && cue?.tokens[wordIndex] ? wordIndex : null;
}
