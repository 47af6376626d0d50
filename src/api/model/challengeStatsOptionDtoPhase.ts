// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const ChallengeStatsOptionDtoPhase = {
  pre: 'pre',
  post: 'post',
} as const;
export type ChallengeStatsOptionDtoPhase =
  (typeof ChallengeStatsOptionDtoPhase)[keyof typeof ChallengeStatsOptionDtoPhase];
