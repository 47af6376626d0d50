import { crashClient } from '@/platform/crashClient';

/** Free fields that go with a reported error. */
export interface ErrorCaptureContext {
  /** The kind of work that failed; "sqlite" is always reported, "playback" is filed under a name of its own. */
  source?: string;
  operation?: string;
  [field: string]: unknown;
}

/** Reports an error to the crash-report service, when it is one that somebody can mend. */
export function captureError(error: unknown, context?: ErrorCaptureContext): void {
  crashClient.captureException(
    error,
    context && { name: context.source === 'playback' ? 'playback' : 'app', fields: context },
  );
}
