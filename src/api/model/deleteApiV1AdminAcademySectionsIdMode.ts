// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DeleteApiV1AdminAcademySectionsIdMode = {
  soft: 'soft',
  hard: 'hard',
} as const;
export type DeleteApiV1AdminAcademySectionsIdMode =
  (typeof DeleteApiV1AdminAcademySectionsIdMode)[keyof typeof DeleteApiV1AdminAcademySectionsIdMode];
