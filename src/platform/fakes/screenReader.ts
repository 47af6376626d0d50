/*
 * Lets a test switch the screen reader on and off for all components that use the hook.
 */
import { useSyncExternalStore } from 'react';

let isOn = false;
const listeners = new Set<() => void>();

export const useScreenReader = (): boolean =>
  useSyncExternalStore(
    (listener) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    () => isOn,
  );

export function setScreenReader(isNowOn: boolean): void {
  // Set first: a listener called earlier would still find the old value.
  isOn = isNowOn;
  for (const listener of [...listeners]) listener();
}
