import { useRouter } from 'expo-router';
import Search from 'lucide-react-native/icons/search';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { Colors } from '../theme/colors';
import { NotificationBellButton, roundButtonLook } from './NotificationBellButton';
import { useNotificationUnreadCount } from './useNotificationUnreadCount';

/** The header's right slot on the main screens. */
export function HeaderExploreAndBellSlot({ isLight }: { isLight: boolean }) {
  const router = useRouter();
  const { t } = useTranslation();
  const { badgeLabel } = useNotificationUnreadCount();
  const { light, dark } = Colors.noka.text.primary;
  return (
    <View className="flex-row items-center gap-1.5">
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('explore.accessibility.open')}
        hitSlop={6}
        onPress={() => router.push('/explore')}
        className={`rounded-full p-2 active:opacity-90 ${roundButtonLook(isLight)}`}
      >
        <Search size={18} strokeWidth={1.5} color={isLight ? light : dark} />
      </Pressable>
      <NotificationBellButton onPress={() => router.push('/notifications')} isLight={isLight} badgeLabel={badgeLabel} />
    </View>
  );
}
