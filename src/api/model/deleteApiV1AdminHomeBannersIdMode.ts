// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DeleteApiV1AdminHomeBannersIdMode = {
  soft: 'soft',
  hard: 'hard',
} as const;
export type DeleteApiV1AdminHomeBannersIdMode =
  (typeof DeleteApiV1AdminHomeBannersIdMode)[keyof typeof DeleteApiV1AdminHomeBannersIdMode];
