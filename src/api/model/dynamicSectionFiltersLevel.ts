// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DynamicSectionFiltersLevel = {
  A1: 'A1',
  A2: 'A2',
  B1: 'B1',
  B2: 'B2',
  C1: 'C1',
  C2: 'C2',
  All: 'All',
} as const;
export type DynamicSectionFiltersLevel = (typeof DynamicSectionFiltersLevel)[keyof typeof DynamicSectionFiltersLevel];
