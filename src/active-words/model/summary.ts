import type { ActiveSessionWord } from './activeWord';
import type { ActiveTask } from './practiceRules';

/** What became of one card. */
export interface ActiveOutcome {
  word: ActiveSessionWord;
  task: ActiveTask;
  /** As it was shown to the learner. */
  passed: boolean;
  stageAfter: number;
  /** This answer made the word active. */
  activated: boolean;
  /** The sentence that the learner made. */
  sentence: string | null;
  /** Null when the answer could not be kept. */
  nextDue: string | null;
}

const VICTORY_SHARE = 0.6;

/** A session as the learner sees it: each word once, with its last outcome. */
export function summarize(outcomes: ActiveOutcome[]) {
  const words = [...new Map(outcomes.map((outcome) => [outcome.word.wordKey, outcome])).values()];
  const passed = words.filter((outcome) => outcome.passed).length;
  return {
    words,
    passed,
    activated: words.filter((outcome) => outcome.activated).length,
    isVictory: words.length > 0 && passed >= words.length * VICTORY_SHARE,
    sentences: outcomes.flatMap(({ sentence }) => (sentence ? [sentence] : [])),
  };
}
