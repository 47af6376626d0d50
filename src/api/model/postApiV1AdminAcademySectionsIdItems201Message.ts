// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const PostApiV1AdminAcademySectionsIdItems201Message = {
  create: 'create',
} as const;
export type PostApiV1AdminAcademySectionsIdItems201Message =
  (typeof PostApiV1AdminAcademySectionsIdItems201Message)[keyof typeof PostApiV1AdminAcademySectionsIdItems201Message];
