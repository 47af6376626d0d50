import { AppState, type AppStateStatus } from 'react-native';

export type { AppStateStatus };

export const getAppState = (): AppStateStatus => AppState.currentState;

/** Tells each change between foreground ("active") and background; returns the stop function. */
export function onAppStateChange(listener: (state: AppStateStatus) => void): () => void {
  const subscription = AppState.addEventListener('change', listener);
  return () => subscription.remove();
}
