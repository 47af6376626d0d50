import type { PostApiV1AiExplain403ErrorDataErrorCode } from '@/api/model/postApiV1AiExplain403ErrorDataErrorCode';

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

export interface AiExplainResult {
  type: 'idiom' | 'phrasal_verb' | 'grammar_point' | 'vocabulary';
  translation: string;
  explanation_fa: string;
  explanation_en: string;
  grammar_notes?: string;
  example?: string;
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
