// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const GrammarLessonPayloadDtoExercisesItemType = {
  cloze: 'cloze',
  mcq: 'mcq',
} as const;
export type GrammarLessonPayloadDtoExercisesItemType =
  (typeof GrammarLessonPayloadDtoExercisesItemType)[keyof typeof GrammarLessonPayloadDtoExercisesItemType];
