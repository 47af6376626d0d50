import type * as Library from '@sentry/react-native';
import type { ComponentType } from 'react';

export type CrashReport = Library.ErrorEvent;
export type CrashClientSettings = Omit<Library.ReactNativeOptions, 'beforeSend'> & {
  /** Changes or drops a report before it leaves the device; `thrown` is the value behind it, if there is one. */
  beforeSend: (report: CrashReport, thrown: unknown) => CrashReport | null;
};

/** What goes with one report and does not leak into others. */
export interface CrashReportDetails {
  context?: { name: string; fields: Record<string, unknown> };
  tags?: Record<string, string>;
  level?: Library.SeverityLevel;
}

/** The link to the crash-report service. */
export interface CrashClient {
  /** Starts the client; a second call does nothing. */
  start(settings: CrashClientSettings): void;
  captureException(error: unknown, details?: CrashReportDetails): void;
  captureMessage(message: string): void;
  /** Settles once the waiting reports were sent or given up. */
  flush(): Promise<boolean>;
  /** Wraps the root component, so that the client sees what escapes it. */
  wrap<Props extends Record<string, unknown>>(root: ComponentType<Props>): ComponentType<Props>;
}

export function createCrashClient(library: typeof Library): CrashClient {
  return {
    start({ beforeSend, ...settings }) {
      if (library.getClient()) return;
      library.init({ ...settings, beforeSend: (report, hint) => beforeSend(report, hint.originalException) });
    },
    captureException: (error, { context, tags = {}, level } = {}) =>
      library.withScope((scope) => {
        if (context) scope.setContext(context.name, context.fields);
        if (level) scope.setLevel(level);
        scope.setTags(tags);
        library.captureException(error);
      }),
    // As an event: the library's own call for messages would pass the text on as if it had been thrown.
    captureMessage: (message) => void library.captureEvent({ message, level: 'info' }),
    flush: () => library.flush(),
    wrap: (root) => library.wrap(root),
  };
}
