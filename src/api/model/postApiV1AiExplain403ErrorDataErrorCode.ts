// Made by scripts/api/generate.ts: change the tables it reads, not this file.
export const PostApiV1AiExplain403ErrorDataErrorCode = {
  QUOTA_EXCEEDED: 'QUOTA_EXCEEDED',
  GUEST_QUOTA_EXCEEDED: 'GUEST_QUOTA_EXCEEDED',
  GUEST_NOT_ALLOWED: 'GUEST_NOT_ALLOWED',
} as const;
export type PostApiV1AiExplain403ErrorDataErrorCode =
  (typeof PostApiV1AiExplain403ErrorDataErrorCode)[keyof typeof PostApiV1AiExplain403ErrorDataErrorCode];
