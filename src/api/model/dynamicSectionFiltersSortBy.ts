// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DynamicSectionFiltersSortBy = {
  most_viewed: 'most_viewed',
  newest: 'newest',
  oldest: 'oldest',
  title: 'title',
  release_year: 'release_year',
} as const;
export type DynamicSectionFiltersSortBy =
  (typeof DynamicSectionFiltersSortBy)[keyof typeof DynamicSectionFiltersSortBy];
