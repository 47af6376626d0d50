// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import { readOptions, type ReadSettings, replyKey, useRead } from './bindings';
import { sendRequest } from './sendRequest';
import type { AcademyFeedResponse, HomeFeedResponse, LibraryFeedResponse, LibraryUpdates } from './shapes/feeds';

/** GET /api/v1/home/feed */
export const getApiV1HomeFeed = (signal?: AbortSignal) => sendRequest('GET /api/v1/home/feed', {}, { signal });
/**
 * Takes no arguments, so each call describes the same reply, and the type argument ties the key to
 * HomeFeedResponse. The path stands here without its method, unlike the name given to sendRequest.
 */
export const getGetApiV1HomeFeedQueryKey = () => replyKey<HomeFeedResponse>('/api/v1/home/feed');
/**
 * Key and fetcher are paired here, so a cached reply and the request that fills it cannot drift
 * apart. The signal from readOptions goes on to the request, which lets a read be given up.
 */
export const getGetApiV1HomeFeedQueryOptions = <TData = HomeFeedResponse>(
  settings?: ReadSettings<HomeFeedResponse, TData>,
) => readOptions(getGetApiV1HomeFeedQueryKey(), (signal) => getApiV1HomeFeed(signal), settings);
/**
 * TData is HomeFeedResponse unless the caller names another type. A client that is left out
 * reaches useRead as undefined.
 */
export const useGetApiV1HomeFeed = <TData = HomeFeedResponse>(
  settings?: ReadSettings<HomeFeedResponse, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1HomeFeedQueryOptions(settings), client);

/** GET /api/v1/feed/library */
export const getApiV1FeedLibrary = (signal?: AbortSignal) => sendRequest('GET /api/v1/feed/library', {}, { signal });
/**
 * The words stand the other way round than in home/feed and academy/feed, so this path cannot be
 * built by the same pattern.
 */
export const getGetApiV1FeedLibraryQueryKey = () => replyKey<LibraryFeedResponse>('/api/v1/feed/library');
export const getGetApiV1FeedLibraryQueryOptions = <TData = LibraryFeedResponse>(
  settings?: ReadSettings<LibraryFeedResponse, TData>,
) => readOptions(getGetApiV1FeedLibraryQueryKey(), (signal) => getApiV1FeedLibrary(signal), settings);
export const useGetApiV1FeedLibrary = <TData = LibraryFeedResponse>(
  settings?: ReadSettings<LibraryFeedResponse, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1FeedLibraryQueryOptions(settings), client);

/** GET /api/user/library-updates */
export const getApiUserLibraryUpdates = (signal?: AbortSignal) =>
  sendRequest('GET /api/user/library-updates', {}, { signal });
/**
 * This path lies under /api/user and has no v1: a check for paths that begin with /api/v1 does not
 * cover it.
 */
export const getGetApiUserLibraryUpdatesQueryKey = () => replyKey<LibraryUpdates>('/api/user/library-updates');
/**
 * fitReply lists no shape for this path. It passes such a reply as it came and fails only for an
 * empty one, such as {} or null.
 */
export const getGetApiUserLibraryUpdatesQueryOptions = <TData = LibraryUpdates>(
  settings?: ReadSettings<LibraryUpdates, TData>,
) => readOptions(getGetApiUserLibraryUpdatesQueryKey(), (signal) => getApiUserLibraryUpdates(signal), settings);
export const useGetApiUserLibraryUpdates = <TData = LibraryUpdates>(
  settings?: ReadSettings<LibraryUpdates, TData>,
  client?: QueryClient,
) => useRead(getGetApiUserLibraryUpdatesQueryOptions(settings), client);

/** GET /api/v1/academy/feed */
export const getApiV1AcademyFeed = (signal?: AbortSignal) => sendRequest('GET /api/v1/academy/feed', {}, { signal });
/**
 * fitReply looks for the sections of this feed inside data, but for those of the home feed at the
 * top level. Code for both has to unwrap this one first.
 */
export const getGetApiV1AcademyFeedQueryKey = () => replyKey<AcademyFeedResponse>('/api/v1/academy/feed');
export const getGetApiV1AcademyFeedQueryOptions = <TData = AcademyFeedResponse>(
  settings?: ReadSettings<AcademyFeedResponse, TData>,
) => readOptions(getGetApiV1AcademyFeedQueryKey(), (signal) => getApiV1AcademyFeed(signal), settings);
export const useGetApiV1AcademyFeed = <TData = AcademyFeedResponse>(
  settings?: ReadSettings<AcademyFeedResponse, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1AcademyFeedQueryOptions(settings), client);
