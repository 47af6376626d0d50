// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const QuestionJudgeOutcomeDtoVerdict = {
  approved: 'approved',
  needs_review: 'needs_review',
  rejected: 'rejected',
} as const;
export type QuestionJudgeOutcomeDtoVerdict =
  (typeof QuestionJudgeOutcomeDtoVerdict)[keyof typeof QuestionJudgeOutcomeDtoVerdict];
