import type { Needed } from './needed';

export type FlashcardType = 'word' | 'collocation' | 'idiom' | 'grammar';

export interface FlashcardCreateRequest {
  word: string;
  type?: FlashcardType;
  pos?: string;
  phonetic?: string;
  aiBaseTranslation: string;
  videoId?: string | null;
  /** Whole seconds. */
  videoTimestamp?: number | null;
  contextSentence?: string;
  aiContextualMeaning?: string;
  clientCardId: string;
}

export interface FlashcardUpdateRequest {
  word: string;
  type: FlashcardType;
  aiBaseTranslation: string;
}

export interface FlashcardReviewRequest {
  /** 0 to 5. */
  quality: number;
}

/** One page of the learner's cards; the number of pages stands beside `data`. */
export interface FlashcardPage {
  data: Needed<ServerFlashcard[]>;
  totalPages?: number;
}

/** Its times are seconds, or milliseconds in old records: see `cardSceneSeconds`. */
export interface ServerFlashcard {
  id: Needed<string>;
  /** A card without a word is skipped. */
  vocabulary?: { word: string; aiBaseTranslation: string; pos?: string | null } | null;
  /** 1 or less: new; 2 and 3: learning; 4: review; 5 or more: mastered. */
  boxNumber: number;
  /** Null: due now. */
  nextReviewDate: string | null;
  videoId?: string | null;
  videoTimestamp?: number | null;
  contextSentence?: string | null;
  video?: { hlsUrl?: string; startTime?: number | null; endTime?: number | null } | null;
  startTime?: number | null;
  endTime?: number | null;
  type?: FlashcardType | null;
  localMediaKey?: string | null;
  localMediaTitle?: string | null;
}
