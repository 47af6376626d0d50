/*
 * Holds one network state that tests change and listeners follow.
 */
import type { NetworkState } from '../networkState';

export type { NetworkState };

let current: NetworkState = { type: 'wifi', isConnected: true, isInternetReachable: true };
const listeners = new Set<(state: NetworkState) => void>();

export const getNetworkState = async () => current;
export const refreshNetworkState = async () => current;

export function onNetworkChange(listener: (state: NetworkState) => void) {
  listeners.add(listener);
  // The listener hears the current state at once, before the caller has the function that removes
  // it.
  listener(current);
  return () => void listeners.delete(listener);
}

export function setNetworkState(state: Partial<NetworkState>) {
  // Fields left out keep their values: `{ isConnected: false }` leaves the type at 'wifi'.
  current = { ...current, ...state };
  for (const listener of [...listeners]) listener(current);
}

export const networkListenerCount = () => listeners.size;
