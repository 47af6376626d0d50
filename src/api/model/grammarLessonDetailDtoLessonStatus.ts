// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const GrammarLessonDetailDtoLessonStatus = {
  draft: 'draft',
  approved: 'approved',
  rejected: 'rejected',
} as const;
export type GrammarLessonDetailDtoLessonStatus =
  (typeof GrammarLessonDetailDtoLessonStatus)[keyof typeof GrammarLessonDetailDtoLessonStatus];
