import type { FlashcardType } from './leitnerWord';

/** What the card editor hands to its caller. */
export interface FlashcardFormValues {
  type: FlashcardType;
  /** Trimmed, never empty. */
  meaning: string;
  /** The dictionary's meaning, or one of the learner's own. */
  meaningMode: 'dictionary' | 'custom';
  /** The learner wrote the meaning, or changed one that was proposed. */
  isWritten?: boolean;
}
