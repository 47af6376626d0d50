/** Mastered words that a learner needs before the practice opens. */
export const ACTIVE_UNLOCK_MASTERED = 20;

/** How many words the next session has. */
export const sessionWordCount = (due: number, fresh: number, size = 5) => Math.max(0, Math.min(size, due + fresh));
