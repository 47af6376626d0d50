import * as Updates from 'expo-updates';

/** What the over-the-air update service says of the running script bundle. */
export const runningUpdate = {
  isEnabled: Updates.isEnabled,
  updateId: Updates.updateId ?? null,
  runtimeVersion: Updates.runtimeVersion ?? null,
  isEmbeddedLaunch: Updates.isEmbeddedLaunch,
  createdAt: Updates.createdAt ?? null,
  isEmergencyLaunch: Updates.isEmergencyLaunch,
  emergencyLaunchReason: Updates.emergencyLaunchReason ?? null,
};

/** Restarts the app's scripts; null where that is not possible. */
export const reloadScripts: (() => Promise<void>) | null = Updates.isEnabled ? () => Updates.reloadAsync() : null;

/** What the service is doing and has found. */
export interface UpdateState {
  isChecking: boolean;
  isDownloading: boolean;
  isUpdateAvailable: boolean;
  availableUpdateId: string | null;
  /** A rollback directive has no update id. */
  downloadedUpdate: { updateId: string | null; createdAt: Date } | null;
  lastCheckTime: Date | null;
  checkError: unknown;
  downloadError: unknown;
}

/** Redraws with each change of the service's state. */
export function useUpdateState(): UpdateState {
  const { availableUpdate, downloadedUpdate, ...state } = Updates.useUpdates();
  return {
    isChecking: state.isChecking,
    isDownloading: state.isDownloading,
    isUpdateAvailable: state.isUpdateAvailable,
    availableUpdateId: availableUpdate?.updateId ?? null,
    downloadedUpdate: downloadedUpdate
      ? { updateId: downloadedUpdate.updateId ?? null, createdAt: downloadedUpdate.createdAt }
      : null,
    lastCheckTime: state.lastCheckForUpdateTimeSinceRestart ?? null,
    checkError: state.checkError ?? null,
    downloadError: state.downloadError ?? null,
  };
}
