// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import { mutationHookOf, mutationOptionsOf, readOptions, type ReadSettings, replyKey, useRead } from './bindings';
import type { Data } from './operations';
import { sendRequest } from './sendRequest';
import type { AiExplainRequest, AiUsage } from './shapes/ai';

/** POST /api/v1/ai/explain */
export const postApiV1AiExplain = (data: AiExplainRequest, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/ai/explain', { data }, { signal });
/**
 * The name serves as the mutation key unless the caller brings one. No signal is handed on here,
 * so a request that must be abortable goes through postApiV1AiExplain directly.
 */
export const getPostApiV1AiExplainMutationOptions = mutationOptionsOf(
  'postApiV1AiExplain',
  ({ data }: { data: AiExplainRequest }) => postApiV1AiExplain(data),
);
export const usePostApiV1AiExplain = mutationHookOf(getPostApiV1AiExplainMutationOptions);

/** GET /api/v1/ai/usage */
export const getApiV1AiUsage = (signal?: AbortSignal) => sendRequest('GET /api/v1/ai/usage', {}, { signal });
/**
 * The path is the whole key, so all readers in one query client share a single cached reply.
 */
export const getGetApiV1AiUsageQueryKey = () => replyKey<Data<AiUsage>>('/api/v1/ai/usage');
/**
 * TData is what the screen receives: the full reply, or whatever a select in the settings makes of
 * it.
 */
export const getGetApiV1AiUsageQueryOptions = <TData = Data<AiUsage>>(settings?: ReadSettings<Data<AiUsage>, TData>) =>
  readOptions(getGetApiV1AiUsageQueryKey(), (signal) => getApiV1AiUsage(signal), settings);
export const useGetApiV1AiUsage = <TData = Data<AiUsage>>(
  settings?: ReadSettings<Data<AiUsage>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AiUsageQueryOptions(settings), client);
