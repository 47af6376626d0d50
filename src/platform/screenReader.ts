import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';

let isOn = false;

function subscribe(listener: () => void): () => void {
  const learn = (isNow: boolean) => {
    isOn = isNow;
    listener();
  };
  const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', learn);
  void AccessibilityInfo.isScreenReaderEnabled().then(learn);
  return () => subscription.remove();
}

/** Whether somebody has the screen read out, and touches it to hear what is there. */
export const useScreenReader = (): boolean => useSyncExternalStore(subscribe, () => isOn);
