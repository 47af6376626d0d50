// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DeleteApiV1AdminAcademySectionsId200Message = {
  update: 'update',
  delete: 'delete',
} as const;
export type DeleteApiV1AdminAcademySectionsId200Message =
  (typeof DeleteApiV1AdminAcademySectionsId200Message)[keyof typeof DeleteApiV1AdminAcademySectionsId200Message];
