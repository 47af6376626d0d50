// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DeleteApiV1AdminHomeSectionsIdMode = {
  soft: 'soft',
  hard: 'hard',
} as const;
export type DeleteApiV1AdminHomeSectionsIdMode =
  (typeof DeleteApiV1AdminHomeSectionsIdMode)[keyof typeof DeleteApiV1AdminHomeSectionsIdMode];
