// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const GetApiV1VideosExploreTypesItem = {
  MOVIE: 'MOVIE',
  SERIES: 'SERIES',
  MUSIC_VIDEO: 'MUSIC_VIDEO',
  EDUCATIONAL: 'EDUCATIONAL',
} as const;
export type GetApiV1VideosExploreTypesItem =
  (typeof GetApiV1VideosExploreTypesItem)[keyof typeof GetApiV1VideosExploreTypesItem];
