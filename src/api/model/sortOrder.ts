// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const SortOrder = {
  asc: 'asc',
  desc: 'desc',
} as const;
export type SortOrder = (typeof SortOrder)[keyof typeof SortOrder];
