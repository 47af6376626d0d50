/*
 * Plans two local notifications, a daily one at 21:00 and one for a streak about to end, and takes
 * them away again. A rescheduling checks device, sign-in, setting and permission, makes the
 * channel, clears both reminders and then sets them with text fixed at that moment. Calls share
 * `running`, so that one run is under way at a time, and compare `cancellations`, so that a
 * cancellation made during a run wins over it. Failures of planning and cancelling are logged and
 * do not reach the caller.
 */
import type { QueryClient } from '@tanstack/react-query';
import { getGetApiV1HomeFeedQueryKey } from '@/api/feeds';
import type { FeedSectionItem } from '@/api/shapes/feeds';
import { logger } from '@/core/logger';
import { pickLocalized } from '@/core/text/localizedText';
import { countLeitnerWordsDueThroughEndIso, firstCards } from '@/leitner/data/leitnerReads';
import type { Db } from '@/platform/databaseTypes';
import {
  areNativeNotificationsSupported,
  isPhysicalDevice,
  loadNotificationsModule,
  type LocalNotifications,
  type ScheduledNotification,
} from '@/platform/localNotifications';
import appI18n from '@/shell/i18n/appI18n';
import { readWidgetSnapshot } from '@/widget/data/widgetStore';
import { streakReminder } from '../model/streakReminder';
import { getNotificationPermissionStatus } from './permission';

export const SMART_DAILY_NOTIFICATION_ID = 'noka-daily-reminder';
const STREAK_RISK_NOTIFICATION_ID = 'noka-streak-risk';
const NOKA_REMINDERS_CHANNEL_ID = 'nok-reminders';
/** Of earlier versions of the app. */
const OLD_CHANNEL_ID = 'noka-reminders';
const DAILY_AT = { hour: 21, minute: 0 };

let hasChannel = false;

/** The channel of every reminder, with Nok's own sound; made once. */
export async function ensureNokaRemindersChannel(): Promise<void> {
  if (hasChannel) return;
  const notifications = await loadNotificationsModule();
  if (!notifications) return;
  // On Android a channel keeps the sound it was first made with, so another sound needs a new id,
  // not just an edit here.
  await notifications.createChannel({
    id: NOKA_REMINDERS_CHANNEL_ID,
    name: 'یادآوری\u200cهای نوک',
    description: 'نوک هر روز با صدای خودش یادت می\u200cندازه',
    sound: 'nok_chime.wav',
    vibrationPattern: [0, 120, 80, 180],
    lightColor: '#162133',
  });
  await notifications.deleteChannel(OLD_CHANNEL_ID).catch(() => undefined);
  // Set last: when the creation throws, the next call tries again. A failed deletion of the old
  // channel does not hold this up.
  hasChannel = true;
}

interface ReminderContext {
  db: Db;
  queryClient: QueryClient;
  isAuthenticated: boolean;
  isDailyReminderEnabled: boolean;
}

let running: { done: Promise<void>; startedAfter: number } | null = null;
/** Raised by every cancellation: a rescheduling that began before it leaves nothing behind. */
let cancellations = 0;

/** Plans the daily reminder and the one for a streak in danger anew. Who calls meanwhile gets the run under way. */
export async function rescheduleSmartDailyNotification(context: ReminderContext): Promise<void> {
  // A run overtaken by a cancellation may still clear both ids at its end, which would wipe what a
  // newer run has set, so the newer one waits. Begun at 0 with the count now at 1, the old run is
  // waited for; at 0 and 0 it is joined, and the caller's own context goes unused.
  if (running && running.startedAfter !== cancellations) await running.done;
  // After the wait `running` is null again, unless another waiter was quicker; then its run is
  // shared.
  running ??= { done: run(context), startedAfter: cancellations };
  return running.done;
}

async function run(context: ReminderContext): Promise<void> {
  try {
    await reschedule(context);
  } catch (error) {
    logger.warn('SmartNotification', 'schedule failed', error);
  } finally {
    // Runs after at least one await, so the caller has already stored this run in `running` and
    // the reset is not overwritten.
    running = null;
  }
}

export async function cancelAllSmartNotifications(): Promise<void> {
  // Raised before the first await, so that a run under way notices it at its next check.
  cancellations += 1;
  try {
    const notifications = await loadNotificationsModule();
    if (notifications) await cancelReminders(notifications);
  } catch (error) {
    logger.warn('SmartNotification', 'cancel failed', error);
  }
}

async function reschedule({ db, queryClient, ...wanted }: ReminderContext): Promise<void> {
  const startedAfter = cancellations;
  const isWanted = () => cancellations === startedAfter;
  if (!areNativeNotificationsSupported() || !isPhysicalDevice) return;
  const notifications = await loadNotificationsModule();
  if (!notifications) return;
  if (!wanted.isAuthenticated || !wanted.isDailyReminderEnabled) return cancelReminders(notifications);

  if ((await getNotificationPermissionStatus()) !== 'granted')
    return logger.warn('SmartNotification', 'permission not granted; skipping schedule');
  await ensureNokaRemindersChannel();
  // The streak reminder may not be set again below, so an earlier one has to go first.
  await cancelReminders(notifications);
  // Of some of the cards, no number can be told.
  const areAllHere = firstCards.arrival() === 'done';
  const due = areAllHere ? await countLeitnerWordsDueThroughEndIso(db, endOfTomorrowLocalIso()) : 0;
  const daily = { identifier: SMART_DAILY_NOTIFICATION_ID, ...buildSmartNotificationContent(queryClient, due) };
  if (isWanted()) await schedule(notifications, { ...daily, when: DAILY_AT });
  const risk = streakReminder(await readWidgetSnapshot(), Date.now());
  if (risk && isWanted())
    await schedule(notifications, {
      identifier: STREAK_RISK_NOTIFICATION_ID,
      title: appI18n.t('notifications.smart.streakRiskTitle', { count: risk.streak }),
      body: appI18n.t('notifications.smart.streakRiskBody'),
      when: { atMs: risk.at },
    });
  // A cancellation can arrive while a reminder is being set, after the check in front of it; what
  // slipped through is cleared here.
  if (!isWanted()) await cancelReminders(notifications);
}

const schedule = (notifications: LocalNotifications, reminder: Omit<ScheduledNotification, 'channelId'>) =>
  notifications.schedule({ ...reminder, channelId: NOKA_REMINDERS_CHANNEL_ID });

async function cancelReminders(notifications: LocalNotifications): Promise<void> {
  // Each failure is swallowed on its own, so that one id that cannot be cancelled does not keep
  // the other.
  for (const id of [SMART_DAILY_NOTIFICATION_ID, STREAK_RISK_NOTIFICATION_ID])
    await notifications.cancel(id).catch(() => undefined);
}

/** The last moment of tomorrow where the device is. */
function endOfTomorrowLocalIso(): string {
  const end = new Date();
  end.setDate(end.getDate() + 1);
  // Local time first, UTC after: on March 10 at UTC+3:30 this gives March 11, 23:59:59.999,
  // written as 20:29:59.999Z. On the last day of a month `setDate` rolls over into the next.
  end.setHours(23, 59, 59, 999);
  return end.toISOString();
}

type SmartNotificationContent = Pick<ScheduledNotification, 'title' | 'body' | 'data'>;

/** What the daily reminder says: cards that are due, else a film of the home feed, else an invitation. */
function buildSmartNotificationContent(queryClient: QueryClient, due: number): SmartNotificationContent {
  const { t } = appI18n;
  if (due > 0)
    return {
      title: t('notifications.smart.reviewTitle'),
      body: t('notifications.smart.reviewBody', { count: due }),
    };
  const video = pickRandomVideo(collectHomeFeedVideos(queryClient));
  if (!video) return { title: t('notifications.smart.fallbackTitle'), body: t('notifications.smart.fallbackBody') };
  const title = pickLocalized(video.title, appI18n.language);
  return {
    title: t('notifications.smart.videoTitle'),
    body: t('notifications.smart.videoBody', { title, count: Math.max(0, video.idiom_count ?? 0) }),
    data: { videoId: video.id, kind: video.kind },
  };
}

/** Of the feed as it is cached; nothing is fetched for a reminder. */
function collectHomeFeedVideos(queryClient: QueryClient): FeedSectionItem[] {
  const sections = queryClient.getQueryData(getGetApiV1HomeFeedQueryKey())?.sections ?? [];
  return sections
    .flatMap(({ items }) => items)
    .filter(({ kind, idiom_count }) => (kind === 'movie' || kind === 'episode') && idiom_count !== undefined);
}

/**
 * An empty list gives index 0 and so undefined, which the caller turns into the invitation.
 */
const pickRandomVideo = (videos: readonly FeedSectionItem[]) => videos[Math.floor(Math.random() * videos.length)];
