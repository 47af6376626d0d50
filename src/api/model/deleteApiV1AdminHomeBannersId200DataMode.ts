// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DeleteApiV1AdminHomeBannersId200DataMode = {
  soft: 'soft',
  hard: 'hard',
} as const;
export type DeleteApiV1AdminHomeBannersId200DataMode =
  (typeof DeleteApiV1AdminHomeBannersId200DataMode)[keyof typeof DeleteApiV1AdminHomeBannersId200DataMode];
