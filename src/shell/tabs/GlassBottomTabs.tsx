import type { BottomTabBarProps, BottomTabNavigationOptions } from 'expo-router/js-tabs';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useIsDark } from '@/shell/theme/useIsDark';
import { boxNone } from '@/shell/kit/boxNone';
import { FloatingGlassShell } from './FloatingGlassShell';
import { TabButton } from './TabButton';
import { formatNotificationBadgeLabel } from './formatNotificationBadgeLabel';
import { tabMetaOf } from './tabMeta';
import { useLibraryBadgeCount } from './useLibraryBadgeCount';
import { usePathTabDot } from './usePathTabDot';

/** The floating bar of the main tabs. The scenes lie under it and leave room for it themselves. */
export function GlassBottomTabs({
  state,
  descriptors,
  navigation,
}: Pick<BottomTabBarProps, 'state' | 'descriptors' | 'navigation'>) {
  const { t } = useTranslation();
  const isDark = useIsDark();
  const { bottom } = useSafeAreaInsets();
  const library = useLibraryBadgeCount();
  const libraryBadge = library.isLoading ? undefined : formatNotificationBadgeLabel(library.count);
  const showPathDot = usePathTabDot();

  return (
    <View className="absolute inset-x-0" style={[boxNone, { bottom: Math.max(bottom + 8, 24) }]}>
      <View
        className="mx-6 mb-6 rounded-full"
        style={{ boxShadow: isDark ? '0 8px 18px rgba(10, 22, 40, 0.28)' : '0 8px 14px rgba(10, 22, 40, 0.12)' }}
      >
        <FloatingGlassShell
          isDark={isDark}
          intensity={100}
          className="flex-row items-center justify-between overflow-hidden rounded-full p-2"
        >
          {state.routes.map((route, index) => {
            const options = descriptors[route.key]?.options ?? {};
            if (isTakenOffTheBar(options)) return null;
            const meta = tabMetaOf(route.name);
            const isFocused = state.index === index;
            return (
              <TabButton
                key={route.key}
                meta={meta}
                label={meta.labelKey ? t(meta.labelKey) : (options.title ?? route.name)}
                isFocused={isFocused}
                isDark={isDark}
                badgeLabel={route.name === 'library' ? libraryBadge : undefined}
                showDot={route.name === 'path' && showPathDot}
                onPress={() => {
                  const press = navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
                  if (!isFocused && !press.defaultPrevented) navigation.navigate(route.name);
                }}
              />
            );
          })}
        </FloatingGlassShell>
      </View>
    </View>
  );
}

/** A tab without a link (`href: null`) comes with an item style that hides it. */
const isTakenOffTheBar = ({ tabBarItemStyle }: BottomTabNavigationOptions): boolean =>
  StyleSheet.flatten(tabBarItemStyle)?.display === 'none';
