/*
 * Lets a test set the app state by hand; the new state is stored before listeners hear of it.
 */
import type { AppStateStatus } from 'react-native';

export type { AppStateStatus };

let current: AppStateStatus = 'active';
const listeners = new Set<(state: AppStateStatus) => void>();

export const getAppState = () => current;

export function onAppStateChange(listener: (state: AppStateStatus) => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function setAppState(state: AppStateStatus) {
  current = state;
  // Goes through a copy: a listener added meanwhile waits for the next change.
  for (const listener of [...listeners]) listener(state);
}

export const appStateListenerCount = () => listeners.size;
