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
