// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const VideoStatus = {
  PUBLISHED: 'PUBLISHED',
  COMING_SOON: 'COMING_SOON',
  DRAFT: 'DRAFT',
} as const;
export type VideoStatus = (typeof VideoStatus)[keyof typeof VideoStatus];
