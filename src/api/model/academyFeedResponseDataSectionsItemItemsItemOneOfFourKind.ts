// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const AcademyFeedResponseDataSectionsItemItemsItemOneOfFourKind = {
  episode: 'episode',
} as const;
export type AcademyFeedResponseDataSectionsItemItemsItemOneOfFourKind =
  (typeof AcademyFeedResponseDataSectionsItemItemsItemOneOfFourKind)[keyof typeof AcademyFeedResponseDataSectionsItemItemsItemOneOfFourKind];
