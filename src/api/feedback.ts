// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import { customInstance } from '@/core/http/customInstance';
import { JSON_BODY, mutationHookOf, mutationOptionsOf } from './bindings';
import type { FeedbackRequest } from './shapes/account';

/** POST /api/v1/feedback */
export const postApiV1Feedback = (data: FeedbackRequest, signal?: AbortSignal) =>
  customInstance<unknown>({ url: '/api/v1/feedback', method: 'POST', data, headers: JSON_BODY, signal });
export const getPostApiV1FeedbackMutationOptions = mutationOptionsOf(
  'postApiV1Feedback',
  ({ data }: { data: FeedbackRequest }) => postApiV1Feedback(data),
);
export const usePostApiV1Feedback = mutationHookOf(getPostApiV1FeedbackMutationOptions);
