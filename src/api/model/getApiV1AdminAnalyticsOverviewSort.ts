// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const GetApiV1AdminAnalyticsOverviewSort = {
  watch_time: 'watch_time',
  viewers: 'viewers',
  completions: 'completions',
  title: 'title',
} as const;
export type GetApiV1AdminAnalyticsOverviewSort =
  (typeof GetApiV1AdminAnalyticsOverviewSort)[keyof typeof GetApiV1AdminAnalyticsOverviewSort];
