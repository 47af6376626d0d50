// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import {
  mutationHookOf,
  mutationOptionsOf,
  path,
  type PathValue,
  readOptions,
  type ReadSettings,
  replyKey,
  useRead,
} from './bindings';
import type { Data } from './operations';
import { sendRequest } from './sendRequest';
import type { DailySceneReply } from './shapes/scenes';

/** GET /api/v1/me/daily-scene */
export const getApiV1MeDailyScene = (signal?: AbortSignal) => sendRequest('GET /api/v1/me/daily-scene', {}, { signal });
/**
 * The path is constant, with no id in it, so this reply is kept under one key, apart from the same
 * scene read by its id.
 */
export const getGetApiV1MeDailySceneQueryKey = () => replyKey<Data<DailySceneReply>>('/api/v1/me/daily-scene');
/**
 * TData is what the caller gets once the settings have turned the reply into something else; by
 * default it is the reply itself. The signal is handed on to the request, so that aborting it
 * cancels the loading.
 */
export const getGetApiV1MeDailySceneQueryOptions = <TData = Data<DailySceneReply>>(
  settings?: ReadSettings<Data<DailySceneReply>, TData>,
) => readOptions(getGetApiV1MeDailySceneQueryKey(), (signal) => getApiV1MeDailyScene(signal), settings);
export const useGetApiV1MeDailyScene = <TData = Data<DailySceneReply>>(
  settings?: ReadSettings<Data<DailySceneReply>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1MeDailySceneQueryOptions(settings), client);

/** GET /api/v1/me/scenes/{id} */
export const getApiV1MeScenesId = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/me/scenes/{id}', { id }, { signal });
/**
 * The id belongs in the key, or two scenes would share one cached reply. With id 7 the path is
 * /api/v1/me/scenes/7, the same that sendRequest fills in for its endpoint.
 */
export const getGetApiV1MeScenesIdQueryKey = (id: PathValue) =>
  replyKey<Data<DailySceneReply>>(path`/api/v1/me/scenes/${id}`);
/**
 * The id goes to the key, to the request and, in the closing list, to readOptions by itself. All
 * three must be the same value.
 */
export const getGetApiV1MeScenesIdQueryOptions = <TData = Data<DailySceneReply>>(
  id: PathValue,
  settings?: ReadSettings<Data<DailySceneReply>, TData>,
) => readOptions(getGetApiV1MeScenesIdQueryKey(id), (signal) => getApiV1MeScenesId(id, signal), settings, [id]);
export const useGetApiV1MeScenesId = <TData = Data<DailySceneReply>>(
  id: PathValue,
  settings?: ReadSettings<Data<DailySceneReply>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1MeScenesIdQueryOptions(id, settings), client);

/** POST /api/v1/me/scenes/{id}/start */
export const postApiV1MeScenesIdStart = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/me/scenes/{id}/start', { id }, { signal });
/**
 * Run with one object such as { id: 7 }, since a mutation takes a single argument. No signal is
 * handed on: only a direct call of the function above can be given one.
 */
export const getPostApiV1MeScenesIdStartMutationOptions = mutationOptionsOf(
  'postApiV1MeScenesIdStart',
  ({ id }: { id: PathValue }) => postApiV1MeScenesIdStart(id),
);
export const usePostApiV1MeScenesIdStart = mutationHookOf(getPostApiV1MeScenesIdStartMutationOptions);

/** POST /api/v1/me/scenes/{id}/complete */
export const postApiV1MeScenesIdComplete = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/me/scenes/{id}/complete', { id }, { signal });
/**
 * Takes the same { id } as the start does.
 */
export const getPostApiV1MeScenesIdCompleteMutationOptions = mutationOptionsOf(
  'postApiV1MeScenesIdComplete',
  ({ id }: { id: PathValue }) => postApiV1MeScenesIdComplete(id),
);
export const usePostApiV1MeScenesIdComplete = mutationHookOf(getPostApiV1MeScenesIdCompleteMutationOptions);
