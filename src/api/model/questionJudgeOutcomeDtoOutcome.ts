// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const QuestionJudgeOutcomeDtoOutcome = {
  approved: 'approved',
  needs_repair: 'needs_repair',
  split: 'split',
  unresolved: 'unresolved',
} as const;
export type QuestionJudgeOutcomeDtoOutcome =
  (typeof QuestionJudgeOutcomeDtoOutcome)[keyof typeof QuestionJudgeOutcomeDtoOutcome];
