// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import { mutationHookOf, mutationOptionsOf, readOptions, type ReadSettings, replyKey, useRead } from './bindings';
import type { Data } from './operations';
import { sendRequest } from './sendRequest';
import type { WatchlistItem, WatchlistToggleRequest } from './shapes/catalog';

/** GET /api/v1/watchlist */
export const getApiV1Watchlist = (signal?: AbortSignal) => sendRequest('GET /api/v1/watchlist', {}, { signal });
/**
 * The request has no parameters, so the whole watchlist sits under one key, and this one key
 * reaches it after a toggle.
 */
export const getGetApiV1WatchlistQueryKey = () => replyKey<Data<WatchlistItem[]>>('/api/v1/watchlist');
/**
 * The signal that comes with each read is passed down to the request, so a read that is given up
 * can end its request as well.
 */
export const getGetApiV1WatchlistQueryOptions = <TData = Data<WatchlistItem[]>>(
  settings?: ReadSettings<Data<WatchlistItem[]>, TData>,
) => readOptions(getGetApiV1WatchlistQueryKey(), (signal) => getApiV1Watchlist(signal), settings);
export const useGetApiV1Watchlist = <TData = Data<WatchlistItem[]>>(
  settings?: ReadSettings<Data<WatchlistItem[]>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1WatchlistQueryOptions(settings), client);

/** POST /api/v1/watchlist/toggle */
export const postApiV1WatchlistToggle = (data: WatchlistToggleRequest, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/watchlist/toggle', { data }, { signal });
/**
 * This only sends the toggle: nothing here touches the cached list under the watchlist key, so
 * refreshing it is up to whoever uses the mutation.
 */
export const getPostApiV1WatchlistToggleMutationOptions = mutationOptionsOf(
  'postApiV1WatchlistToggle',
  ({ data }: { data: WatchlistToggleRequest }) => postApiV1WatchlistToggle(data),
);
export const usePostApiV1WatchlistToggle = mutationHookOf(getPostApiV1WatchlistToggleMutationOptions);
