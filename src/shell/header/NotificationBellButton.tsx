import Ionicons from '@expo/vector-icons/Ionicons';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { TabNotificationBadge } from '../tabs/TabNotificationBadge';
import { Colors } from '../theme/colors';

interface NotificationBellButtonProps {
  onPress?: () => void;
  isLight: boolean;
  badgeLabel?: string;
  /** Replaces the button's own look. */
  className?: string;
}

export function NotificationBellButton({ onPress, isLight, badgeLabel, className }: NotificationBellButtonProps) {
  const { t } = useTranslation();
  const { light, dark } = Colors.noka.text.primary;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={
        badgeLabel ? t('notifications.inbox.unreadCountA11y', { count: badgeLabel }) : t('header.notifications')
      }
      hitSlop={6}
      onPress={onPress}
      className={`rounded-full p-2 active:opacity-90 ${className ?? roundButtonLook(isLight)}`}
    >
      <View className="size-[18px] items-center justify-center">
        <Ionicons name="notifications-outline" size={18} color={isLight ? light : dark} />
        {badgeLabel && <TabNotificationBadge label={badgeLabel} />}
      </View>
    </Pressable>
  );
}

/** The translucent fill of the header's small round buttons. */
export const roundButtonLook = (isLight: boolean): string =>
  isLight ? 'border border-white bg-white/75' : 'border border-white/15 bg-white/10';
