// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const HomeFeedResponseSectionsItemItemsItemOneOfThreeKind = {
  episode: 'episode',
} as const;
export type HomeFeedResponseSectionsItemItemsItemOneOfThreeKind =
  (typeof HomeFeedResponseSectionsItemItemsItemOneOfThreeKind)[keyof typeof HomeFeedResponseSectionsItemItemsItemOneOfThreeKind];
