import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';
import { useReducedMotion as useSettingAtStart } from 'react-native-reanimated';

let changedTo: boolean | null = null;

function subscribe(listener: () => void): () => void {
  const subscription = AccessibilityInfo.addEventListener('reduceMotionChanged', (isReduced) => {
    changedTo = isReduced;
    listener();
  });
  return () => subscription.remove();
}

/** Whether the learner asked the system for less motion; follows the setting while the app runs. */
export function useReducedMotion(): boolean {
  const atStart = useSettingAtStart();
  return useSyncExternalStore(subscribe, () => changedTo) ?? atStart;
}
