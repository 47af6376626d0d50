/*
 * Sends errors along two ways, through the logger and as uncaught ones, and looks at the reports
 * that reach the fake client. A logged error is judged with its context before capture and again
 * by the filter before sending; an uncaught one meets only that filter. Reports and printed calls
 * are emptied before each test, since the client and its settings live on.
 */
import { crashClientSettings, raiseUncaught, sentReports } from '@/platform/fakes/crashClient';
import { crashReportClient } from './crashReports';
import { logger } from './logger';

const printed = jest.spyOn(console, 'error').mockImplementation(() => undefined);

beforeEach(() => {
  sentReports.length = 0;
  printed.mockClear();
});

/**
 * Extra fields go onto a real Error, because plain records are not reported by default.
 */
const failed = (message: string, more: object = {}) => Object.assign(new Error(message), more);
const answered = (status: number, message = `Request failed with status code ${status}`) =>
  failed(message, { response: { status } });

describe('what is reported', () => {
  // Two reports are expected, one for each way. The database check comes before the status check,
  // which is why a 404 that speaks of SQLite gets through.
  it.each<[string, unknown]>([
    ['a plain error', failed('Something broke')],
    ['a server error', answered(503)],
    ['a database error, whatever its status', answered(404, 'Error code 14: SQLite cannot open the file')],
    ['a database error by its name', failed('disk full', { name: 'SQLiteError' })],
  ])('%s', (_, error) => {
    // The uncaught way goes first: once the logger has let an error through, the filter accepts
    // that same object without judging it.
    raiseUncaught(error);
    logger.error('Test', 'it failed', error);
    expect(sentReports).toHaveLength(2);
  });

  // Statuses below 500 and lost connections are dropped, the latter known by code, name or words
  // in the message. The last two cases are not Error objects at all.
  it.each<[string, unknown]>([
    ['404', answered(404)],
    ['422', answered(422)],
    ['a time-out of the request function', failed('Network Error', { code: 'ECONNABORTED' })],
    ['a lost connection', failed('java.net.UnknownHostException: Unable to resolve host "api"')],
    ['an aborted request', failed('Aborted', { name: 'AbortError' })],
    ['a player that was released', failed('Cannot use shared object that was already released')],
    [
      'a released player seen from the native side',
      failed('Value cannot be cast to type expo.modules.video.player.VideoPlayer'),
    ],
    ['a thrown text', 'broken'],
    ['a plain record', { message: 'Missing expected dictionary table' }],
  ])('but not %s, which is only printed', (_, error) => {
    logger.error('Test', 'it failed', error);
    raiseUncaught(error);
    expect(sentReports).toEqual([]);
    expect(printed).toHaveBeenCalledTimes(1);
  });

  // The check for a released player stands before the one for the "sqlite" source; swapping them
  // would report this error.
  it('a released player is never reported, not even as a database error', () => {
    logger.error('Test', 'it failed', failed('Already released'), { source: 'sqlite' });
    expect(sentReports).toEqual([]);
  });

  // The filter sees no context and would drop a bare 404. It passes because `captureError`
  // remembered this very object.
  it('keeps an error that only its context made reportable, also through the filter before sending', () => {
    logger.error('Test', 'write failed', answered(404), { source: 'sqlite' });
    expect(sentReports).toHaveLength(1);
  });

  // A message has no thrown value, so the filter skips its judgement and only completes the
  // report.
  it('lets a message through that nobody threw', () => {
    crashReportClient.captureMessage('Hello');
    expect(sentReports).toMatchObject([{ message: 'Hello' }]);
  });
});

it('files the scope, the message and the caller’s fields, which win', () => {
  logger.error('Feed', 'load failed', failed('a'), { message: 'own', page: 2 });
  logger.error('Player', 'stalled', failed('b'), { source: 'playback' });
  expect(sentReports.map((report) => report.contexts)).toEqual([
    { app: { logContext: 'Feed', message: 'own', page: 2 } },
    { playback: { logContext: 'Player', message: 'stalled', source: 'playback' } },
  ]);
});

it('names the release, and the script bundle when its id is known', () => {
  const scope = globalThis as { _sentryDebugIds?: Record<string, string> };
  // The id is looked up when a report is sent, so setting it after the module has loaded is early
  // enough. It is deleted again to keep it out of later reports.
  scope._sentryDebugIds = { 'Error at bundle': 'id-1' };
  raiseUncaught(failed('a'));
  delete scope._sentryDebugIds;
  expect(sentReports).toMatchObject([
    {
      release: 'com.noka.app@1.0.0+1',
      dist: '1',
      debug_meta: { images: [{ type: 'sourcemap', code_file: 'app:///index.android.bundle', debug_id: 'id-1' }] },
    },
  ]);
});

it('prints the scope, the message and the error as a record', () => {
  logger.error('SQLite', 'schema init failed');
  logger.error('SQLite', 'schema init failed', failed('full'), undefined, 'more');
  expect(printed.mock.calls).toEqual([
    ['[SQLite] schema init failed'],
    ['[SQLite] schema init failed', { name: 'Error', message: 'full', stack: expect.any(String) }, 'more'],
  ]);
});

it('leaves out what stands behind the question mark of an address', () => {
  const report = {
    type: undefined,
    request: { url: 'https://noka.example/reset?token=secret', query_string: 'token=secret' },
    breadcrumbs: [{ data: { url: '/search?q=secret', method: 'GET' } }, { data: { from: '/a', to: '/b?word=secret' } }],
  };
  // The filter changes the report in place, so the test can ignore what it returns.
  crashClientSettings.current?.beforeSend(report, undefined);
  expect(report).toMatchObject({
    request: { url: 'https://noka.example/reset' },
    breadcrumbs: [{ data: { url: '/search', method: 'GET' } }, { data: { to: '/b' } }],
  });
  // `toMatchObject` ignores additional fields; searching the whole text also covers
  // `query_string`.
  expect(JSON.stringify(report)).not.toContain('secret');
});
