/*
 * One media query serves all users of the hook: it is read for the current value, and its change
 * event has them drawn anew.
 */
import { useSyncExternalStore } from 'react';

const setting = window.matchMedia('(prefers-reduced-motion: reduce)');

function subscribe(listener: () => void): () => void {
  setting.addEventListener('change', listener);
  return () => setting.removeEventListener('change', listener);
}

export const useReducedMotion = (): boolean => useSyncExternalStore(subscribe, () => setting.matches);
