// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const SeriesFormat = {
  tv_show: 'tv_show',
  playlist: 'playlist',
  course: 'course',
} as const;
export type SeriesFormat = (typeof SeriesFormat)[keyof typeof SeriesFormat];
