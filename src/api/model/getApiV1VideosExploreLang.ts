// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const GetApiV1VideosExploreLang = {
  en: 'en',
  fa: 'fa',
} as const;
export type GetApiV1VideosExploreLang = (typeof GetApiV1VideosExploreLang)[keyof typeof GetApiV1VideosExploreLang];
