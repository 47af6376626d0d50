import { useRouter, type Href } from 'expo-router';
import { useShallow } from 'zustand/react/shallow';
import { useAuthStore, type SessionUser } from '@/core/session/authStore';
import { FloatingGlassHeader, type FloatingGlassHeaderProps } from './FloatingGlassHeader';
import { useNotificationUnreadCount } from './useNotificationUnreadCount';

interface GlassHeaderProps extends Omit<FloatingGlassHeaderProps, 'userName' | 'isGuest' | 'notificationBadgeLabel'> {
  /** Wins over the session's name when it holds more than blanks. */
  userName?: string;
  authHref?: Href;
  profileHref?: Href;
}

/** The floating header with the session's name and picture, the unread count and the ways to profile and inbox. */
export function GlassHeader({
  userName,
  avatarUri,
  onPressAvatar,
  onPressIdentity,
  onPressNotification,
  authHref = '/auth',
  profileHref = '/profile-manager',
  ...passedOn
}: GlassHeaderProps) {
  const router = useRouter();
  const { isAuthenticated, user } = useAuthStore(
    useShallow((state) => ({ isAuthenticated: state.isAuthenticated, user: state.user })),
  );
  const { badgeLabel } = useNotificationUnreadCount();
  const openProfile = () => router.push(isAuthenticated ? profileHref : authHref);
  return (
    <FloatingGlassHeader
      {...passedOn}
      userName={resolveDisplayName(userName, user)}
      avatarUri={avatarUri ?? user?.image ?? undefined}
      isGuest={!isAuthenticated}
      onPressAvatar={onPressAvatar ?? openProfile}
      onPressIdentity={onPressIdentity ?? openProfile}
      onPressNotification={onPressNotification ?? (() => router.push('/notifications'))}
      notificationBadgeLabel={badgeLabel}
    />
  );
}

function resolveDisplayName(given: string | undefined, user: Pick<SessionUser, 'name' | 'email'> | null): string {
  if (given?.trim()) return given;
  return user?.name?.trim() || user?.email?.split('@')[0] || 'Guest';
}
