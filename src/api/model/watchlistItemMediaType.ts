// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const WatchlistItemMediaType = {
  series: 'series',
  movie: 'movie',
  video: 'video',
} as const;
export type WatchlistItemMediaType = (typeof WatchlistItemMediaType)[keyof typeof WatchlistItemMediaType];
