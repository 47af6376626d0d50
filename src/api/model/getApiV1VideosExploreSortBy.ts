// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const GetApiV1VideosExploreSortBy = {
  newest: 'newest',
  popular: 'popular',
} as const;
export type GetApiV1VideosExploreSortBy =
  (typeof GetApiV1VideosExploreSortBy)[keyof typeof GetApiV1VideosExploreSortBy];
