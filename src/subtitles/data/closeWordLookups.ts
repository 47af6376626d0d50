/** Closes what shows a learner's words right now: the player's lines, the word sheet, the explanation. */
export function closeWordLookups(): void {}
