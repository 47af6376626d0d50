import { APPLICATION_ID, BUILD_NUMBER, VERSION_NAME } from '@/platform/appInfo';
import { crashClient } from '@/platform/crashClient';
import type { CrashReport } from '@/platform/crashClientCalls';
import { CRASH_REPORT_ADDRESS } from './buildSettings';
import { isReleasedVideoPlayerError } from './releasedPlayerError';

/** Free fields that go with a reported error. */
export interface ErrorCaptureContext {
  /** The kind of work that failed; "sqlite" is always reported, "playback" is filed under a name of its own. */
  source?: string;
  operation?: string;
  [field: string]: unknown;
}

/** Errors that `captureError` let through: the filter before sending knows no context and must not drop them again. */
const cleared = new WeakSet<object>();

const RELEASE =
  APPLICATION_ID && VERSION_NAME && BUILD_NUMBER ? `${APPLICATION_ID}@${VERSION_NAME}+${BUILD_NUMBER}` : undefined;
const DISTRIBUTION = BUILD_NUMBER ?? undefined;
const SCRIPT_BUNDLE = 'app:///index.android.bundle';

crashClient.start({
  dsn: CRASH_REPORT_ADDRESS || undefined,
  environment: 'production',
  enabled: CRASH_REPORT_ADDRESS !== '',
  release: RELEASE,
  dist: DISTRIBUTION,
  tracesSampleRate: 0,
  profilesSampleRate: 0,
  enableAutoPerformanceTracing: false,
  // With a sample rate given, even 0, the library would watch frames and stalls all the time.
  enableAppStartTracking: false,
  enableNativeFramesTracking: false,
  enableStallTracking: false,
  enableAutoSessionTracking: false,
  enableCaptureFailedRequests: false,
  maxCacheItems: 100,
  sendDefaultPii: false,
  debug: false,
  beforeSend: filterReport,
});

/** The started client, for the root component and reports made by hand. */
export { crashClient as crashReportClient };

/** Reports an error to the crash-report service, when it is one that somebody can mend. */
export function captureError(error: unknown, context?: ErrorCaptureContext): void {
  if (!shouldCapture(error, context)) return;
  if (isObject(error)) cleared.add(error);
  crashClient.captureException(
    error,
    context && { context: { name: context.source === 'playback' ? 'playback' : 'app', fields: context } },
  );
}

function shouldCapture(error: unknown, context?: ErrorCaptureContext): boolean {
  if (isObject(error) && cleared.has(error)) return true;
  if (isReleasedVideoPlayerError(error)) return false;
  if (context?.source === 'sqlite' || isSqliteError(error)) return true;
  const status = responseStatus(error);
  return status === null ? error instanceof Error && !isConnectionFailure(error) : status >= 500;
}

function filterReport(report: CrashReport, thrown: unknown): CrashReport | null {
  if (thrown !== undefined && thrown !== null && !shouldCapture(thrown)) return null;
  const debugId = scriptBundleDebugId();
  if (debugId && !report.debug_meta?.images?.length) {
    report.debug_meta = {
      ...report.debug_meta,
      images: [{ type: 'sourcemap', code_file: SCRIPT_BUNDLE, debug_id: debugId }],
    };
  }
  report.release ??= RELEASE;
  report.dist ??= DISTRIBUTION;
  leaveQueriesOut(report);
  return report;
}

/** What a learner searched for, and the token of a link, stand behind the question mark of an address. */
function leaveQueriesOut({ request, breadcrumbs = [] }: CrashReport): void {
  // The headers name the page before, with its query.
  if (request) Object.assign(request, { url: request.url?.split('?')[0], query_string: undefined, headers: undefined });
  for (const { data = {} } of breadcrumbs) {
    for (const name of ['url', 'from', 'to']) {
      if (typeof data[name] === 'string') data[name] = data[name].split('?')[0];
    }
  }
}

const isSqliteError = (error: unknown) =>
  error instanceof Error && (error.name === 'SQLiteError' || error.message.toLowerCase().includes('sqlite'));

function responseStatus(error: unknown): number | null {
  const response = isObject(error) && 'response' in error ? error.response : null;
  const status = isObject(response) && 'status' in response ? response.status : null;
  return typeof status === 'number' ? status : null;
}

const CONNECTION_FAILURES = [
  'network error',
  'timeout',
  'timed out',
  'failed to fetch',
  'network request failed',
  'software caused connection abort',
  'stream was reset',
  'unable to resolve host',
  'failed to connect to',
];

function isConnectionFailure(error: Error & { code?: unknown }): boolean {
  if (error.code === 'ECONNABORTED' || error.code === 'ERR_NETWORK' || error.name === 'AbortError') return true;
  const message = error.message.toLowerCase();
  return CONNECTION_FAILURES.some((failure) => message.includes(failure));
}

/** The build's crash-report step leaves the debug ids of the bundles in the global scope. */
function scriptBundleDebugId(): string | undefined {
  const { _sentryDebugIds: ids } = globalThis as { _sentryDebugIds?: Record<string, string> };
  return ids && Object.values(ids)[0];
}

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;
