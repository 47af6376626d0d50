// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const GetApiV1SearchTypesItem = {
  MOVIE: 'MOVIE',
  SERIES: 'SERIES',
  MUSIC_VIDEO: 'MUSIC_VIDEO',
  EDUCATIONAL: 'EDUCATIONAL',
} as const;
export type GetApiV1SearchTypesItem = (typeof GetApiV1SearchTypesItem)[keyof typeof GetApiV1SearchTypesItem];
