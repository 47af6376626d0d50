import { captureError } from './crashReports';
import type { ErrorCaptureContext } from './crashReports';

// Taken before the bundle entry silences the console, so that development builds still show these levels.
const { debug, info, warn } = console;

/** The app's log. Only errors are printed in release builds, and reported when the capture rule lets them through. */
export const logger = {
  debug(scope: string, message: string): void {
    if (__DEV__) debug(`[${scope}] ${message}`);
  },
  info(scope: string, message: string, ...details: unknown[]): void {
    if (__DEV__) info(`[${scope}] ${message}`, ...details);
  },
  /** For failures that background work tolerates. */
  warn(scope: string, message: string, ...details: unknown[]): void {
    if (__DEV__) warn(`[${scope}] ${message}`, ...details);
  },
  error(scope: string, message: string, error?: unknown, context?: ErrorCaptureContext, ...details: unknown[]): void {
    const line = `[${scope}] ${message}`;
    if (error === undefined) {
      console.error(line, ...details);
      return;
    }
    console.error(line, printable(error), ...details);
    captureError(error, { logContext: scope, message, ...context });
  },
};

const printable = (error: unknown) =>
  error instanceof Error ? { name: error.name, message: error.message, stack: error.stack } : error;
