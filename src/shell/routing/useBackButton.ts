import { NavigationContext } from 'expo-router/react-navigation';
import { use, useEffect, useEffectEvent } from 'react';
import { onBackButton } from '@/platform/backButton';

/**
 * Keeps the phone's back button from what lies below, while it is on. A screen that another one covers stays mounted
 * and takes no notice; what belongs to no screen lies above them all.
 */
export function useBackButton(onPress: () => void, isOn = true): void {
  const screen = use(NavigationContext);
  const press = useEffectEvent(() => {
    if (screen && !screen.isFocused()) return false;
    onPress();
    return true;
  });
  useEffect(() => (isOn ? onBackButton(() => press()) : undefined), [isOn]);
}
