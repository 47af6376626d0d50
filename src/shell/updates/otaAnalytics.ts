/*
 * Names the analytics events for over-the-air updates and shapes what they send: snake_case
 * properties, ISO times and whole milliseconds, with null kept where a fact is unknown. Errors of
 * any shape become a string through describeError, whose text the reporter also compares to tell a
 * new error from a repeated one.
 */
import { analytics } from '@/core/analytics/analytics';

const isoTime = (time: Date | null) => time?.toISOString() ?? null;
/**
 * Null means that no start was seen. Math.round would turn it into 0, which would read as a real
 * duration.
 */
const wholeMs = (duration: number | null) => (duration === null ? null : Math.round(duration));

/** The life of over-the-air updates. */
export const otaAnalytics = {
  checkStarted: ({ runtimeVersion, updateId }: { runtimeVersion: string | null; updateId: string | null }) =>
    analytics.capture('ota_check_started', { runtime_version: runtimeVersion, current_update_id: updateId }),

  checkCompleted: (check: {
    isUpdateAvailable: boolean;
    availableUpdateId: string | null;
    durationMs: number | null;
  }) =>
    analytics.capture('ota_check_completed', {
      is_update_available: check.isUpdateAvailable,
      available_update_id: check.availableUpdateId,
      duration_ms: wholeMs(check.durationMs),
    }),

  downloadCompleted: ({ updateId, durationMs }: { updateId: string; durationMs: number | null }) =>
    analytics.capture('ota_download_completed', { new_update_id: updateId, duration_ms: wholeMs(durationMs) }),

  /** The service took an update back. */
  rollbackReceived: ({ createdAt }: { createdAt: Date }) =>
    analytics.capture('ota_rollback_received', { commit_time: isoTime(createdAt) }),

  updateApplied: ({ updateId, createdAt }: { updateId: string | null; createdAt: Date | null }) =>
    analytics.capture('ota_update_applied', { update_id: updateId, created_at: isoTime(createdAt) }),

  /** A downloaded bundle failed, and the one in the package runs in its place. */
  emergencyLaunch: ({ reason }: { reason: string | null }) => analytics.capture('ota_emergency_launch', { reason }),

  reloadRequested: () => analytics.capture('ota_reload_requested', {}),

  error: (phase: 'check' | 'download', error: unknown) =>
    analytics.capture('ota_error', { phase, message: describeError(error) }),
};

export function describeError(error: unknown): string {
  if (error instanceof Error) return error.message;
  // Null has to leave here, since taking properties from it below would throw.
  if (typeof error !== 'object' || error === null) return String(error);
  const { code, message }: { code?: unknown; message?: unknown } = error;
  // { code: 'E1', message: 'no answer' } gives 'E1: no answer'. An object with an empty message
  // goes on to be written out whole.
  if (typeof message === 'string' && message) return typeof code === 'string' ? `${code}: ${message}` : message;
  // JSON.stringify throws on a circular object or a BigInt; describing an error must not raise
  // another.
  try {
    return JSON.stringify(error);
  } catch {
    return String(error);
  }
}
