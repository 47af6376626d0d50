// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import { path, type PathValue, readOptions, type ReadSettings, replyKey, useRead } from './bindings';
import type { Data } from './operations';
import { sendRequest } from './sendRequest';
import type { MobileSeriesDetails } from './shapes/catalog';

/** GET /api/v1/mobile/series/{id}/details */
export const getApiV1MobileSeriesIdDetails = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/mobile/series/{id}/details', { id }, { signal });
/**
 * With id 42 the key is built on /api/v1/mobile/series/42/details, so two series never share a
 * cached reply.
 */
export const getGetApiV1MobileSeriesIdDetailsQueryKey = (id: PathValue) =>
  replyKey<Data<MobileSeriesDetails>>(path`/api/v1/mobile/series/${id}/details`);
/**
 * The key and the request close over the same id, which keeps a reply from being stored under
 * another series. The signal is handed through so that the read can be cancelled.
 */
export const getGetApiV1MobileSeriesIdDetailsQueryOptions = <TData = Data<MobileSeriesDetails>>(
  id: PathValue,
  settings?: ReadSettings<Data<MobileSeriesDetails>, TData>,
) =>
  readOptions(
    getGetApiV1MobileSeriesIdDetailsQueryKey(id),
    (signal) => getApiV1MobileSeriesIdDetails(id, signal),
    settings,
    [id],
  );
/**
 * Without a client argument, undefined goes to useRead, which leaves the choice of client to it.
 */
export const useGetApiV1MobileSeriesIdDetails = <TData = Data<MobileSeriesDetails>>(
  id: PathValue,
  settings?: ReadSettings<Data<MobileSeriesDetails>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1MobileSeriesIdDetailsQueryOptions(id, settings), client);
