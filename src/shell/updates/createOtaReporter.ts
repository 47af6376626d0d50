import { RUNTIME_VERSION, UPDATE_ID } from '@/core/buildFacts';
import type { UpdateState } from '@/platform/updates';
import { describeError, otaAnalytics } from './otaAnalytics';

/** Takes each state that the update service publishes and reports what is new in it, each thing once. */
export function createOtaReporter(): (state: UpdateState) => void {
  let checkStartedAt: number | null = null;
  let downloadStartedAt: number | null = null;
  let reportedCheck: number | null = null;
  let lastDownloadKey: string | null = null;
  const reportCheckError = createErrorReporter('check');
  const reportDownloadError = createErrorReporter('download');

  function followCheck({ isChecking, lastCheckTime, isUpdateAvailable, availableUpdateId, checkError }: UpdateState) {
    if (isChecking && checkStartedAt === null) {
      checkStartedAt = Date.now();
      otaAnalytics.checkStarted({ runtimeVersion: RUNTIME_VERSION, updateId: UPDATE_ID });
    }
    const endedAt = lastCheckTime?.getTime() ?? null;
    if (endedAt !== null && endedAt !== reportedCheck) {
      reportedCheck = endedAt;
      const durationMs = checkStartedAt === null ? null : endedAt - checkStartedAt;
      checkStartedAt = null;
      otaAnalytics.checkCompleted({ isUpdateAvailable, availableUpdateId, durationMs });
    }
    if (reportCheckError(checkError, isChecking)) checkStartedAt = null;
  }

  function followDownload({ isDownloading, downloadedUpdate, downloadError }: UpdateState) {
    if (isDownloading) downloadStartedAt ??= Date.now();
    if (downloadedUpdate) {
      const { updateId, createdAt } = downloadedUpdate;
      const key = updateId ?? `rollback:${createdAt.getTime()}`;
      if (key !== lastDownloadKey) {
        lastDownloadKey = key;
        const durationMs = downloadStartedAt === null ? null : Date.now() - downloadStartedAt;
        downloadStartedAt = null;
        if (updateId === null) otaAnalytics.rollbackReceived({ createdAt });
        else otaAnalytics.downloadCompleted({ updateId, durationMs });
      }
    }
    if (reportDownloadError(downloadError, isDownloading)) downloadStartedAt = null;
  }

  return (state) => {
    followCheck(state);
    followDownload(state);
  };
}

/**
 * Answers whether the error is a new one. The service repeats an error, in a new object, until its next try has ended:
 * what it says after that try is new, also in the same words.
 */
function createErrorReporter(phase: 'check' | 'download'): (error: unknown, isTrying: boolean) => boolean {
  let reported: string | null = null;
  return (error, isTrying) => {
    const message = error && !isTrying ? describeError(error) : null;
    const isNew = message !== null && message !== reported;
    reported = message;
    if (isNew) otaAnalytics.error(phase, error);
    return isNew;
  };
}
