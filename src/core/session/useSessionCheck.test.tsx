/*
 * Runs the start-up check against a fake authentication service and a fake secure store. Tests
 * seed the stored documents, choose the service's answer through `service.instead`, mount the hook
 * and compare the resulting store state, at once or after waiting. The service and the mounted app
 * are shared by all tests, while secrets, recorded requests and auth state are reset before each.
 * The last block tests the retry helper on its own.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { StrictMode } from 'react';
import { secrets } from '@/platform/fakes/secureStore';
import { inDays, startAuthService, type AuthService } from '@tests/authService';
import { registerMountedApp } from '@tests/mountedApp';
import { logger } from '../logger';
import { useAuthStore, type AuthSession } from './authStore';
import { logout, logoutInProgress } from './logout';
import type { LogoutLocalDeps } from './logoutDeps';
import { openSession, settleDataOwner } from './openSession';
import { retryAsync } from './retryAsync';
import { AUTH_BOOTSTRAP_RETRY_DELAYS_MS, useSessionCheck } from './useSessionCheck';

// Starts empty because the service's address is known only once it is running; `beforeAll` then
// fills it in on the same object.
jest.mock('../buildSettings', () => ({}));

const AT_START = useAuthStore.getState();
const pairOf = (id: string, name = id): AuthSession => ({
  session: { id: `s-${id}`, token: 't', expiresAt: inDays(1) },
  user: { id, name },
});
const COOKIE = JSON.stringify({ 'better-auth.session_token': { value: 'v', expires: null } });

let service: AuthService;
let deps: LogoutLocalDeps;
beforeAll(async () => {
  service = await startAuthService();
  jest.requireMock('../buildSettings').DIRECT_API_URL = service.url;
  jest.spyOn(logger, 'warn').mockImplementation();
  deps = await registerMountedApp();
  // Changed in place, since the check reads this very array. Three attempts remain, with waits of
  // 10 and 20 ms; the 10 seconds after the third would show up as a hang if they were ever waited.
  AUTH_BOOTSTRAP_RETRY_DELAYS_MS.splice(0, 3, 10, 20, 10_000);
});
afterAll(() => service.stop());

beforeEach(() => {
  secrets.clear();
  service.received = [];
  // Replaces the whole state instead of merging. The next start then decides afresh, whatever the
  // previous test left in the hook's module.
  useAuthStore.setState(AT_START, true);
});

/**
 * With null the session document holds the text `null`, and only the cookie speaks for a learner.
 */
const store = (session: AuthSession | null) => {
  secrets.set('vuzozez_session_data', JSON.stringify(session));
  secrets.set('vuzozez_cookie', COOKIE);
};
// A root that mounts twice must not cancel its own check.
const start = () => renderHook(useSessionCheck, { wrapper: StrictMode });
const state = () => {
  const { bootstrapStatus, hasBootstrapped, user } = useAuthStore.getState();
  return [bootstrapStatus, hasBootstrapped, user?.name];
};
const soon = (expected: unknown[]) => waitFor(() => expect(state()).toEqual(expected));

it('opens at once with a stored session, and takes over what the service says of it', async () => {
  store(pairOf('mina', 'Mina'));
  // Session id `s-mina` and user id `mina` match what is held, so the answer is taken over and
  // only the name changes.
  service.instead = () => ({ body: pairOf('mina', 'Mina Karimi'), delayMs: 20 });
  start();
  expect(state()).toEqual(['ready', true, 'Mina']);
  await soon(['ready', true, 'Mina Karimi']);
});

it('drops a stored session that the service no longer knows, and keeps one that it cannot tell about', async () => {
  store(pairOf('mina'));
  service.instead = () => ({ body: 'null' });
  start();
  await soon(['ready', true, undefined]);
  expect(useAuthStore.getState().isEndUntold).toBe(true);
  // The ended session has set off a sign-out; it must be over before the state is reset for the
  // second half.
  await logoutInProgress();

  useAuthStore.setState(AT_START, true);
  store(pairOf('mina'));
  service.received = [];
  service.instead = () => ({ status: 503 });
  start();
  // At least three, as the check that StrictMode cancels may have sent a request of its own.
  await waitFor(() => expect(service.received.length).toBeGreaterThanOrEqual(3));
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(state()).toEqual(['ready', true, 'mina']);
});

it('waits for the service when only a cookie is left, and tries again when the learner asks', async () => {
  // Expired a day ago, so the stored pair no longer opens the app, but the cookie is still worth
  // asking about.
  store({ ...pairOf('mina'), session: { id: 's', expiresAt: inDays(-1) } });
  service.instead = () => ({ fault: 'drop' });
  start();
  expect(state()).toEqual(['bootstrapping', false, undefined]);
  await soon(['failed', true, undefined]);

  service.instead = () => ({ body: pairOf('mina') });
  act(() => useAuthStore.getState().requestBootstrapRetry());
  await soon(['ready', true, 'mina']);
});

it('asks nobody when nothing is stored', async () => {
  start();
  expect(state()).toEqual(['ready', true, undefined]);
  // Gives a stray request time to arrive before the list is found empty.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(service.received).toEqual([]);
});

it('does not overrule a learner who signs in meanwhile', async () => {
  store(pairOf('mina'));
  let answered = false;
  // The flag is set when the answer is made, 50 ms before it is delivered; the 100 ms wait below
  // outlasts that. The answer concerns `s-mina` while `s-omid` is held by then, so it is dropped.
  service.instead = () => ({ body: (answered = true) && 'null', delayMs: 50 });
  start();
  await openSession(pairOf('omid'));
  await waitFor(() => expect(answered).toBe(true));
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(state()).toEqual(['ready', true, 'omid']);
});

it('does not bring back a learner who is signing out', async () => {
  store(pairOf('mina'));
  const checked = { body: pairOf('mina'), delayMs: 50 };
  service.instead = ({ path }) => (path.endsWith('/get-session') ? checked : {});
  // The upload takes 150 ms and the check's answer 50 ms, so the answer lands in the middle of the
  // sign-out and must be ignored.
  await registerMountedApp({ flushPendingSync: () => new Promise((resolve) => setTimeout(resolve, 150)) });
  start();
  await logout();
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(state()).toEqual(['ready', true, undefined]);
});

it('takes nobody in whose sign-out was cut short, and does not wait for the service to say so', async () => {
  secrets.set('noka.signOut', 'all');
  // Neither a full stored session nor a cookie alone may let the learner in while the mark of an
  // unfinished sign-out is there.
  for (const session of [pairOf('mina'), null]) {
    useAuthStore.setState(AT_START, true);
    store(session);
    start();
    expect(state()).toEqual(['ready', true, undefined]);
  }
  expect(service.received).toEqual([]);
});

it('asks to sign in again when the stored cookie is one that no request can carry', () => {
  // The JSON escape becomes a real line break once parsed, and a header value cannot contain one.
  secrets.set('vuzozez_cookie', COOKIE.replace('"v"', '"v\\n"'));
  start();
  expect(state()).toEqual(['ready', true, undefined]);
});

// `owner` is whose data is on the device, `stored` whose session is. Data of mina with omid or
// nobody signed in ends the session; data without an owner goes to omid.
it.each([
  { owner: null, stored: 'omid', user: 'omid', isEnded: false },
  { owner: 'omid', stored: 'omid', user: 'omid', isEnded: false },
  { owner: 'mina', stored: 'omid', user: undefined, isEnded: true },
  { owner: 'mina', stored: null, user: undefined, isEnded: true },
  { owner: null, stored: null, user: undefined, isEnded: false },
])('settles at start whose data is here: $owner, signed in $stored', async ({ owner, stored, user, isEnded }) => {
  // The service cannot tell, so the check neither confirms nor ends the stored session, and the
  // outcome comes from settling alone.
  service.instead = () => ({ status: 503 });
  await deps.deleteLearnerData();
  if (owner) await deps.moveIn(owner);
  if (stored) store(pairOf(stored));
  start();
  await settleDataOwner(deps);
  expect(state()).toEqual(['ready', true, user]);
  expect(useAuthStore.getState().isEndUntold).toBe(isEnded);
});

describe('retryAsync', () => {
  const failing = (signal?: AbortSignal, shouldRetry = () => true) => {
    const task = jest.fn(() => Promise.reject(new Error('no')));
    // The task always fails, so the number of calls shows exactly when the helper gives up.
    return { task, result: retryAsync({ task, shouldRetry, delaysMs: [1, 1, 10_000], signal }) };
  };

  it('makes one attempt for each delay and never waits the last', async () => {
    const { task, result } = failing();
    await expect(result).rejects.toThrow('no');
    expect(task).toHaveBeenCalledTimes(3);
  });

  it('stops at a final failure, and does not begin when it is cancelled', async () => {
    // Two more attempts would be left, but the refusal to retry ends it after the first.
    const final = failing(undefined, () => false);
    await expect(final.result).rejects.toThrow('no');
    expect(final.task).toHaveBeenCalledTimes(1);
    // The signal is looked at before the first attempt too, so the task is not called at all.
    const cancelled = failing(AbortSignal.abort());
    await expect(cancelled.result).rejects.toMatchObject({ name: 'AbortError' });
    expect(cancelled.task).not.toHaveBeenCalled();
  });
});
