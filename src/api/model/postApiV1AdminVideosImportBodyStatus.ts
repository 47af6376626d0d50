// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const PostApiV1AdminVideosImportBodyStatus = {
  PUBLISHED: 'PUBLISHED',
  COMING_SOON: 'COMING_SOON',
  DRAFT: 'DRAFT',
} as const;
export type PostApiV1AdminVideosImportBodyStatus =
  (typeof PostApiV1AdminVideosImportBodyStatus)[keyof typeof PostApiV1AdminVideosImportBodyStatus];
