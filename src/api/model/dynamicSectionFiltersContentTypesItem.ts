// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DynamicSectionFiltersContentTypesItem = {
  MOVIE: 'MOVIE',
  MUSIC_VIDEO: 'MUSIC_VIDEO',
  TUTORIAL: 'TUTORIAL',
} as const;
export type DynamicSectionFiltersContentTypesItem =
  (typeof DynamicSectionFiltersContentTypesItem)[keyof typeof DynamicSectionFiltersContentTypesItem];
