const LEVELS = ['A1', 'A2', 'B1', 'B2', 'C1', 'C2'];

/** What is offered to who has not told their level. */
export const USUAL_LEVEL = 'B1';

export const levelsApart = (one: string, other: string) => Math.abs(LEVELS.indexOf(one) - LEVELS.indexOf(other));
