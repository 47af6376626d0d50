// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const AdminChallengeDtoStatus = {
  draft: 'draft',
  published: 'published',
  archived: 'archived',
} as const;
export type AdminChallengeDtoStatus = (typeof AdminChallengeDtoStatus)[keyof typeof AdminChallengeDtoStatus];
