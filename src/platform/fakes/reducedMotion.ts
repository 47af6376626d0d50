/*
 * Shares one flag among the components that use the hook; a change makes React read it anew.
 */
import { useSyncExternalStore } from 'react';

let isReduced = false;
const listeners = new Set<() => void>();

export const useReducedMotion = (): boolean =>
  useSyncExternalStore(
    (listener) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    () => isReduced,
  );

export function setReducedMotion(reduced: boolean): void {
  // The flag must change before the listeners run, because React compares it during their call.
  isReduced = reduced;
  for (const listener of [...listeners]) listener();
}
