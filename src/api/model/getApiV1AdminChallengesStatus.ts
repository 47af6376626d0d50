// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const GetApiV1AdminChallengesStatus = {
  draft: 'draft',
  published: 'published',
  archived: 'archived',
} as const;
export type GetApiV1AdminChallengesStatus =
  (typeof GetApiV1AdminChallengesStatus)[keyof typeof GetApiV1AdminChallengesStatus];
