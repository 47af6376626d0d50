import type { InboxNotification } from '@/api/shapes/notifications';
import { dateWriter, formatAppDate } from '@/core/text/dates';
import type { PushNotificationData } from './notificationAction';

/** Where an item leads: a site in the browser, a name that came with it, or one of the app's screens. */
type InboxDestination = { host: string } | { label: string } | { screen: string };

export function inboxDestination({ actionData, deepLinkData }: InboxNotification): InboxDestination | null {
  if (actionData?.type === 'external') return { host: hostOf(actionData.url) };
  if (actionData?.type === 'internal') {
    const label = textOf(actionData.label);
    return label ? { label } : { screen: actionData.screen };
  }
  return deepLinkData?.screen ? { screen: deepLinkData.screen } : null;
}

/** What opening an item asks for, in the form of a push message. Here an older deep link wins over the item's data. */
export function mergeNotificationNavData({ data, actionData, deepLinkData }: InboxNotification): PushNotificationData {
  if (actionData) return { ...data, actionData: JSON.stringify(actionData) };
  const merged: PushNotificationData = { ...data };
  if (deepLinkData?.screen) merged.screen = deepLinkData.screen;
  for (const key of ['videoId', 'seriesId'] as const) {
    const id = textOf(deepLinkData?.[key]);
    if (id) merged[key] = id;
  }
  return merged;
}

const writeTime = dateWriter('en-US', { hour: '2-digit', minute: '2-digit' });
const writePersianTime = dateWriter('fa-IR', { hour: '2-digit', minute: '2-digit' });

/** Day and time where the device is; what is no time comes back as it is. */
export function formatCreatedAt(createdAt: string, language: string): string {
  const date = new Date(createdAt);
  if (Number.isNaN(date.getTime())) return createdAt;
  // Both are written as they are in UTC.
  const local = date.getTime() - date.getTimezoneOffset() * 60_000;
  const day = formatAppDate(local, language);
  return language === 'fa' ? `${day}، ${writePersianTime(new Date(local))}` : `${day}, ${writeTime(new Date(local))}`;
}

/** Old items hold what old versions of the backend wrote. */
const textOf = (value: unknown): string => (typeof value === 'string' ? value.trim() : '');

function hostOf(url: string): string {
  try {
    return new URL(url).host || url;
  } catch {
    return url;
  }
}
