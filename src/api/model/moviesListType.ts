// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const MoviesListType = {
  MOVIE: 'MOVIE',
  MUSIC_VIDEO: 'MUSIC_VIDEO',
  EDUCATIONAL: 'EDUCATIONAL',
} as const;
export type MoviesListType = (typeof MoviesListType)[keyof typeof MoviesListType];
