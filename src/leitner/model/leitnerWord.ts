/** A card's box, in rising order. */
export const LEITNER_BUCKETS = ['new', 'learning', 'review', 'mastered'] as const;
export type LeitnerBucket = (typeof LEITNER_BUCKETS)[number];

/** What kind of thing a card teaches; the backend uses the same names. */
export const FLASHCARD_TYPES = ['word', 'idiom', 'collocation', 'grammar'] as const;
export type FlashcardType = (typeof FLASHCARD_TYPES)[number];

export const typeOfCard = ({ word_type: type }: LeitnerWordRow): FlashcardType =>
  FLASHCARD_TYPES.find((known) => known === type) ?? 'word';

/** One flashcard as the table `leitner_words` holds it. Times are ISO texts in UTC, seconds are those of the video. */
export interface LeitnerWordRow {
  /** Made on the device for a card added here, the backend's for a card that came from it. */
  id: string;
  /** The backend's id, once it holds the card. */
  word_id: string | null;
  word: string;
  /** The card's identity: one card for each key. */
  normalized_word: string;
  translation: string;
  pos: string | null;
  level: LeitnerBucket;
  /** Null is due now. */
  next_review_date: string | null;
  is_synced: number;
  last_review_quality: number | null;
  last_reviewed_at: string | null;
  /** 1 while the latest grade waits for its upload. */
  needs_review_sync: number;
  video_id: string | null;
  video_timestamp: number | null;
  context_sentence: string | null;
  hls_url: string | null;
  start_time: number | null;
  end_time: number | null;
  word_type: string;
  /** A scene in the learner's own media, which only the sibling player can open. */
  local_media_key?: string | null;
  local_media_title?: string | null;
}

/** What a screen hands over to save a word. */
export interface LeitnerAddWordInput {
  word: string;
  translation: string;
  /** The learner wrote the translation: where the word has a card already, that card gets it. */
  isWritten?: boolean;
  level: LeitnerBucket;
  /** Null is due at once. */
  nextReviewDate: string | null;
  type?: FlashcardType;
  pos?: string | null;
  phonetic?: string | null;
  videoId?: string | null;
  videoTimestamp?: number | null;
  contextSentence?: string | null;
  /** The meaning in this one sentence. */
  aiContextualMeaning?: string | null;
}
