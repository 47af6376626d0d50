// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const VideoAgeRating = {
  G: 'G',
  PG: 'PG',
  'PG-13': 'PG-13',
  R: 'R',
  'NC-17': 'NC-17',
  'TV-G': 'TV-G',
  'TV-PG': 'TV-PG',
  'TV-14': 'TV-14',
  'TV-MA': 'TV-MA',
  NR: 'NR',
  UR: 'UR',
} as const;
export type VideoAgeRating = (typeof VideoAgeRating)[keyof typeof VideoAgeRating];
