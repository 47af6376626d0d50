// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import { customInstance } from '@/core/http/customInstance';
import {
  JSON_BODY,
  mutationHookOf,
  mutationOptionsOf,
  path,
  type PathValue,
  readOptions,
  type ReadSettings,
  replyKey,
  useRead,
} from './bindings';
import type { Data, Page } from './operations';
import type { FcmTokenRequest, InboxNotification, NotificationPrefs } from './shapes/notifications';

/** GET /api/v1/me/notifications */
export const getApiV1MeNotifications = (params?: Page, signal?: AbortSignal) =>
  customInstance<Data<InboxNotification[]>>({ url: '/api/v1/me/notifications', method: 'GET', params, signal });
export const getGetApiV1MeNotificationsQueryKey = (params?: Page) =>
  replyKey<Data<InboxNotification[]>>('/api/v1/me/notifications', params);
export const getGetApiV1MeNotificationsQueryOptions = <TData = Data<InboxNotification[]>>(
  params?: Page,
  settings?: ReadSettings<Data<InboxNotification[]>, TData>,
) =>
  readOptions(
    getGetApiV1MeNotificationsQueryKey(params),
    (signal) => getApiV1MeNotifications(params, signal),
    settings,
  );
export const useGetApiV1MeNotifications = <TData = Data<InboxNotification[]>>(
  params?: Page,
  settings?: ReadSettings<Data<InboxNotification[]>, TData>,
  client?: QueryClient,
) => useRead(getGetApiV1MeNotificationsQueryOptions(params, settings), client);

/** PATCH /api/v1/me/notifications/{id}/read */
export const patchApiV1MeNotificationsIdRead = (id: PathValue) =>
  customInstance<unknown>({ url: path`/api/v1/me/notifications/${id}/read`, method: 'PATCH' });
export const getPatchApiV1MeNotificationsIdReadMutationOptions = mutationOptionsOf(
  'patchApiV1MeNotificationsIdRead',
  ({ id }: { id: PathValue }) => patchApiV1MeNotificationsIdRead(id),
);
export const usePatchApiV1MeNotificationsIdRead = mutationHookOf(getPatchApiV1MeNotificationsIdReadMutationOptions);

/** PATCH /api/v1/me/notifications/read-all */
export const patchApiV1MeNotificationsReadAll = () =>
  customInstance<unknown>({ url: '/api/v1/me/notifications/read-all', method: 'PATCH' });
export const getPatchApiV1MeNotificationsReadAllMutationOptions = mutationOptionsOf(
  'patchApiV1MeNotificationsReadAll',
  () => patchApiV1MeNotificationsReadAll(),
);
export const usePatchApiV1MeNotificationsReadAll = mutationHookOf(getPatchApiV1MeNotificationsReadAllMutationOptions);

/** PUT /api/v1/me/fcm-token */
export const putApiV1MeFcmToken = (data: FcmTokenRequest) =>
  customInstance<unknown>({ url: '/api/v1/me/fcm-token', method: 'PUT', data, headers: JSON_BODY });
export const getPutApiV1MeFcmTokenMutationOptions = mutationOptionsOf(
  'putApiV1MeFcmToken',
  ({ data }: { data: FcmTokenRequest }) => putApiV1MeFcmToken(data),
);
export const usePutApiV1MeFcmToken = mutationHookOf(getPutApiV1MeFcmTokenMutationOptions);

/** DELETE /api/v1/me/fcm-token */
export const deleteApiV1MeFcmToken = () => customInstance<unknown>({ url: '/api/v1/me/fcm-token', method: 'DELETE' });
export const getDeleteApiV1MeFcmTokenMutationOptions = mutationOptionsOf('deleteApiV1MeFcmToken', () =>
  deleteApiV1MeFcmToken(),
);
export const useDeleteApiV1MeFcmToken = mutationHookOf(getDeleteApiV1MeFcmTokenMutationOptions);

/** PATCH /api/v1/me/notification-prefs */
export const patchApiV1MeNotificationPrefs = (data: NotificationPrefs) =>
  customInstance<unknown>({ url: '/api/v1/me/notification-prefs', method: 'PATCH', data, headers: JSON_BODY });
export const getPatchApiV1MeNotificationPrefsMutationOptions = mutationOptionsOf(
  'patchApiV1MeNotificationPrefs',
  ({ data }: { data: NotificationPrefs }) => patchApiV1MeNotificationPrefs(data),
);
export const usePatchApiV1MeNotificationPrefs = mutationHookOf(getPatchApiV1MeNotificationPrefsMutationOptions);
