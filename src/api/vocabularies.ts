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
import { sendRequest } from './sendRequest';

/** GET /api/v1/me/vocabularies */
export const getApiV1MeVocabularies = (params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/me/vocabularies', { params }, { signal });
/**
 * Without `params` the key is built from the address and `undefined`. Code that looks up a
 * filtered list in the cache must pass the same filters here.
 */
export const getGetApiV1MeVocabulariesQueryKey = (params?: object) =>
  replyKey<unknown>('/api/v1/me/vocabularies', params);
/**
 * `TData` is what the caller gets after the settings have had their say; the reply itself stays
 * `unknown`, whatever `TData` is.
 */
export const getGetApiV1MeVocabulariesQueryOptions = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(getGetApiV1MeVocabulariesQueryKey(params), (signal) => getApiV1MeVocabularies(params, signal), settings);
/**
 * Only passes its arguments on, so a read made with the options above and one made with this hook
 * use the same key for equal `params`.
 */
export const useGetApiV1MeVocabularies = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1MeVocabulariesQueryOptions(params, settings), client);

/** POST /api/v1/me/vocabularies */
export const postApiV1MeVocabularies = (data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/me/vocabularies', { data }, { signal });
/**
 * The body is a plain `object`, so the compiler does not check its fields; the caller must know
 * what the endpoint wants.
 */
export const getPostApiV1MeVocabulariesMutationOptions = mutationOptionsOf(
  'postApiV1MeVocabularies',
  ({ data }: { data: object }) => postApiV1MeVocabularies(data),
);
export const usePostApiV1MeVocabularies = mutationHookOf(getPostApiV1MeVocabulariesMutationOptions);

/** GET /api/v1/me/vocabularies/{id} */
export const getApiV1MeVocabulariesId = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/me/vocabularies/{id}', { id }, { signal });
/**
 * One key for each id, built on a longer address than that of the list. Refreshing one by its
 * exact key does not name the other.
 */
export const getGetApiV1MeVocabulariesIdQueryKey = (id: PathValue) =>
  replyKey<unknown>(path`/api/v1/me/vocabularies/${id}`);
/**
 * The same `id` goes into the key, the request and the closing list; all three must change
 * together, or a reply would be stored under another entry's key.
 */
export const getGetApiV1MeVocabulariesIdQueryOptions = <TData = unknown>(
  id: PathValue,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(getGetApiV1MeVocabulariesIdQueryKey(id), (signal) => getApiV1MeVocabulariesId(id, signal), settings, [
    id,
  ]);
/**
 * A changed `id` gives another key, so the hook then reads another entry instead of overwriting
 * the former one.
 */
export const useGetApiV1MeVocabulariesId = <TData = unknown>(
  id: PathValue,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1MeVocabulariesIdQueryOptions(id, settings), client);

/** PUT /api/v1/me/vocabularies/{id} */
export const putApiV1MeVocabulariesId = (id: PathValue, data: object) =>
  sendRequest('PUT /api/v1/me/vocabularies/{id}', { id, data });
/**
 * The variables need both parts: `id` picks the entry and `data` is the body sent for it.
 */
export const getPutApiV1MeVocabulariesIdMutationOptions = mutationOptionsOf(
  'putApiV1MeVocabulariesId',
  ({ id, data }: { id: PathValue; data: object }) => putApiV1MeVocabulariesId(id, data),
);
export const usePutApiV1MeVocabulariesId = mutationHookOf(getPutApiV1MeVocabulariesIdMutationOptions);

/** DELETE /api/v1/me/vocabularies/{id} */
export const deleteApiV1MeVocabulariesId = (id: PathValue) =>
  sendRequest('DELETE /api/v1/me/vocabularies/{id}', { id });
/**
 * Takes `{ id }` and sends no body. No query key is named here, neither that of the list nor that
 * of the entry.
 */
export const getDeleteApiV1MeVocabulariesIdMutationOptions = mutationOptionsOf(
  'deleteApiV1MeVocabulariesId',
  ({ id }: { id: PathValue }) => deleteApiV1MeVocabulariesId(id),
);
export const useDeleteApiV1MeVocabulariesId = mutationHookOf(getDeleteApiV1MeVocabulariesIdMutationOptions);
