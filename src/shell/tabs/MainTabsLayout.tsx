import { Tabs } from 'expo-router';
import { useTranslation } from 'react-i18next';

export function MainTabsLayout() {
  const { t } = useTranslation();
  return (
    <Tabs screenOptions={{ headerShown: false }}>
      <Tabs.Screen name="index" options={{ title: t('navigation.home') }} />
      <Tabs.Screen name="path" options={{ title: t('navigation.path') }} />
      <Tabs.Screen name="learn" options={{ title: t('navigation.learn') }} />
      <Tabs.Screen name="library" options={{ title: t('navigation.library') }} />
    </Tabs>
  );
}
