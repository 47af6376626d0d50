// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DeleteApiV1AdminAcademyBannersId200DataMode = {
  soft: 'soft',
  hard: 'hard',
} as const;
export type DeleteApiV1AdminAcademyBannersId200DataMode =
  (typeof DeleteApiV1AdminAcademyBannersId200DataMode)[keyof typeof DeleteApiV1AdminAcademyBannersId200DataMode];
