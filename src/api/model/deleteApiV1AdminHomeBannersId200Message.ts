// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DeleteApiV1AdminHomeBannersId200Message = {
  update: 'update',
  delete: 'delete',
} as const;
export type DeleteApiV1AdminHomeBannersId200Message =
  (typeof DeleteApiV1AdminHomeBannersId200Message)[keyof typeof DeleteApiV1AdminHomeBannersId200Message];
