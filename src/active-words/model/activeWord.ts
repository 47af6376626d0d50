import { shortMeaning } from './meanings';
import { taskForStage, type ActiveTask, type ActiveVerdict } from './practiceRules';
import { activeWordKey } from './wordMatching';

/** One card of a practice session. */
export interface ActiveSessionWord {
  wordKey: string;
  word: string;
  /** Shortened; empty when the flashcard has none. */
  translation: string;
  /** The film's line that the word comes from. */
  contextSentence: string | null;
  leitnerId: string;
  videoId: string | null;
  startTime: number | null;
  endTime: number | null;
  hlsUrl: string | null;
  stage: number;
  attempts: number;
  task: ActiveTask;
  /** Never practised before. */
  isNew: boolean;
  /** The sentence that follows a word that was just remembered. */
  followUp?: boolean;
}

export interface ActiveResultInput {
  passed: boolean;
  verdict: ActiveVerdict;
  input: 'text' | 'voice';
}

/** What a session needs of a flashcard. */
export interface PracticeCard {
  id: string;
  word: string;
  translation: string;
  context_sentence: string | null;
  video_id: string | null;
  start_time: number | null;
  end_time: number | null;
  hls_url: string | null;
}

/** `practised` is what is known of the word from earlier answers. */
export function toSessionWord(card: PracticeCard, practised?: { stage: number; attempts: number }): ActiveSessionWord {
  const { stage, attempts } = practised ?? { stage: 0, attempts: 0 };
  return {
    wordKey: activeWordKey(card.word),
    word: card.word.trim(),
    translation: shortMeaning(card.translation),
    contextSentence: card.context_sentence?.trim() || null,
    leitnerId: card.id,
    videoId: card.video_id,
    startTime: card.start_time,
    endTime: card.end_time,
    hlsUrl: card.hls_url,
    stage,
    attempts,
    task: taskForStage(stage),
    isNew: !practised,
  };
}
