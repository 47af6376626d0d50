/** Where a phone cannot hear, answers are typed, and nothing is said of what is missing. */
export const SpeakingNote = () => null;
