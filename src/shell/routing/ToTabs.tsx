import { useFocusEffect, useRouter, type Href } from 'expo-router';

/** In the place of a screen that has nothing to show: leads to the tabs, and back to those that lie below it already. */
export function ToTabs({ tab = '/(tabs)' }: { tab?: Href }) {
  const router = useRouter();
  useFocusEffect(() => router.dismissTo(tab));
  return null;
}
