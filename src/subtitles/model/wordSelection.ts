import type { SubtitleCue } from './cue';

/** What a subtitle line hands over when the learner taps a word or drags across several. */
export interface WordSelection {
  /** The selected words without their punctuation; never empty. */
  phrase: string;
  /** The very object that the list holds. */
  cue: SubtitleCue;
  /** From the first to the last without gaps, into `getCueTokens`; empty for the "Phrases" chip. */
  tokenIndices: number[];
  /** Set when all selected tokens belong to one group. */
  groupId?: string;
  /** Show every phrase of the line. */
  openAllPhrases?: boolean;
  /** A drag asks for an explanation; everything else for the word sheet. */
  selectionSource?: 'tap' | 'pan';
}
