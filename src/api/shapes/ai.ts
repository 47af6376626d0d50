import type { PostApiV1AiExplain403ErrorDataErrorCode } from '../model/postApiV1AiExplain403ErrorDataErrorCode';
import type { Needed } from './needed';

export interface AiExplainRequest {
  selectedPhrase: string;
  context: ExplainContext;
}

export interface ExplainContext {
  /** " " for an empty line. */
  currentLine: string;
  previousLine?: string;
  nextLine?: string;
}

export type ExplainedKind = 'idiom' | 'phrasal_verb' | 'grammar_point' | 'vocabulary';

export interface AiExplainResult {
  type?: ExplainedKind;
  translation: Needed<string>;
  explanation_fa: string;
  explanation_en: string;
  grammar_notes?: string;
  example?: string;
}

/** The end of an explanation that was sent as it was written. One without its type is asked for again, whole. */
export interface StreamedExplanation extends AiExplainResult {
  type: Needed<ExplainedKind>;
}

/** The `data` of the `error` in a refused explanation; the quota codes tell how much was used. */
export interface AiExplainRefusal {
  errorCode?: PostApiV1AiExplain403ErrorDataErrorCode;
  used?: number;
  limit?: number;
}

export interface AiUsage {
  /** Explanations used today. */
  used: number;
  /** -1: no limit. */
  limit: number;
}

export interface AiTranslateRequest {
  text: string;
  contextSentence?: string;
}

/** Comes without an envelope. */
export interface AiTranslateResponse {
  translation: Needed<string>;
  explanation?: string;
}

export interface ActiveWordPromptsRequest {
  words: { word: string; meaning_fa?: string; context_en?: string }[];
  /** Another number gives other prompts. */
  variant: number;
}

export interface ActiveWordPrompt {
  word: Needed<string>;
  /** The app has words of its own for a text that is empty. */
  situation_fa: string;
  question_en: string;
}

export interface ActiveWordCheckRequest {
  word: string;
  meaning_fa?: string;
  task: 'sentence' | 'speak';
  prompt?: string;
  answer: string;
  input: 'text' | 'voice';
  extra_words?: string[];
}

export interface ActiveWordCheck {
  /** The first two pass. Without it the app judges for itself. */
  verdict: Needed<'great' | 'good' | 'almost' | 'retry'>;
  used_word: boolean;
  corrected_en: string | null;
  /** As a native speaker would say it; may be empty. */
  natural_en: string;
  feedback_fa: string;
  notes: ActiveWordCheckNote[];
}

export interface ActiveWordCheckNote {
  from: string;
  to: string;
  why_fa: string;
}

export interface TranscriptionRequest {
  audio_base64: string;
  /** The container: "wav", "aac", "webm" … */
  format: string;
  hint_words: readonly string[];
}
