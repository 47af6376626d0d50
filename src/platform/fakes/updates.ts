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
  if (reloads.failure) throw reloads.failure;
  reloads.count += 1;
};
