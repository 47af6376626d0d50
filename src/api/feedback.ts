// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import { mutationHookOf, mutationOptionsOf } from './bindings';
import { sendRequest } from './sendRequest';
import type { FeedbackRequest } from './shapes/account';

/** POST /api/v1/feedback */
export const postApiV1Feedback = (data: FeedbackRequest, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/feedback', { data }, { signal });
export const getPostApiV1FeedbackMutationOptions = mutationOptionsOf(
  'postApiV1Feedback',
  ({ data }: { data: FeedbackRequest }) => postApiV1Feedback(data),
);
export const usePostApiV1Feedback = mutationHookOf(getPostApiV1FeedbackMutationOptions);
