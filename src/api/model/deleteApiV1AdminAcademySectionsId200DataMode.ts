// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DeleteApiV1AdminAcademySectionsId200DataMode = {
  soft: 'soft',
  hard: 'hard',
} as const;
export type DeleteApiV1AdminAcademySectionsId200DataMode =
  (typeof DeleteApiV1AdminAcademySectionsId200DataMode)[keyof typeof DeleteApiV1AdminAcademySectionsId200DataMode];
