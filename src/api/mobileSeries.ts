// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import { customInstance } from '@/core/http/customInstance';
import { path, type PathValue, readOptions, type ReadSettings, replyKey, useRead } from './bindings';
import type { Data } from './operations';
import type { MobileSeriesDetails } from './shapes/catalog';

/** GET /api/v1/mobile/series/{id}/details */
export const getApiV1MobileSeriesIdDetails = (id: PathValue, signal?: AbortSignal) =>
  customInstance<Data<MobileSeriesDetails>>({ url: path`/api/v1/mobile/series/${id}/details`, method: 'GET', signal });
export const getGetApiV1MobileSeriesIdDetailsQueryKey = (id: PathValue) =>
  replyKey<Data<MobileSeriesDetails>>(path`/api/v1/mobile/series/${id}/details`);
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
export const useGetApiV1MobileSeriesIdDetails = <TData = Data<MobileSeriesDetails>>(
  id: PathValue,
  settings?: ReadSettings<Data<MobileSeriesDetails>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1MobileSeriesIdDetailsQueryOptions(id, settings), client);
