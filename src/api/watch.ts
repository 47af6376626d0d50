// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import {
  mutationHookOf,
  mutationOptionsOf,
  type PathValue,
  readOptions,
  type ReadSettings,
  replyKey,
  useRead,
} from './bindings';
import type { Data, Page } from './operations';
import { sendRequest } from './sendRequest';
import type {
  EndWatchSessionDto,
  PlaybackEventBatch,
  StartWatchSessionDto,
  UpdateWatchProgressDto,
  UpsertVideoProgressDto,
  VideoProgressEntry,
} from './shapes/watch';

/** POST /api/v1/watch/sessions */
export const postApiV1WatchSessions = (data: StartWatchSessionDto, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/watch/sessions', { data }, { signal });
/**
 * React Query hands a mutation a single variables object, so callers write `mutate({ data })` and
 * this function unpacks it. No signal is passed on here: only a direct call of the request
 * function can be aborted through one.
 */
export const getPostApiV1WatchSessionsMutationOptions = mutationOptionsOf(
  'postApiV1WatchSessions',
  ({ data }: { data: StartWatchSessionDto }) => postApiV1WatchSessions(data),
);
/**
 * Built once while the module loads, so it has to stay below the options it reads; a const cannot
 * be read before its own line has run.
 */
export const usePostApiV1WatchSessions = mutationHookOf(getPostApiV1WatchSessionsMutationOptions);

/** PATCH /api/v1/watch/progress */
export const patchApiV1WatchProgress = (data: UpdateWatchProgressDto) =>
  sendRequest('PATCH /api/v1/watch/progress', { data });
/**
 * The request itself takes no signal either, so a progress update has no way to be aborted from
 * outside, be it called directly or through the hook.
 */
export const getPatchApiV1WatchProgressMutationOptions = mutationOptionsOf(
  'patchApiV1WatchProgress',
  ({ data }: { data: UpdateWatchProgressDto }) => patchApiV1WatchProgress(data),
);
export const usePatchApiV1WatchProgress = mutationHookOf(getPatchApiV1WatchProgressMutationOptions);

/** POST /api/v1/watch/sessions/{id}/end */
export const postApiV1WatchSessionsIdEnd = (id: PathValue, data: EndWatchSessionDto, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/watch/sessions/{id}/end', { id, data }, { signal });
/**
 * Two arguments have to fit into the one variables object: `{ id: 'a1', data }` becomes
 * `postApiV1WatchSessionsIdEnd('a1', data)`. The name `id` must match the `{id}` in the route.
 */
export const getPostApiV1WatchSessionsIdEndMutationOptions = mutationOptionsOf(
  'postApiV1WatchSessionsIdEnd',
  ({ id, data }: { id: PathValue; data: EndWatchSessionDto }) => postApiV1WatchSessionsIdEnd(id, data),
);
export const usePostApiV1WatchSessionsIdEnd = mutationHookOf(getPostApiV1WatchSessionsIdEndMutationOptions);

/** PUT /api/v1/me/video-progress */
export const putApiV1MeVideoProgress = (data: UpsertVideoProgressDto) =>
  sendRequest('PUT /api/v1/me/video-progress', { data });
export const getPutApiV1MeVideoProgressMutationOptions = mutationOptionsOf(
  'putApiV1MeVideoProgress',
  ({ data }: { data: UpsertVideoProgressDto }) => putApiV1MeVideoProgress(data),
);
export const usePutApiV1MeVideoProgress = mutationHookOf(getPutApiV1MeVideoProgressMutationOptions);

/** GET /api/v1/me/video-progress */
export const getApiV1MeVideoProgress = (params?: Page, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/me/video-progress', { params }, { signal });
/**
 * The query options take their key from here too, so whoever invalidates or reads this cached
 * reply should call this with the same params instead of writing the key out.
 */
export const getGetApiV1MeVideoProgressQueryKey = (params?: Page) =>
  replyKey<Data<VideoProgressEntry[]>>('/api/v1/me/video-progress', params);
/**
 * The same `params` go into the key and into the request; if the two differed, one page would be
 * cached under the key of another. `TData` is what the caller ends up with, and is the whole reply
 * unless the settings say otherwise.
 */
export const getGetApiV1MeVideoProgressQueryOptions = <TData = Data<VideoProgressEntry[]>>(
  params?: Page,
  settings?: ReadSettings<Data<VideoProgressEntry[]>, TData>,
) =>
  readOptions(
    getGetApiV1MeVideoProgressQueryKey(params),
    (signal) => getApiV1MeVideoProgress(params, signal),
    settings,
  );
export const useGetApiV1MeVideoProgress = <TData = Data<VideoProgressEntry[]>>(
  params?: Page,
  settings?: ReadSettings<Data<VideoProgressEntry[]>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1MeVideoProgressQueryOptions(params, settings), client);

/** POST /api/v1/analytics/playback */
export const postApiV1AnalyticsPlayback = (data: PlaybackEventBatch, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/analytics/playback', { data }, { signal });
export const getPostApiV1AnalyticsPlaybackMutationOptions = mutationOptionsOf(
  'postApiV1AnalyticsPlayback',
  ({ data }: { data: PlaybackEventBatch }) => postApiV1AnalyticsPlayback(data),
);
export const usePostApiV1AnalyticsPlayback = mutationHookOf(getPostApiV1AnalyticsPlaybackMutationOptions);

/** GET /api/v1/watch/me */
export const getApiV1WatchMe = (params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/watch/me', { params }, { signal });
/**
 * The reply is typed `unknown`, so callers have to narrow it before they read a field; `params`
 * may be any object, and the compiler checks none of its names.
 */
export const getGetApiV1WatchMeQueryKey = (params?: object) => replyKey<unknown>('/api/v1/watch/me', params);
/**
 * `TData` stays `unknown` too unless the caller names a type or the settings lead to one.
 */
export const getGetApiV1WatchMeQueryOptions = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) => readOptions(getGetApiV1WatchMeQueryKey(params), (signal) => getApiV1WatchMe(params, signal), settings);
export const useGetApiV1WatchMe = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1WatchMeQueryOptions(params, settings), client);
