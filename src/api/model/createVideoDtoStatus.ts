// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const CreateVideoDtoStatus = {
  PUBLISHED: 'PUBLISHED',
  COMING_SOON: 'COMING_SOON',
  DRAFT: 'DRAFT',
} as const;
export type CreateVideoDtoStatus = (typeof CreateVideoDtoStatus)[keyof typeof CreateVideoDtoStatus];
