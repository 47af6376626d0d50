// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DeleteApiV1AdminHomeSectionsId200DataMode = {
  soft: 'soft',
  hard: 'hard',
} as const;
export type DeleteApiV1AdminHomeSectionsId200DataMode =
  (typeof DeleteApiV1AdminHomeSectionsId200DataMode)[keyof typeof DeleteApiV1AdminHomeSectionsId200DataMode];
