// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DynamicSectionFiltersSortOrder = {
  asc: 'asc',
  desc: 'desc',
} as const;
export type DynamicSectionFiltersSortOrder =
  (typeof DynamicSectionFiltersSortOrder)[keyof typeof DynamicSectionFiltersSortOrder];
