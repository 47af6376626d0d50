import { runningUpdate } from '@/platform/updates';

export { BUILD_COMMIT } from './buildSettings';

/** What the update service says of the running script bundle; the same until the scripts start again. */
export const {
  isEnabled: IS_UPDATES_ENABLED,
  updateId: UPDATE_ID,
  runtimeVersion: RUNTIME_VERSION,
  isEmbeddedLaunch: IS_EMBEDDED_LAUNCH,
  createdAt: UPDATE_CREATED_AT,
  isEmergencyLaunch: IS_EMERGENCY_LAUNCH,
  emergencyLaunchReason: EMERGENCY_LAUNCH_REASON,
} = runningUpdate;
