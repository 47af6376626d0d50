import type { SubtitleCue } from '@/subtitles/model/cue';
import type { PlaybackWindow } from './timeline';

interface WordOrPhrase {
  phrase: string;
  /** The line's place among the lines. */
  cueIndex: number;
}

/** Keeps the player to one piece of a film, as if it were the whole. */
export interface PlayerClipConfig {
  windowMs: PlaybackWindow;
  /** Goes with what is reported of words and cards. */
  sceneId?: string;
  /** Each change to another number than 0 starts playback. */
  resumeToken?: number;
  /** Each change to another number than 0 pauses it. */
  pauseToken?: number;
  /** Once, when the end is first reached; the player is paused by then. */
  onWindowEnded?: () => void;
  /** With every time that the player reports. */
  onPlayedMs?: (timeMs: number) => void;
  /** `leitnerRowId` is missing when the card could not be saved. */
  onCardSaved?: (card: { word: string; leitnerRowId: string | null }) => void;
  /** True keeps the word sheet closed. */
  onWordOpened?: (word: WordOrPhrase) => boolean | void;
}

export interface WindowRect {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Runs the player as the first lesson. */
export interface PlayerOnboardingConfig extends Omit<PlayerClipConfig, 'sceneId'> {
  /** The clip that ships with the app: what its import gives. */
  videoSource?: number;
  /** Where the clip starts in the whole film. */
  sourceOffsetMs: number;
  cues: SubtitleCue[];
  /** The word that the lesson wants tapped. */
  hint: { cueIndex: number; wordIndex: number } | null;
  /** The controls do nothing. */
  locked: boolean;
  /** The list neither scrolls nor follows. */
  freezeSubtitleList: boolean;
  onFocusRegionRect?: (rect: WindowRect) => void;
  onHintRowRect?: (rect: WindowRect) => void;
  /** Once, when the hint's line is reached. */
  onHintCueReached?: () => void;
  /** True keeps the explanation closed. */
  onPhraseSwiped?: (phrase: WordOrPhrase) => boolean | void;
  /** In place of going back. */
  onRequestExit?: () => void;
}
