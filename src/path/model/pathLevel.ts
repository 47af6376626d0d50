/** The levels of English that paths are made for. */
export type PathLevel = 'A2' | 'B1' | 'B2';

export const PATH_LEVELS: readonly PathLevel[] = ['A2', 'B1', 'B2'];

/** The learner's level, when there are paths for it. */
export const pathLevelOf = (level: string | null | undefined): PathLevel | undefined =>
  PATH_LEVELS.find((known) => known === level);
