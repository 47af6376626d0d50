// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import { path, type PathValue, readOptions, type ReadSettings, replyKey, useRead } from './bindings';
import type { Data } from './operations';
import { sendRequest } from './sendRequest';
import type {
  CatalogSeries,
  CatalogVideo,
  ExploreParams,
  ExploreRow,
  SearchParams,
  SearchResults,
  VideoDetails,
} from './shapes/catalog';

/** GET /api/v1/videos/{id}/details */
export const getApiV1VideosIdDetails = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/videos/{id}/details', { id }, { signal });
/**
 * The filled path is the whole key, so 7 and '7' share the entry ['/api/v1/videos/7/details'], and
 * an id such as 'a/b' is written as a%2Fb. React Query compares keys element by element and not by
 * the start of a string, so invalidating ['/api/v1/videos/7'] does not reach this entry.
 */
export const getGetApiV1VideosIdDetailsQueryKey = (id: PathValue) =>
  replyKey<Data<VideoDetails>>(path`/api/v1/videos/${id}/details`);
/**
 * The id is used three times: in the key, in the request and in the list that readOptions checks.
 * With '' the query waits, while 0 counts as set. An `enabled` given in the settings replaces that
 * check altogether.
 */
export const getGetApiV1VideosIdDetailsQueryOptions = <TData = Data<VideoDetails>>(
  id: PathValue,
  settings?: ReadSettings<Data<VideoDetails>, TData>,
) =>
  readOptions(getGetApiV1VideosIdDetailsQueryKey(id), (signal) => getApiV1VideosIdDetails(id, signal), settings, [id]);
/**
 * TData changes only what the caller receives, through `select` in the settings. The cache keeps
 * the full reply, so two screens can select different parts of one entry.
 */
export const useGetApiV1VideosIdDetails = <TData = Data<VideoDetails>>(
  id: PathValue,
  settings?: ReadSettings<Data<VideoDetails>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1VideosIdDetailsQueryOptions(id, settings), client);

/** GET /api/v1/videos/{id} */
export const getApiV1VideosId = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/videos/{id}', { id }, { signal });
/**
 * An id of '..' gives /api/v1/videos/%252E%252E here, so the key still names one segment below
 * videos and not the parent path.
 */
export const getGetApiV1VideosIdQueryKey = (id: PathValue) => replyKey<Data<CatalogVideo>>(path`/api/v1/videos/${id}`);
/**
 * The signal belongs to React Query and is handed down to the request. It is aborted when the
 * query is cancelled, or when the last component that uses this key unmounts before the reply is
 * in.
 */
export const getGetApiV1VideosIdQueryOptions = <TData = Data<CatalogVideo>>(
  id: PathValue,
  settings?: ReadSettings<Data<CatalogVideo>, TData>,
) => readOptions(getGetApiV1VideosIdQueryKey(id), (signal) => getApiV1VideosId(id, signal), settings, [id]);
export const useGetApiV1VideosId = <TData = Data<CatalogVideo>>(
  id: PathValue,
  settings?: ReadSettings<Data<CatalogVideo>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1VideosIdQueryOptions(id, settings), client);

/** GET /api/v1/series/{id} */
export const getApiV1SeriesId = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/series/{id}', { id }, { signal });
/**
 * A single series and the series list differ in their first key element, ['/api/v1/series/7']
 * against ['/api/v1/series'], so each has to be invalidated by its own key.
 */
export const getGetApiV1SeriesIdQueryKey = (id: PathValue) => replyKey<Data<CatalogSeries>>(path`/api/v1/series/${id}`);
export const getGetApiV1SeriesIdQueryOptions = <TData = Data<CatalogSeries>>(
  id: PathValue,
  settings?: ReadSettings<Data<CatalogSeries>, TData>,
) => readOptions(getGetApiV1SeriesIdQueryKey(id), (signal) => getApiV1SeriesId(id, signal), settings, [id]);
/**
 * Components redraw for the fields they read from the result. Spreading it reads them all and so
 * subscribes to each one.
 */
export const useGetApiV1SeriesId = <TData = Data<CatalogSeries>>(
  id: PathValue,
  settings?: ReadSettings<Data<CatalogSeries>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1SeriesIdQueryOptions(id, settings), client);

/** GET /api/v1/search */
export const getApiV1Search = (params?: SearchParams, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/search', { params }, { signal });
/**
 * Without params the key is ['/api/v1/search'] alone; with them the object becomes a second
 * element. The short key is a prefix of the longer ones, so invalidating it also reaches the
 * searches cached with params.
 */
export const getGetApiV1SearchQueryKey = (params?: SearchParams) =>
  replyKey<Data<SearchResults>>('/api/v1/search', params);
/**
 * No ids are handed over, so the binding leaves `enabled` unset and the search runs on mount even
 * without params. A screen that must wait for input sets `enabled: false` itself.
 */
export const getGetApiV1SearchQueryOptions = <TData = Data<SearchResults>>(
  params?: SearchParams,
  settings?: ReadSettings<Data<SearchResults>, TData>,
) => readOptions(getGetApiV1SearchQueryKey(params), (signal) => getApiV1Search(params, signal), settings);
/**
 * Changed params mean a new key, so `data` is undefined until the new reply arrives, unless that
 * key is already cached or the settings give `placeholderData`.
 */
export const useGetApiV1Search = <TData = Data<SearchResults>>(
  params?: SearchParams,
  settings?: ReadSettings<Data<SearchResults>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1SearchQueryOptions(params, settings), client);

/** GET /api/v1/videos/explore */
export const getApiV1VideosExplore = (params?: ExploreParams, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/videos/explore', { params }, { signal });
export const getGetApiV1VideosExploreQueryKey = (params?: ExploreParams) =>
  replyKey<Data<ExploreRow[]>>('/api/v1/videos/explore', params);
export const getGetApiV1VideosExploreQueryOptions = <TData = Data<ExploreRow[]>>(
  params?: ExploreParams,
  settings?: ReadSettings<Data<ExploreRow[]>, TData>,
) => readOptions(getGetApiV1VideosExploreQueryKey(params), (signal) => getApiV1VideosExplore(params, signal), settings);
export const useGetApiV1VideosExplore = <TData = Data<ExploreRow[]>>(
  params?: ExploreParams,
  settings?: ReadSettings<Data<ExploreRow[]>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1VideosExploreQueryOptions(params, settings), client);

/** GET /api/v1/movies */
export const getApiV1Movies = (params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/movies', { params }, { signal });
/**
 * The reply is typed unknown, so a caller has to narrow it before use. Params are hashed by
 * content: { a: 1, b: 2 } and { b: 2, a: 1 } share one entry, while {} and undefined give two
 * different ones.
 */
export const getGetApiV1MoviesQueryKey = (params?: object) => replyKey<unknown>('/api/v1/movies', params);
export const getGetApiV1MoviesQueryOptions = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) => readOptions(getGetApiV1MoviesQueryKey(params), (signal) => getApiV1Movies(params, signal), settings);
export const useGetApiV1Movies = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1MoviesQueryOptions(params, settings), client);

/** GET /api/v1/series */
export const getApiV1Series = (params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/series', { params }, { signal });
export const getGetApiV1SeriesQueryKey = (params?: object) => replyKey<unknown>('/api/v1/series', params);
export const getGetApiV1SeriesQueryOptions = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) => readOptions(getGetApiV1SeriesQueryKey(params), (signal) => getApiV1Series(params, signal), settings);
export const useGetApiV1Series = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1SeriesQueryOptions(params, settings), client);

/** GET /api/v1/videos/{id}/subtitles */
export const getApiV1VideosIdSubtitles = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/videos/{id}/subtitles', { id }, { signal });
/**
 * The subtitles have an entry of their own; refreshing the video or its details leaves it as it
 * was.
 */
export const getGetApiV1VideosIdSubtitlesQueryKey = (id: PathValue) =>
  replyKey<unknown>(path`/api/v1/videos/${id}/subtitles`);
/**
 * While the id is empty the query stays pending without fetching, so a screen should not take the
 * pending status alone as a sign that a request is running.
 */
export const getGetApiV1VideosIdSubtitlesQueryOptions = <TData = unknown>(
  id: PathValue,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(getGetApiV1VideosIdSubtitlesQueryKey(id), (signal) => getApiV1VideosIdSubtitles(id, signal), settings, [
    id,
  ]);
export const useGetApiV1VideosIdSubtitles = <TData = unknown>(
  id: PathValue,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1VideosIdSubtitlesQueryOptions(id, settings), client);
