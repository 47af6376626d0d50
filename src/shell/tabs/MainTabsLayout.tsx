/*
 * Sets up the tab navigator and puts the floating bar in place of its standard one. The bar
 * receives the navigator's own props unchanged, with `hasPathWork` added. The install prompt is
 * mounted beside the navigator, so it outlives a change of tab.
 */
import { Tabs } from 'expo-router/js-tabs';
import { useTranslation } from 'react-i18next';
import { useAppRtl } from '../direction/useAppRtl';
import { PwaInstallPrompt } from '../kit/installPrompt';
import { Colors } from '../theme/colors';
import { useIsDark } from '../theme/useIsDark';
import { GlassBottomTabs, type GlassBottomTabsProps } from './GlassBottomTabs';

/** The learner's home base: four tabs under one floating bar. */
export function MainTabsLayout({ hasPathWork }: Pick<GlassBottomTabsProps, 'hasPathWork'>) {
  const { t } = useTranslation();
  const { dark, light } = Colors.noka.background;
  // Both conditions are hooks, so they must run on every render; the background and the reading
  // direction then follow the theme and the language setting for all scenes.
  const sceneStyle = {
    backgroundColor: useIsDark() ? dark : light,
    direction: useAppRtl() ? ('rtl' as const) : ('ltr' as const),
  };
  return (
    <>
      <Tabs
        screenOptions={{ headerShown: false, sceneStyle }}
        tabBar={(bar) => <GlassBottomTabs {...bar} hasPathWork={hasPathWork} />}
      >
        <Tabs.Screen name="index" options={{ title: t('navigation.home') }} />
        <Tabs.Screen name="path" options={{ title: t('navigation.path') }} />
        <Tabs.Screen name="learn" options={{ title: t('navigation.learn') }} />
        <Tabs.Screen name="library" options={{ title: t('navigation.library') }} />
      </Tabs>
      <PwaInstallPrompt />
    </>
  );
}
