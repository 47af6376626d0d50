import { NavigationContext } from 'expo-router/react-navigation';
import { use, useSyncExternalStore } from 'react';
import { getAppState, onAppStateChange } from '@/platform/appState';

/** Whether the screen around the caller is in front of the learner. What lies in no screen counts as in front. */
export function useInFront(): boolean {
  const navigation = use(NavigationContext);
  const isForeground = useSyncExternalStore(onAppStateChange, isAppActive);
  const isFocused = useSyncExternalStore(
    (listener) => {
      const stops = [navigation?.addListener('focus', listener), navigation?.addListener('blur', listener)];
      return () => stops.forEach((stop) => stop?.());
    },
    () => navigation?.isFocused() ?? true,
  );
  return isForeground && isFocused;
}

const isAppActive = (): boolean => getAppState() === 'active';
