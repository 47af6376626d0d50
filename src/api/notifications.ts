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
import type { FcmTokenRequest, InboxNotification, NotificationPrefs } from './shapes/notifications';

/** GET /api/v1/me/notifications */
export const getApiV1MeNotifications = (params?: Page, signal?: AbortSignal) =>
  sendRequest('GET /api/v1/me/notifications', { params }, { signal });
/**
 * The page params belong to the key, so each page of the inbox is cached by itself.
 */
export const getGetApiV1MeNotificationsQueryKey = (params?: Page) =>
  replyKey<Data<InboxNotification[]>>('/api/v1/me/notifications', params);
/**
 * The same params feed the key and the request; if they differed, one page could be stored as
 * another.
 */
export const getGetApiV1MeNotificationsQueryOptions = <TData = Data<InboxNotification[]>>(
  params?: Page,
  settings?: ReadSettings<Data<InboxNotification[]>, TData>,
) =>
  readOptions(
    getGetApiV1MeNotificationsQueryKey(params),
    (signal) => getApiV1MeNotifications(params, signal),
    settings,
  );
/**
 * Changing params between renders changes the key, and with it the page being read.
 */
export const useGetApiV1MeNotifications = <TData = Data<InboxNotification[]>>(
  params?: Page,
  settings?: ReadSettings<Data<InboxNotification[]>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1MeNotificationsQueryOptions(params, settings), client);

/** PATCH /api/v1/me/notifications/{id}/read */
export const patchApiV1MeNotificationsIdRead = (id: PathValue) =>
  sendRequest('PATCH /api/v1/me/notifications/{id}/read', { id });
/**
 * The variables are an object even for a single id, so callers pass { id } and not the bare value.
 */
export const getPatchApiV1MeNotificationsIdReadMutationOptions = mutationOptionsOf(
  'patchApiV1MeNotificationsIdRead',
  ({ id }: { id: PathValue }) => patchApiV1MeNotificationsIdRead(id),
);
/**
 * The hook is made at module load, so the options constant has to be defined before it.
 */
export const usePatchApiV1MeNotificationsIdRead = mutationHookOf(getPatchApiV1MeNotificationsIdReadMutationOptions);

/** PATCH /api/v1/me/notifications/read-all */
export const patchApiV1MeNotificationsReadAll = () => sendRequest('PATCH /api/v1/me/notifications/read-all', {});
/**
 * The arrow takes no argument: this mutation runs without variables and names no notification.
 */
export const getPatchApiV1MeNotificationsReadAllMutationOptions = mutationOptionsOf(
  'patchApiV1MeNotificationsReadAll',
  () => patchApiV1MeNotificationsReadAll(),
);
/**
 * One hook for the whole inbox; marking a single notification goes through the hook that takes an
 * id.
 */
export const usePatchApiV1MeNotificationsReadAll = mutationHookOf(getPatchApiV1MeNotificationsReadAllMutationOptions);

/** PUT /api/v1/me/fcm-token */
export const putApiV1MeFcmToken = (data: FcmTokenRequest) => sendRequest('PUT /api/v1/me/fcm-token', { data });
/**
 * The token request travels under data, the name sendRequest is given for a body in this file.
 */
export const getPutApiV1MeFcmTokenMutationOptions = mutationOptionsOf(
  'putApiV1MeFcmToken',
  ({ data }: { data: FcmTokenRequest }) => putApiV1MeFcmToken(data),
);
/**
 * Callers supply { data } when they run the mutation, not when they call the hook.
 */
export const usePutApiV1MeFcmToken = mutationHookOf(getPutApiV1MeFcmTokenMutationOptions);

/** DELETE /api/v1/me/fcm-token */
export const deleteApiV1MeFcmToken = () => sendRequest('DELETE /api/v1/me/fcm-token', {});
/**
 * Needs no token from the caller, unlike the PUT on the same path; the request carries neither
 * body nor id.
 */
export const getDeleteApiV1MeFcmTokenMutationOptions = mutationOptionsOf('deleteApiV1MeFcmToken', () =>
  deleteApiV1MeFcmToken(),
);
/**
 * Shares its path with the PUT hook, but has its own mutation name.
 */
export const useDeleteApiV1MeFcmToken = mutationHookOf(getDeleteApiV1MeFcmTokenMutationOptions);

/** PATCH /api/v1/me/notification-prefs */
export const patchApiV1MeNotificationPrefs = (data: NotificationPrefs) =>
  sendRequest('PATCH /api/v1/me/notification-prefs', { data });
/**
 * The preferences are passed on as given, with no merging with earlier values here.
 */
export const getPatchApiV1MeNotificationPrefsMutationOptions = mutationOptionsOf(
  'patchApiV1MeNotificationPrefs',
  ({ data }: { data: NotificationPrefs }) => patchApiV1MeNotificationPrefs(data),
);
/**
 * Takes its variables type from the options above, so a change to the body shape shows up at the
 * callers.
 */
export const usePatchApiV1MeNotificationPrefs = mutationHookOf(getPatchApiV1MeNotificationPrefsMutationOptions);
