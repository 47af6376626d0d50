/*
 * Plays the update service: `runningUpdate` describes the running version, `setUpdateState`
 * publishes a change to the components that use `useUpdateState`, and `reloadScripts` counts
 * reloads instead of restarting anything.
 */
import { useSyncExternalStore } from 'react';
import type { UpdateState } from '../updates';

export type { UpdateState };

export const runningUpdate = {
  isEnabled: false,
  updateId: null as string | null,
  runtimeVersion: null as string | null,
  isEmbeddedLaunch: true,
  createdAt: null as Date | null,
  isEmergencyLaunch: false,
  emergencyLaunchReason: null as string | null,
};

export const reloads = { count: 0, failure: null as Error | null };

export const reloadScripts: (() => Promise<void>) | null = async () => {
  // A failed reload rejects and isn't counted.
  if (reloads.failure) throw reloads.failure;
  reloads.count += 1;
};

/**
 * Also the starting state; passing it to `setUpdateState` puts these fields back.
 */
export const idleUpdates: UpdateState = {
  isChecking: false,
  isDownloading: false,
  isUpdateAvailable: false,
  availableUpdateId: null,
  downloadedUpdate: null,
  lastCheckTime: null,
  checkError: null,
  downloadError: null,
};
let state = idleUpdates;
const listeners = new Set<() => void>();

export const useUpdateState = () => useSyncExternalStore(subscribe, () => state);

/** Plays what the service publishes. */
export function setUpdateState(change: Partial<UpdateState>) {
  // A new object is needed: React compares snapshots by identity and would skip the render after a
  // change in place, which would also alter `idleUpdates`.
  state = { ...state, ...change };
  for (const listener of [...listeners]) listener();
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
