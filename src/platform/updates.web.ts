import type { UpdateState } from './updates';

/** A page carries no over-the-air updates: its server gives the newest scripts with each load. */
export const runningUpdate = {
  isEnabled: false,
  updateId: null as string | null,
  runtimeVersion: null as string | null,
  isEmbeddedLaunch: true,
  createdAt: null as Date | null,
  isEmergencyLaunch: false,
  emergencyLaunchReason: null as string | null,
};

export const reloadScripts: (() => Promise<void>) | null = null;

const idle: UpdateState = {
  isChecking: false,
  isDownloading: false,
  isUpdateAvailable: false,
  availableUpdateId: null,
  downloadedUpdate: null,
  lastCheckTime: null,
  checkError: null,
  downloadError: null,
};

export const useUpdateState = (): UpdateState => idle;
