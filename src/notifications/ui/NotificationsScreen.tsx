/*
 * Shows the learner's notifications with filters, and a sign-in notice to guests. The list comes
 * from one query of at most 50 items; filtering happens on the device and asks for nothing new.
 * Opening a card marks it as read and hands its merged data to the action handler. The read state
 * is not changed locally: a successful mutation invalidates the query, and the refetched list
 * brings the new state to cards, filters and header.
 */
import { FlashList } from '@shopify/flash-list';
import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import Bell from 'lucide-react-native/icons/bell';
import LogIn from 'lucide-react-native/icons/log-in';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  getGetApiV1MeNotificationsQueryKey,
  useGetApiV1MeNotifications,
  usePatchApiV1MeNotificationsIdRead,
  usePatchApiV1MeNotificationsReadAll,
} from '@/api/notifications';
import type { InboxNotification } from '@/api/shapes/notifications';
import { useAuthStore } from '@/core/session/authStore';
import { AppText } from '@/shell/kit/AppText';
import { Chip } from '@/shell/kit/Chip';
import { MainButton } from '@/shell/kit/MainButton';
import { Notice } from '@/shell/kit/Notice';
import { Picture } from '@/shell/kit/Picture';
import { Screen } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { handleNotificationAction } from '../data/handleNotificationAction';
import { formatCreatedAt, inboxDestination, mergeNotificationNavData } from '../model/inboxItem';

/** The header's bell counts the same page. */
const FIRST_PAGE = { page: 1, limit: 50 };

/**
 * `takes` decides which items a filter lets through; the one of `unread` also decides whether the
 * header offers to mark everything as read.
 */
const FILTERS = {
  all: { label: 'notifications.inbox.filterAll', takes: () => true },
  unread: { label: 'notifications.inbox.filterUnread', takes: (item: InboxNotification) => !item.isRead },
  read: { label: 'notifications.inbox.filterRead', takes: (item: InboxNotification) => item.isRead },
} as const;
/**
 * Derived from the keys above. A new filter also has to be named in the list inside `Filters`, or
 * it gets no chip.
 */
type InboxFilter = keyof typeof FILTERS;

/** What the backend has sent to the learner, read and unread. */
export function NotificationsScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  // `Inbox` is a component of its own because hooks cannot be called conditionally: its query
  // exists only while somebody is signed in.
  if (isAuthenticated) return <Inbox />;
  return (
    <Screen>
      <ScreenHeader title={t('notifications.inbox.title')} backLabel={t('details.accessibility.back')} />
      <Notice kind="empty" icon={Bell} message={t('notifications.inbox.signInRequired')}>
        <MainButton icon={LogIn} label={t('library.signInCta')} onPress={() => router.push('/auth')} />
      </Notice>
    </Screen>
  );
}

function Inbox() {
  const { t } = useTranslation();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const { data, isPending, isError, isFetching, refetch } = useGetApiV1MeNotifications(FIRST_PAGE);
  const { markRead, markAllRead, isMarkingAll } = useMarkRead();
  // Lives here and not in `Filters`, since the list and its empty message depend on it as well. It
  // outlasts a refetch and goes back to "all" when the inbox is mounted anew.
  const [filter, setFilter] = useState<InboxFilter>('all');
  // Empty while loading or after a failed first load, which also keeps the header's button away.
  const items = data?.data ?? [];

  function open(item: InboxNotification) {
    // Not awaited, so a slow or failing backend does not delay the opening. A read item sends no
    // second request.
    if (!item.isRead) markRead({ id: item.id });
    void handleNotificationAction(router, mergeNotificationNavData(item));
  }

  // The failure notice appears only when there is no data at all; if a later refetch fails, the
  // old list stays visible. The header's button looks at all loaded items, not the filtered ones,
  // so it can be there while the "read" filter is on. At the bottom, an inset of 34 gives a
  // padding of 48, and an inset of 0 gives the minimum of 40.
  return (
    <Screen toTheBottom>
      <ScreenHeader
        title={t('notifications.inbox.title')}
        backLabel={t('details.accessibility.back')}
        trailing={
          items.some(FILTERS.unread.takes) && (
            <Pressable
              accessibilityRole="button"
              disabled={isMarkingAll}
              hitSlop={10}
              onPress={() => markAllRead()}
              className={`active:opacity-70 ${isMarkingAll ? 'opacity-50' : ''}`}
            >
              <AppText className="text-sm font-semibold text-noka-text-gold">
                {t(isMarkingAll ? 'notifications.inbox.markingAllRead' : 'notifications.inbox.markAllRead')}
              </AppText>
            </Pressable>
          )
        }
      />
      {isPending ? (
        <Notice kind="loading" />
      ) : isError && !data ? (
        <Notice
          kind="failed"
          message={t('notifications.inbox.loadError')}
          retryLabel={t('details.retry')}
          isRetrying={isFetching}
          onRetry={() => void refetch()}
        />
      ) : (
        <>
          <Filters selected={filter} onSelect={setFilter} />
          <FlashList
            data={items.filter(FILTERS[filter].takes)}
            maintainVisibleContentPosition={{ disabled: true }}
            keyExtractor={({ id }) => id}
            renderItem={({ item }) => <InboxCard item={item} onPress={() => open(item)} />}
            ListEmptyComponent={
              <Notice
                kind="empty"
                icon={Bell}
                message={t(filter === 'all' ? 'notifications.inbox.empty' : 'notifications.inbox.emptyFiltered')}
              />
            }
            contentContainerStyle={{ paddingHorizontal: 20, paddingTop: 8, paddingBottom: Math.max(bottom + 14, 40) }}
          />
        </>
      )}
    </Screen>
  );
}

/** The list and the bell follow once the backend has answered. */
function useMarkRead() {
  const queryClient = useQueryClient();
  const mutation = {
    // The key is built without a page, and TanStack Query matches keys by their beginning, so
    // lists of this endpoint are refetched whatever their page. The promise is returned on
    // purpose: the mutation stays pending until the refetch is over, which keeps the header's
    // button disabled until the new list is there.
    onSuccess: () => queryClient.invalidateQueries({ queryKey: getGetApiV1MeNotificationsQueryKey() }),
  };
  const { mutate: markRead } = usePatchApiV1MeNotificationsIdRead({ mutation });
  const { mutate: markAllRead, isPending: isMarkingAll } = usePatchApiV1MeNotificationsReadAll({ mutation });
  return { markRead, markAllRead, isMarkingAll };
}

function Filters({ selected, onSelect }: { selected: InboxFilter; onSelect: (filter: InboxFilter) => void }) {
  const { t } = useTranslation();
  // The names are written out instead of taken from `Object.keys`, which would give plain strings;
  // their order here is the order of the chips.
  return (
    <View className="flex-row gap-2 px-5 pb-2 pt-1">
      {(['all', 'unread', 'read'] as const).map((name) => (
        <Chip key={name} label={t(FILTERS[name].label)} isSelected={name === selected} onPress={() => onSelect(name)} />
      ))}
    </View>
  );
}

function InboxCard({ item, onPress }: { item: InboxNotification; onPress: () => void }) {
  const { t, i18n } = useTranslation();
  const { title, body, isRead, imageUrl, createdAt } = item;
  const destination = useDestinationLabel(item);
  // Colour, weight and the dot tell only the eye that an item is unread, and the dot is hidden
  // from screen readers; the accessibility label therefore says it in words. Destination and
  // picture are left out when there is none, while the time is written in the app's current
  // language.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={isRead ? title : t('notifications.inbox.unreadA11y', { title })}
      onPress={onPress}
      className={`mb-3 flex-row items-start gap-3 rounded-2xl border p-4 active:opacity-80 ${
        isRead
          ? 'border-noka-surface-outlineVariant/50 bg-noka-surface-containerLow'
          : 'border-noka-primary/60 bg-noka-primary/10'
      }`}
    >
      <View aria-hidden className={`mt-2 size-2 rounded-full ${isRead ? '' : 'bg-noka-primary'}`} />
      <View className="min-w-0 flex-1 gap-1.5">
        <AppText numberOfLines={2} className={`text-base ${isRead ? 'font-semibold' : 'font-bold'}`}>
          {title}
        </AppText>
        <AppText numberOfLines={3} className="text-sm text-noka-text-secondary">
          {body}
        </AppText>
        {destination && (
          <View className="self-start rounded-full bg-noka-primary/15 px-3 py-1">
            <AppText numberOfLines={1} className="text-xs font-semibold text-noka-text-gold">
              {t('notifications.inbox.openDestination', { screen: destination })}
            </AppText>
          </View>
        )}
        <AppText className="text-xs text-noka-text-secondary">{formatCreatedAt(createdAt, i18n.language)}</AppText>
      </View>
      {imageUrl && <Picture source={imageUrl} className="rounded-lg" style={{ width: 96, height: 54 }} />}
    </Pressable>
  );
}

/** Nothing for a screen that this version of the app has no name for. */
function useDestinationLabel(item: InboxNotification): string | null {
  const { t, i18n } = useTranslation();
  const destination = inboxDestination(item);
  // The destination is one of three shapes, told apart by the field it has. A host is put into a
  // translated phrase, while a label that came with the item is shown as it is.
  if (!destination) return null;
  if ('host' in destination) return t('notifications.inbox.externalLink', { host: destination.host });
  if ('label' in destination) return destination.label;
  const key = `notifications.inbox.screens.${destination.screen}`;
  // The key is built from what the backend sent, so it is looked up first; i18next would otherwise
  // return the key itself as text. "explore" has a name and gives "Explore", an unknown "moon"
  // gives null and the card shows no destination. The cast is needed because typed keys cannot
  // cover a name known only at run time.
  return i18n.exists(key) ? String(t(key as never)) : null;
}
