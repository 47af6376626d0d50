/*
 * Draws the bottom tab bar from the navigator's state, one button for each route that is not
 * hidden. The library count is queried here, cut to a whole number, made into a label and handed
 * to the library's button alone, while the path's dot comes from the caller. A press goes back to
 * the navigator as an event first and leads to a move only if no listener prevents it.
 */
import type { BottomTabBarProps, BottomTabNavigationOptions } from 'expo-router/js-tabs';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useGetApiUserLibraryUpdates } from '@/api/feeds';
import { useAuthStore } from '@/core/session/authStore';
import { boxNone } from '../kit/boxNone';
import { useIsDark } from '../theme/useIsDark';
import { FloatingGlassShell } from './FloatingGlassShell';
import { TabButton } from './TabButton';
import { tabMetaOf } from './tabMeta';
import { formatNotificationBadgeLabel } from './TabNotificationBadge';

export interface GlassBottomTabsProps extends Pick<BottomTabBarProps, 'state' | 'descriptors' | 'navigation'> {
  /** Work of today waits on the path. */
  hasPathWork: boolean;
}

/** The floating bar of the main tabs. The scenes lie under it and leave room for it themselves. */
export function GlassBottomTabs({ state, descriptors, navigation, hasPathWork }: GlassBottomTabsProps) {
  const { t } = useTranslation();
  const isDark = useIsDark();
  const { bottom } = useSafeAreaInsets();
  const library = useLibraryBadgeCount();
  // While the first answer is on its way there is no label, so the badge does not flash a number
  // that may be wrong.
  const libraryBadge = library.isLoading ? undefined : formatNotificationBadgeLabel(library.count);

  // An inset of 34 puts the bar's container 42 above the bottom edge; an inset of 0 gives 24, the
  // least it can be.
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
            // Hidden routes are dropped inside the map, so that `index` still counts all of
            // `state.routes` and can be compared with `state.index`. Filtering them out first
            // would shift the later ones and mark the wrong tab.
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
                showDot={route.name === 'path' && hasPathWork}
                onPress={() => {
                  // The event goes out for the open tab too, so that its screen can react to a
                  // second press. Navigation follows only from another tab, and only if no
                  // listener has called `preventDefault`.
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

/**
 * For one minute an answer counts as fresh, and mounting the bar again does not ask for it anew.
 */
const FRESH_MS = 60_000;

/** How many updates wait in the signed-in learner's library. */
function useLibraryBadgeCount(): { count: number; isLoading: boolean } {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data, isLoading } = useGetApiUserLibraryUpdates({ query: { enabled: isAuthenticated, staleTime: FRESH_MS } });
  return { count: wholeCount(data?.count), isLoading };
}

/**
 * Strings and null count as zero, because `Number.isFinite` does not convert its argument: 2.7
 * gives 2, -3 gives 0 and '12' gives 0.
 */
const wholeCount = (value: unknown): number => (Number.isFinite(value) ? Math.max(0, Math.floor(Number(value))) : 0);
