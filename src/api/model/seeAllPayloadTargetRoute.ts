// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const SeeAllPayloadTargetRoute = {
  EXPLORE_PAGE: 'EXPLORE_PAGE',
} as const;
export type SeeAllPayloadTargetRoute = (typeof SeeAllPayloadTargetRoute)[keyof typeof SeeAllPayloadTargetRoute];
