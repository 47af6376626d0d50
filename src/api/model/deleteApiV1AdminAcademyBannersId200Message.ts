// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DeleteApiV1AdminAcademyBannersId200Message = {
  update: 'update',
  delete: 'delete',
} as const;
export type DeleteApiV1AdminAcademyBannersId200Message =
  (typeof DeleteApiV1AdminAcademyBannersId200Message)[keyof typeof DeleteApiV1AdminAcademyBannersId200Message];
