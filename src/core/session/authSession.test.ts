/*
 * Checks what counts as a session on the device, and how the answers to a session request are
 * sorted into a session, nobody, passing trouble or a fatal error. The device tests write straight
 * into the faked `secrets`; the network tests put a prepared answer into `service.instead` and
 * look at the resulting status or at the requests received. One service runs for the whole file,
 * and its address must be in the mocked build settings before the first request.
 */
import { storageAdapter } from '@better-auth/expo/client';
import { secrets, secureStore, secureStoreFailure } from '@/platform/fakes/secureStore';
import { inDays, startAuthService, type AuthService } from '@tests/authService';
import type { Answer } from '@tests/httpServer';
import { phoneFetch } from '@tests/phoneFetch';
import { HttpError } from '../http/httpError';
import { logger } from '../logger';
import { AUTH_LIMITS } from './authFetch';
import {
  getAuthSession,
  getAuthSessionWithMeta,
  changeStoredUser,
  getCachedAuthSession,
  hasStoredSessionCookie,
  isTransientAuthError,
} from './authSession';

// Starts out empty because the service's address is known only once it runs; `beforeAll` adds it
// before the authentication client reads it.
jest.mock('../buildSettings', () => ({}));

let service: AuthService;
beforeAll(async () => {
  globalThis.fetch = phoneFetch;
  service = await startAuthService();
  jest.requireMock('../buildSettings').DIRECT_API_URL = service.url;
  // The library asks once by itself when it is first used.
  await getAuthSession();
  // Gives the library's own request time to arrive, so that it does not land in the count of a
  // later test.
  await new Promise((resolve) => setTimeout(resolve, 50));
});
afterAll(() => service.stop());
beforeEach(() => {
  secrets.clear();
  service.received = [];
  service.instead = () => undefined;
});

/**
 * The valid case. The rows below spoil one part of it at a time, so a failure points to a single
 * check.
 */
const pair = { session: { id: 's', token: 't', expiresAt: inDays(1) }, user: { id: 'mina', name: 'Mina' } };

it.each([
  ['a session that ends tomorrow', pair, true],
  ['one that has ended', { ...pair, session: { ...pair.session, expiresAt: inDays(-1) } }, false],
  ['one without a readable end', { ...pair, session: { ...pair.session, expiresAt: 'soon' } }, false],
  ['one without a user', { ...pair, user: {} }, false],
  ['one whose token no header can carry', { ...pair, session: { ...pair.session, token: 'a\nb' } }, false],
  ['one with a forged id', { ...pair, session: { ...pair.session, id: { $ne: '' } } }, false],
  ['what a sign-out leaves', {}, false],
  ['what the service says when nobody is signed in', null, false],
])('reads from the device %s', (_, stored, counts) => {
  secrets.set('vuzozez_session_data', JSON.stringify(stored));
  expect(getCachedAuthSession()?.user.id).toBe(counts ? 'mina' : undefined);
});

it('reads and changes a stored session that is too long for one key', () => {
  const long = { ...pair, user: { ...pair.user, image: 'x'.repeat(4_000) } };
  storageAdapter(secureStore).setItem('vuzozez_session_data', JSON.stringify(long));
  // Shows that the long record does not lie whole under its plain key, so the reads below have to
  // put it together again.
  expect(secrets.get('vuzozez_session_data')).not.toContain('mina');
  changeStoredUser('mina', { cefrLevel: 'A2' });
  // The id does not match the stored user, so this must change nothing: the level stays A2.
  changeStoredUser('sara', { cefrLevel: 'B2' }); // somebody else by now
  expect(getCachedAuthSession()?.user).toMatchObject({ cefrLevel: 'A2', image: 'x'.repeat(4_000) });
});

// The first row counts although its expiry date is long past: only name and value decide here. A
// line break in one cookie spoils the whole set, even beside a good session token.
it.each([
  ['{"__Secure-better-auth.session_token":{"value":"v","expires":"2001-01-01"}}', true],
  ['{"better-auth.session_token":{"value":""}}', false],
  ['{"better-auth.state":{"value":"v"}}', false],
  ['{"better-auth.session_token":null}', false],
  ['{"better-auth.session_token":{"value":"توکن"}}', false],
  ['{"better-auth.session_token":{"value":"v"},"better-auth.state":{"value":"a\\nb"}}', false],
  ['{"better-auth.session', false],
  ['[]', false],
])('the cookies %s can ask for a session: %s', (stored, expected) => {
  secrets.set('vuzozez_cookie', stored);
  expect(hasStoredSessionCookie()).toBe(expected);
});

it('takes a secure store that fails for an empty one', () => {
  // Swallows two warnings, as two reads fail below; a further one would reach the real logger.
  jest
    .spyOn(logger, 'warn')
    .mockImplementationOnce(() => undefined)
    .mockImplementationOnce(() => undefined);
  secureStoreFailure.error = new Error('locked');
  expect([getCachedAuthSession(), hasStoredSessionCookie()]).toEqual([null, false]);
  // `beforeEach` does not reset this, and the tests that follow need a working store.
  secureStoreFailure.error = null;
});

// An empty body means nobody only with a refusal: `authFetch` rejects it when the status is a
// success, as with 204. A refusal in HTML does not parse and so signs nobody out. The foreign JSON
// parses and passes `authFetch`, but holds no session, which makes it fatal rather than passing.
it.each<[string, Answer, string]>([
  ['nobody', { body: 'null' }, 'ok'],
  ['an empty answer', { body: '' }, 'transient_error'],
  ['an answer without content', { status: 204 }, 'transient_error'],
  ['a refusal', { status: 401, body: '' }, 'ok'],
  ['a refusal with a reason', { status: 403, body: { message: 'Banned' } }, 'ok'],
  ["somebody else's error page", { status: 403, body: '<html>' }, 'transient_error'],
  ["somebody else's refusal", { status: 401, body: '<html>' }, 'transient_error'],
  ['a busy server', { status: 429, body: { message: 'Slow down' } }, 'transient_error'],
  ['a failing server', { status: 503 }, 'transient_error'],
  ['a lost connection', { fault: 'drop' }, 'transient_error'],
  ['half an answer', { fault: 'breakOff', body: pair }, 'transient_error'],
  ['silence', { fault: 'hang' }, 'transient_error'],
  ["somebody else's page", { body: '<html>', headers: { 'Content-Type': 'text/html' } }, 'transient_error'],
  ["somebody else's JSON", { body: { login: 'here' } }, 'fatal_error'],
])('hears %s', async (_, answer, status) => {
  service.instead = () => answer;
  // `authFetch` reads the limit at each request, so only the silent answer is cut short, after 100
  // ms. Every row sets the limit anew, which also undoes the short one.
  AUTH_LIMITS.requestMs = answer.fault === 'hang' ? 100 : 15_000;
  const result = await getAuthSessionWithMeta();
  expect(result).toMatchObject(status === 'ok' ? { status, session: null } : { status });
});

it('asks once for callers at the same time, and again for a fresh answer', async () => {
  // The delay keeps the first request open while the other two calls come in. The second joins it
  // and the fresh one sends its own: three calls, two requests.
  service.instead = () => ({ body: pair, delayMs: 30 });
  const [shared, joined, fresh] = await Promise.all([
    getAuthSessionWithMeta(),
    getAuthSession(),
    getAuthSession({ fresh: true }),
  ]);
  expect(shared).toMatchObject({ status: 'ok', session: pair });
  expect([joined, fresh]).toMatchObject([pair, pair]);
  expect(service.requests('/get-session')).toHaveLength(2);
});

// An `HttpError` is judged by its status, if it has one: 502 may pass, 404 will not. Other errors
// go by their message, in any case of letters, and a bare string is no error at all.
it.each([
  [new HttpError('Network Error', 'ERR_NETWORK'), true],
  [new HttpError('', 'ERR_BAD_RESPONSE', { status: 502, data: null }), true],
  [new HttpError('', 'ERR_BAD_REQUEST', { status: 404, data: null }), false],
  [new TypeError('NETWORK request failed'), true],
  [new TypeError('x is not a function'), false],
  [new Error('Network timeout'), true],
  ['timeout', false],
])('%p may pass by itself: %s', (error, expected) => expect(isTransientAuthError(error)).toBe(expected));
