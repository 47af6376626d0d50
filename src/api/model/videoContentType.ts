// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const VideoContentType = {
  MOVIE: 'MOVIE',
  EPISODE: 'EPISODE',
  MUSIC_VIDEO: 'MUSIC_VIDEO',
  TUTORIAL: 'TUTORIAL',
} as const;
export type VideoContentType = (typeof VideoContentType)[keyof typeof VideoContentType];
