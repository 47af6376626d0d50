// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const PostApiV1AdminVideosUploadBodyStatus = {
  PUBLISHED: 'PUBLISHED',
  COMING_SOON: 'COMING_SOON',
  DRAFT: 'DRAFT',
} as const;
export type PostApiV1AdminVideosUploadBodyStatus =
  (typeof PostApiV1AdminVideosUploadBodyStatus)[keyof typeof PostApiV1AdminVideosUploadBodyStatus];
