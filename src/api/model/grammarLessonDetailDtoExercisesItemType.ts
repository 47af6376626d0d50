// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const GrammarLessonDetailDtoExercisesItemType = {
  cloze: 'cloze',
  mcq: 'mcq',
} as const;
export type GrammarLessonDetailDtoExercisesItemType =
  (typeof GrammarLessonDetailDtoExercisesItemType)[keyof typeof GrammarLessonDetailDtoExercisesItemType];
