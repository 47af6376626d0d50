import type { NotificationActionDataExternalType } from '../model/notificationActionDataExternalType';
import type { NotificationActionDataInternalType } from '../model/notificationActionDataInternalType';
import type { Needed } from './needed';

export interface InboxNotification {
  id: Needed<string>;
  title: string;
  body: string;
  isRead: boolean;
  imageUrl: string | null;
  createdAt: string;
  /** The data that came with the push message. */
  data?: Record<string, string>;
  actionData: NotificationActionData | null;
  /** An older form of the action, for items without `actionData`. */
  deepLinkData: { screen?: string; videoId?: string; seriesId?: string } | null;
}

export type NotificationActionData =
  | { type: Needed<NotificationActionDataExternalType>; url: Needed<string> }
  | {
      type: Needed<NotificationActionDataInternalType>;
      /** One of `NotificationActionDataScreen`, or "path", "scene-player" and whatever comes later. */
      screen: Needed<string>;
      params?: Record<string, string>;
      label?: string;
    };

export interface FcmTokenRequest {
  token: string;
  /** The version and, after "+", the build number. */
  appVersion?: string;
}

export interface NotificationPrefs {
  daily_scene?: boolean;
}
