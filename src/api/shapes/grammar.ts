import type { LocalizedText } from '@/core/text/localizedText';
import type { GrammarLessonPayloadDtoExercisesItemType } from '../model/grammarLessonPayloadDtoExercisesItemType';
import type { Needed } from './needed';

export interface GrammarRoadmap {
  /** The highest level open to the learner; all are when it is missing. */
  level?: string | null;
  /** 0 to 100. */
  progress_percent?: number | null;
  acts?: GrammarRoadmapAct[] | null;
}

export interface GrammarRoadmapAct {
  act_order: number;
  concepts: GrammarRoadmapConcept[];
}

export interface GrammarRoadmapConcept {
  concept_key: Needed<string>;
  title: string;
  title_fa: string;
  cefr_level: string;
  mastered: boolean;
  quiz_passed: boolean;
}

export interface GrammarConceptDetail {
  concept_key: string;
  title: string;
  title_fa: string;
  description_fa: string | null;
  description_en: string | null;
  structure_en: string | null;
  /** For a concept without curated examples. */
  example_en: string | null;
  curated_examples?: { en: string; fa: string }[] | null;
  common_mistakes?: { id: Needed<string>; mistake_fa: string; wrong_en: string; correct_en: string }[] | null;
  examples: GrammarConceptExample[];
}

/** A line of a film that shows the concept. */
export interface GrammarConceptExample {
  id: Needed<string>;
  video_id: string;
  video_title: LocalizedText;
  example_sentence: string;
  /** The words that carry the concept; their case may differ from the line's. */
  highlight_en: string | null;
  note_fa: string | null;
  /** Seconds, with a fraction. */
  subtitle_timestamp: number;
}

export interface VideoGrammar {
  groups?: VideoGrammarGroup[] | null;
}

export interface VideoGrammarGroup {
  concept_key: string;
  title: string;
  title_fa: string;
  explanation_fa: string | null;
  points: VideoGrammarPoint[];
}

export interface VideoGrammarPoint {
  id: Needed<string>;
  /** Seconds. */
  subtitle_timestamp: number;
  note_fa: string | null;
  example_sentence: string;
}

export interface ConceptProgressRequest {
  quiz_passed: boolean;
  srs_mastered?: true;
}

export interface ConceptQuiz {
  /** The app makes questions of its own where there are none. */
  items?: GrammarQuizItem[];
}

/** A question about a concept, from `/api/v1/grammar/concepts/{conceptKey}/quiz`. */
export interface GrammarQuizItem {
  id: Needed<string>;
  type?: GrammarLessonPayloadDtoExercisesItemType;
  /** "___" marks the gap. */
  prompt_en: Needed<string>;
  answer_en: Needed<string>;
  distractors_en: string[];
  explanation_fa: string;
  difficulty: string;
  /** The `GrammarConceptExample` that it was written for. */
  source_example_id?: string;
}
