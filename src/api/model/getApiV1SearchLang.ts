// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const GetApiV1SearchLang = {
  en: 'en',
  fa: 'fa',
} as const;
export type GetApiV1SearchLang = (typeof GetApiV1SearchLang)[keyof typeof GetApiV1SearchLang];
