// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DeleteApiV1AdminHomeSectionsId200Message = {
  update: 'update',
  delete: 'delete',
} as const;
export type DeleteApiV1AdminHomeSectionsId200Message =
  (typeof DeleteApiV1AdminHomeSectionsId200Message)[keyof typeof DeleteApiV1AdminHomeSectionsId200Message];
