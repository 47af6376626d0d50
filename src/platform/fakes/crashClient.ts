import type { CrashClient, CrashClientSettings, CrashReport, CrashReportDetails } from '../crashClientCalls';

interface SentReport extends CrashReport {
  thrown?: unknown;
}

/** What has passed the app's filter and would reach the crash-report service. */
export const sentReports: SentReport[] = [];
export const crashClientSettings: { current: CrashClientSettings | null } = { current: null };

export const crashClient: CrashClient = {
  start: (settings) => void (crashClientSettings.current ??= settings),
  captureException: (thrown, details = {}) => raise(thrown, details),
  captureMessage: (message) => send({ type: undefined, message }, undefined),
  flush: async () => true,
  wrap: (root) => root,
};

/** Plays an error that nothing caught: the client raises its report by itself. */
export const raiseUncaught = (thrown: unknown) => raise(thrown, {});

function raise(thrown: unknown, { context, tags, level }: CrashReportDetails) {
  send({ type: undefined, tags, level, contexts: context && { [context.name]: context.fields } }, thrown);
}

function send(report: CrashReport, thrown: unknown) {
  const passed = crashClientSettings.current ? crashClientSettings.current.beforeSend(report, thrown) : report;
  if (passed) sentReports.push({ ...passed, thrown });
}
