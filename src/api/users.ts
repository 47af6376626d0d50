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
import type { PasswordChangeRequest, ProfileUpdateRequest } from './shapes/account';

/** GET /api/v1/users */
export const getApiV1Users = (params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/users', { params }, { signal });
/**
 * Must get the same `params` as the request: if a filter were left out here, replies to different
 * queries could share one cache entry. The reply is typed `unknown`, so a reader has to narrow it.
 */
export const getGetApiV1UsersQueryKey = (params?: object) => replyKey<unknown>('/api/v1/users', params);
/**
 * `params` goes into both the key and the request from this one place, so the two cannot drift
 * apart. The signal comes from `readOptions` when the read runs and is handed down to
 * `sendRequest`.
 */
export const getGetApiV1UsersQueryOptions = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) => readOptions(getGetApiV1UsersQueryKey(params), (signal) => getApiV1Users(params, signal), settings);
/**
 * Subject to the rules of hooks: call it at the top level of a component or another hook. `client`
 * goes to `useRead` apart from the options and is no part of the key.
 */
export const useGetApiV1Users = <TData = unknown>(
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1UsersQueryOptions(params, settings), client);

/** POST /api/v1/users */
export const postApiV1Users = (data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/users', { data }, { signal });
/**
 * The body sits under `data` in the variables, so `{ data: body }` becomes `postApiV1Users(body)`.
 * The optional signal of that function is left out.
 */
export const getPostApiV1UsersMutationOptions = mutationOptionsOf('postApiV1Users', ({ data }: { data: object }) =>
  postApiV1Users(data),
);
export const usePostApiV1Users = mutationHookOf(getPostApiV1UsersMutationOptions);

/** GET /api/v1/users/{id} */
export const getApiV1UsersId = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/users/{id}', { id }, { signal });
/**
 * The id is filled into the address here, while the request keeps `{id}` in its route and gets the
 * value beside it.
 */
export const getGetApiV1UsersIdQueryKey = (id: PathValue) => replyKey<unknown>(path`/api/v1/users/${id}`);
/**
 * `[id]` hands the id to `readOptions` once more by itself, because it is otherwise buried in the
 * key and the closure. The list of users has no such argument, as its address has no variable
 * part.
 */
export const getGetApiV1UsersIdQueryOptions = <TData = unknown>(
  id: PathValue,
  settings?: ReadSettings<unknown, TData>,
) => readOptions(getGetApiV1UsersIdQueryKey(id), (signal) => getApiV1UsersId(id, signal), settings, [id]);
export const useGetApiV1UsersId = <TData = unknown>(
  id: PathValue,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1UsersIdQueryOptions(id, settings), client);

/** PUT /api/v1/users/{id} */
export const putApiV1UsersId = (id: PathValue, data: object) => sendRequest('PUT /api/v1/users/{id}', { id, data });
/**
 * Id and body travel together as the single argument of a mutation and are split again here: `{
 * id, data }` becomes `putApiV1UsersId(id, data)`.
 */
export const getPutApiV1UsersIdMutationOptions = mutationOptionsOf(
  'putApiV1UsersId',
  ({ id, data }: { id: PathValue; data: object }) => putApiV1UsersId(id, data),
);
export const usePutApiV1UsersId = mutationHookOf(getPutApiV1UsersIdMutationOptions);

/** DELETE /api/v1/users/{id} */
export const deleteApiV1UsersId = (id: PathValue) => sendRequest('DELETE /api/v1/users/{id}', { id });
/**
 * The id is wrapped even though it stands alone: the variables are `{ id }`, not the bare id.
 */
export const getDeleteApiV1UsersIdMutationOptions = mutationOptionsOf(
  'deleteApiV1UsersId',
  ({ id }: { id: PathValue }) => deleteApiV1UsersId(id),
);
export const useDeleteApiV1UsersId = mutationHookOf(getDeleteApiV1UsersIdMutationOptions);

/** GET /api/v1/users/{id}/notifications */
export const getApiV1UsersIdNotifications = (id: PathValue, params?: object, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/users/{id}/notifications', { id, params }, { signal });
/**
 * Takes the id as well as the filters, since two users read with equal `params` must not share a
 * cache entry.
 */
export const getGetApiV1UsersIdNotificationsQueryKey = (id: PathValue, params?: object) =>
  replyKey<unknown>(path`/api/v1/users/${id}/notifications`, params);
/**
 * The list at the end holds the id alone; `params` is optional and reaches `readOptions` only
 * through the key and the request.
 */
export const getGetApiV1UsersIdNotificationsQueryOptions = <TData = unknown>(
  id: PathValue,
  params?: object,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(
    getGetApiV1UsersIdNotificationsQueryKey(id, params),
    (signal) => getApiV1UsersIdNotifications(id, params, signal),
    settings,
    [id],
  );
/**
 * Settings come third here, after `params`. To give settings without filters, pass `undefined` in
 * the second place.
 */
export const useGetApiV1UsersIdNotifications = <TData = unknown>(
  id: PathValue,
  params?: object,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1UsersIdNotificationsQueryOptions(id, params, settings), client);

/** GET /api/v1/users/{id}/leitner-stats */
export const getApiV1UsersIdLeitnerStats = (id: PathValue, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/users/{id}/leitner-stats', { id }, { signal });
/**
 * There are no filters for this address, so the id is all that tells one key from another.
 */
export const getGetApiV1UsersIdLeitnerStatsQueryKey = (id: PathValue) =>
  replyKey<unknown>(path`/api/v1/users/${id}/leitner-stats`);
export const getGetApiV1UsersIdLeitnerStatsQueryOptions = <TData = unknown>(
  id: PathValue,
  settings?: ReadSettings<unknown, TData>,
) =>
  readOptions(
    getGetApiV1UsersIdLeitnerStatsQueryKey(id),
    (signal) => getApiV1UsersIdLeitnerStats(id, signal),
    settings,
    [id],
  );
export const useGetApiV1UsersIdLeitnerStats = <TData = unknown>(
  id: PathValue,
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1UsersIdLeitnerStatsQueryOptions(id, settings), client);

/** POST /api/v1/me/change-password */
export const postApiV1MeChangePassword = (data: PasswordChangeRequest, signal?: AbortSignal) =>
  sendRequest('POST /api/v1/me/change-password', { data }, { signal });
/**
 * The address says `me`, so the variables carry no id, only the body, which is checked against
 * `PasswordChangeRequest` at compile time.
 */
export const getPostApiV1MeChangePasswordMutationOptions = mutationOptionsOf(
  'postApiV1MeChangePassword',
  ({ data }: { data: PasswordChangeRequest }) => postApiV1MeChangePassword(data),
);
export const usePostApiV1MeChangePassword = mutationHookOf(getPostApiV1MeChangePasswordMutationOptions);

/** PUT /api/v1/me/profile */
export const putApiV1MeProfile = (data: ProfileUpdateRequest) => sendRequest('PUT /api/v1/me/profile', { data });
/**
 * Unlike `putApiV1UsersId`, this needs no id: `{ data }` is the whole input.
 */
export const getPutApiV1MeProfileMutationOptions = mutationOptionsOf(
  'putApiV1MeProfile',
  ({ data }: { data: ProfileUpdateRequest }) => putApiV1MeProfile(data),
);
export const usePutApiV1MeProfile = mutationHookOf(getPutApiV1MeProfileMutationOptions);
