// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import { path, type PathValue, readOptions, type ReadSettings, replyKey, useRead } from './bindings';
import type { GetApiV1AdminAnalyticsOverviewSort } from './model/getApiV1AdminAnalyticsOverviewSort';
import { sendRequest } from './sendRequest';

/** GET /api/v1/admin/analytics/overview */
export const getApiV1AdminAnalyticsOverview = (
  params?: { sort?: GetApiV1AdminAnalyticsOverviewSort; [name: string]: unknown },
  signal?: AbortSignal,
) => sendRequest('GET /api/v1/admin/analytics/overview', { params }, { signal });
/**
 * The parameters are part of the key, so each sort order is cached on its own. Without parameters
 * the key holds the path alone, and TanStack Query matches keys by prefix, so invalidating that
 * short key reaches every sort order.
 */
export const getGetApiV1AdminAnalyticsOverviewQueryKey = (params?: {
  sort?: GetApiV1AdminAnalyticsOverviewSort;
  [name: string]: unknown;
}) => replyKey<unknown>('/api/v1/admin/analytics/overview', params);
/**
 * Key and request must get the same params, or a reply would be cached under the wrong parameters.
 */
export const getGetApiV1AdminAnalyticsOverviewQueryOptions = <TData = unknown>(
  params?: { sort?: GetApiV1AdminAnalyticsOverviewSort; [name: string]: unknown },
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(
    getGetApiV1AdminAnalyticsOverviewQueryKey(params),
    (signal) => getApiV1AdminAnalyticsOverview(params, signal),
    settings,
  );
/**
 * The settings come second, so a caller without parameters passes undefined first.
 */
export const useGetApiV1AdminAnalyticsOverview = <TData = unknown>(
  params?: { sort?: GetApiV1AdminAnalyticsOverviewSort; [name: string]: unknown },
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminAnalyticsOverviewQueryOptions(params, settings), client);

/** GET /api/v1/admin/analytics/videos */
export const getApiV1AdminAnalyticsVideos = (params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/analytics/videos', { params }, { signal });
/**
 * Here params is a plain object, so the compiler does not notice a misspelt parameter name.
 */
export const getGetApiV1AdminAnalyticsVideosQueryKey = (params?: object) =>
  replyKey<unknown>('/api/v1/admin/analytics/videos', params);
/**
 * There is no id to wait for, so nothing here sets enabled and the query runs as soon as it is
 * used.
 */
export const getGetApiV1AdminAnalyticsVideosQueryOptions = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(
    getGetApiV1AdminAnalyticsVideosQueryKey(params),
    (signal) => getApiV1AdminAnalyticsVideos(params, signal),
    settings,
  );
/**
 * The reply is typed unknown, so a screen has to narrow it, for instance in a select that also
 * fixes TData.
 */
export const useGetApiV1AdminAnalyticsVideos = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminAnalyticsVideosQueryOptions(params, settings), client);

/** GET /api/v1/admin/analytics/videos/{id} */
export const getApiV1AdminAnalyticsVideosId = (id: PathValue, params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/analytics/videos/{id}', { id, params }, { signal });
/**
 * The path tag escapes the id, so "a/b" becomes a%2Fb and stays one segment. The id sits inside
 * the path string, not in an element of its own.
 */
export const getGetApiV1AdminAnalyticsVideosIdQueryKey = (id: PathValue, params?: object) =>
  replyKey<unknown>(path`/api/v1/admin/analytics/videos/${id}`, params);
/**
 * The list with the id keeps the query from running while the id is empty. A caller's enabled:
 * true overrides that, but enabled: undefined does not.
 */
export const getGetApiV1AdminAnalyticsVideosIdQueryOptions = <TData = unknown>(
  id: PathValue,
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(
    getGetApiV1AdminAnalyticsVideosIdQueryKey(id, params),
    (signal) => getApiV1AdminAnalyticsVideosId(id, params, signal),
    settings,
    [id],
  );
/**
 * Can be called before the id is known: with an empty string it stays pending and sends nothing.
 */
export const useGetApiV1AdminAnalyticsVideosId = <TData = unknown>(
  id: PathValue,
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminAnalyticsVideosIdQueryOptions(id, params, settings), client);

/** GET /api/v1/admin/analytics/users/{id} */
export const getApiV1AdminAnalyticsUsersId = (id: PathValue, params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/analytics/users/{id}', { id, params }, { signal });
/**
 * The same user with and without parameters has two entries, but invalidating the key without
 * parameters reaches both.
 */
export const getGetApiV1AdminAnalyticsUsersIdQueryKey = (id: PathValue, params?: object) =>
  replyKey<unknown>(path`/api/v1/admin/analytics/users/${id}`, params);
/**
 * Only a missing id holds the query back. The number 0 counts as a value.
 */
export const getGetApiV1AdminAnalyticsUsersIdQueryOptions = <TData = unknown>(
  id: PathValue,
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(
    getGetApiV1AdminAnalyticsUsersIdQueryKey(id, params),
    (signal) => getApiV1AdminAnalyticsUsersId(id, params, signal),
    settings,
    [id],
  );
/**
 * A changed id changes the key, so the hook moves to another cache entry instead of overwriting
 * the previous user's.
 */
export const useGetApiV1AdminAnalyticsUsersId = <TData = unknown>(
  id: PathValue,
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminAnalyticsUsersIdQueryOptions(id, params, settings), client);

/** GET /api/v1/admin/analytics/users/{id}/sessions */
export const getApiV1AdminAnalyticsUsersIdSessions = (id: PathValue, params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/admin/analytics/users/{id}/sessions', { id, params }, { signal });
/**
 * The path is a single key element, so invalidating the key of the user above does not reach these
 * sessions. They need their own invalidation.
 */
export const getGetApiV1AdminAnalyticsUsersIdSessionsQueryKey = (id: PathValue, params?: object) =>
  replyKey<unknown>(path`/api/v1/admin/analytics/users/${id}/sessions`, params);
/**
 * The signal comes from the cache: when the query is cancelled there, the request is aborted as
 * well.
 */
export const getGetApiV1AdminAnalyticsUsersIdSessionsQueryOptions = <TData = unknown>(
  id: PathValue,
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(
    getGetApiV1AdminAnalyticsUsersIdSessionsQueryKey(id, params),
    (signal) => getApiV1AdminAnalyticsUsersIdSessions(id, params, signal),
    settings,
    [id],
  );
export const useGetApiV1AdminAnalyticsUsersIdSessions = <TData = unknown>(
  id: PathValue,
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AdminAnalyticsUsersIdSessionsQueryOptions(id, params, settings), client);
