// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const DeleteApiV1AdminAcademyBannersIdMode = {
  soft: 'soft',
  hard: 'hard',
} as const;
export type DeleteApiV1AdminAcademyBannersIdMode =
  (typeof DeleteApiV1AdminAcademyBannersIdMode)[keyof typeof DeleteApiV1AdminAcademyBannersIdMode];
