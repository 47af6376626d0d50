// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DeleteApiV1AdminAcademySectionsIdItemsItemId200Message = {
  delete: 'delete',
} as const;
export type DeleteApiV1AdminAcademySectionsIdItemsItemId200Message =
  (typeof DeleteApiV1AdminAcademySectionsIdItemsItemId200Message)[keyof typeof DeleteApiV1AdminAcademySectionsIdItemsItemId200Message];
