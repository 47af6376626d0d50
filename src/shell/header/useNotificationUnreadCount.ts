import { useGetApiV1MeNotifications } from '@/api/notifications';
import { useAuthStore } from '@/core/session/authStore';
import { formatNotificationBadgeLabel } from '../tabs/TabNotificationBadge';

/** The inbox reads the same page, so that the bell follows it at once. */
const FIRST_PAGE = { page: 1, limit: 50 };
const FRESH_MS = 60_000;

/** The unread notifications on the first page of the signed-in learner's inbox. */
export function useNotificationUnreadCount(): { count: number; badgeLabel: string | undefined; isLoading: boolean } {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data, isLoading } = useGetApiV1MeNotifications(FIRST_PAGE, {
    query: { enabled: isAuthenticated, staleTime: FRESH_MS },
  });
  const count = data?.data.filter((item) => !item.isRead).length ?? 0;
  return { count, badgeLabel: formatNotificationBadgeLabel(count), isLoading };
}
