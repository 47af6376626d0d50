// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const HomeFeedResponseUserStatus = {
  guest: 'guest',
  authenticated: 'authenticated',
} as const;
export type HomeFeedResponseUserStatus = (typeof HomeFeedResponseUserStatus)[keyof typeof HomeFeedResponseUserStatus];
