/*
 * Runs sign-in, sign-out and the clearing at start against an authentication service started for
 * the tests and a fake secure store. Wrapped handles push their names to `steps`, which shows the
 * order of the work, while `isDiskFull`, `secureStoreFailure` and `service.instead` bring about
 * failures. The expectations compare the store, the owner of the data and the stored documents,
 * which have to agree after each change of learner.
 */
import { secrets, secureStoreFailure } from '@/platform/fakes/secureStore';
import { inDays, startAuthService, type AuthService } from '@tests/authService';
import { registerMountedApp } from '@tests/mountedApp';
import { analytics, setAnalyticsClient } from '../analytics/analytics';
import { customInstance } from '../http/customInstance';
import { logger } from '../logger';
import { getAuthSession, getCachedAuthSession, hasStoredSessionCookie } from './authSession';
import { useAuthStore } from './authStore';
import { loadAuthClient } from './loadAuthClient';
import { LOGOUT_LIMITS, isSignOutUnfinished, logout, logoutInProgress } from './logout';
import { setLogoutLocalDeps, type LogoutLocalDeps } from './logoutDeps';
import { openSession, settleDataOwner } from './openSession';

jest.mock('../buildSettings', () => ({}));

const SIGN_OUT = '/api/auth/sign-out';
let service: AuthService;
let deps: LogoutLocalDeps;
let steps: string[] = [];
let isDiskFull: boolean;
/** The latest sign-out, of which the backend hears while everything else goes on. */
let telling: Promise<unknown> | undefined;
const warnings: string[] = [];
const endless = () => new Promise<never>(() => undefined);
const step = (name: string) => async () => void steps.push(name);

beforeAll(async () => {
  service = await startAuthService();
  jest.requireMock('../buildSettings').DIRECT_API_URL = service.url;
  jest.spyOn(logger, 'warn').mockImplementation((_, message) => void warnings.push(message));
  setAnalyticsClient({ ...analytics, register: () => undefined, reset: () => void steps.push('analytics') });
  deps = await registerMountedApp({
    flushPendingSync: step('upload'),
    endSession: (token) => {
      const headers = { Authorization: `Bearer ${token}` };
      // `logout` does not await this call, so its promise is kept for `sessionsEnded` and
      // `beforeEach` to wait on. `told` is pushed after a failure too.
      telling = customInstance({ url: SIGN_OUT, method: 'POST', headers }).finally(() => steps.push('told'));
      return telling;
    },
    closeWordLookups: () => void steps.push('sheets'),
  });
  // The originals are taken out first: the wrappers replace them on the same object and would
  // otherwise call themselves. A full disk is played by answering false with the data untouched.
  const { leaveForReturn, deleteLearnerData } = deps;
  Object.assign(deps, {
    leaveForReturn: async (learner: string | null) => {
      steps.push('left for the return');
      return !isDiskFull && leaveForReturn(learner);
    },
    deleteLearnerData: async () => {
      // Notes who is signed in at the moment of deletion: `wipe for nobody yet` shows that the
      // session was cleared first.
      steps.push(`wipe for ${signedInAs() ?? 'nobody yet'}`);
      return !isDiskFull && deleteLearnerData();
    },
  });
});
afterAll(() => service.stop());

beforeEach(async () => {
  // A sign-out still on its way would push `told` into the next test's steps. The disk flag is
  // lowered before the deletion, which would otherwise do nothing, and `steps` is emptied after
  // it, as the deletion notes itself there.
  await telling?.catch(() => undefined);
  secrets.clear();
  isDiskFull = false;
  await deps.deleteLearnerData();
  steps = [];
  warnings.length = 0;
  service.received = [];
  service.instead = () => undefined;
  useAuthStore.getState().clearSession();
  setLogoutLocalDeps(deps);
});

async function signIn(email: string) {
  await loadAuthClient().signIn.email({ email, password: 'correct horse' });
  // Without `fresh` this could share a request that began before the sign-in.
  const session = await getAuthSession({ fresh: true });
  await openSession(session!);
}
const isStored = () => getCachedAuthSession() !== null || hasStoredSessionCookie();
const ownerOfData = () => deps.ownerOfData();
const signedInAs = () => useAuthStore.getState().user?.id;

const sessionsEnded = async () => {
  await telling?.catch(() => undefined);
  return service.requests('/sign-out').map(({ headers }) => headers.authorization);
};

it('uploads, then clears the phone in order, and does not wait until the backend has heard of it', async () => {
  await signIn('mina');
  expect([signedInAs(), await ownerOfData(), isStored()]).toEqual(['mina', 'mina', true]);
  service.instead = ({ path }) => (path === SIGN_OUT ? { delayMs: 100 } : undefined);
  expect(await logout()).toBe(true);
  expect(steps).toEqual(['upload', 'analytics', 'sheets', 'wipe for nobody yet']);
  expect([signedInAs(), await ownerOfData(), isStored(), isSignOutUnfinished()]).toEqual([
    undefined,
    null,
    false,
    false,
  ]);
  expect(await sessionsEnded()).toEqual(['Bearer token-mina']);
});

it('names who has left as long as something of theirs could not be deleted', async () => {
  await signIn('mina');
  isDiskFull = true;
  await logout();
  // As nothing was deleted, `clearPhone` writes the mark again with the name from `ownerOfData`,
  // for the next start to go by.
  expect([signedInAs(), await ownerOfData(), secrets.get('noka.signOut')]).toEqual([
    undefined,
    'mina',
    'keep unsent,mina',
  ]);
});

it('leaves nothing on the device when the service cannot be reached, nor when an old answer arrives late', async () => {
  await signIn('mina');
  const body = { session: { id: 's', token: 't', expiresAt: inDays(1) }, user: { id: 'mina' } };
  // The request that carries the cookie gets a valid session after 100 ms; others lose their
  // connection. The later wait of 150 ms leaves time for that answer to reach the device, if
  // anything still let it.
  service.instead = ({ path, headers }) =>
    path.endsWith('/get-session') && headers.cookie ? { delayMs: 100, body } : { fault: 'drop' };
  const late = getAuthSession();
  expect(await logout()).toBe(true);
  await late;
  await new Promise((resolve) => setTimeout(resolve, 150));
  expect(isStored()).toBe(false);
  expect(await ownerOfData()).toBeNull();
});

it('does not wait for endless uploads, and says so when the device keeps the session', async () => {
  await signIn('mina');
  LOGOUT_LIMITS.uploadMs = 50;
  setLogoutLocalDeps({ ...deps, flushPendingSync: endless });
  // The emptied documents now stay in memory, so `forgetStoredSession` returns false, and so does
  // `logout`. The data is wiped all the same: that hangs on `hasUnsentData`, not on a finished
  // upload.
  secureStoreFailure.error = new Error('locked');
  expect(await logout()).toBe(false);
  secureStoreFailure.error = null;
  LOGOUT_LIMITS.uploadMs = 60_000;
  expect(warnings).toContain('flushing pending sync before wipe failed');
  expect(steps).toContain('wipe for nobody yet');
  expect(signedInAs()).toBeUndefined();
});

it('keeps what could not be uploaded as the session had ended already, and tries no longer', async () => {
  await signIn('mina');
  service.instead = ({ path }) => (path === '/api/v1/words' ? { status: 401 } : undefined);
  // After the refusal this promise stays open, so the upload cannot end the wait. `endOfSession`
  // does, once the store is signed out, and `clearPhone` then may not delete.
  const flushPendingSync = () => customInstance({ url: '/api/v1/words' }).catch(endless);
  setLogoutLocalDeps({ ...deps, flushPendingSync });
  await logout();
  expect(steps).toContain('left for the return');
  expect([signedInAs(), await ownerOfData()]).toEqual([undefined, null]);
});

it('keeps what could not be uploaded for want of a network', async () => {
  await signIn('mina');
  setLogoutLocalDeps({ ...deps, hasUnsentData: async () => true });
  await logout();
  expect(steps).toContain('left for the return');
});

it.each<[string, keyof LogoutLocalDeps]>([
  ['uploads', 'flushPendingSync'],
  ['tells the backend', 'endSession'],
])('finishes at the next start what was cut short while it %s', async (_, cutShort) => {
  await signIn('mina');
  let device = new Map<string, string>();
  // Copies the secure store at the moment of the cut. `logout` still runs to its end, and the copy
  // is then written back over what it left.
  const closeApp = async () => void (device = new Map(secrets));
  setLogoutLocalDeps({ ...deps, endSession: async () => undefined, [cutShort]: closeApp });
  await logout();
  for (const [key, value] of device) secrets.set(key, value);
  // Cut during uploads, the copy holds the mark `all,mina` from before any clearing, so the data
  // is made mina's again. Cut while telling the backend, the mark is empty already, and what
  // remains is the token to end.
  if (isSignOutUnfinished()) await deps.moveIn('mina');

  await settleDataOwner(deps);
  expect([await ownerOfData(), isStored(), isSignOutUnfinished()]).toEqual([null, false, false]);
  expect(await sessionsEnded()).toEqual(['Bearer token-mina']);
});

it('lets a learner in for this run when the device refuses to keep the session', async () => {
  secureStoreFailure.error = new Error('full');
  secureStoreFailure.onlyWrites = true;
  await signIn('mina');
  // Nothing reached the secure store, yet `isStored` is true, because `credentials` reads its
  // copies in memory first.
  expect([signedInAs(), isStored(), secrets.size]).toEqual(['mina', true, 0]);
  secureStoreFailure.error = null;
  await logout();
  expect(isStored()).toBe(false);
});

it('lets the next learner in at once, and for good, while the backend still hears of the last sign-out', async () => {
  await signIn('mina');
  // The late 401 concerns mina's token and must not end the session omid opens meanwhile.
  service.instead = ({ path }) => (path === SIGN_OUT ? { status: 401, delayMs: 100 } : undefined);
  await logout();
  await signIn('omid');
  expect(await sessionsEnded()).toEqual(['Bearer token-mina']);
  expect([signedInAs(), await ownerOfData(), isStored()]).toEqual(['omid', 'omid', true]);
});

it('asks for the session again when a refusal may only mean a wrong password', async () => {
  await signIn('mina');
  service.instead = ({ path }) => (path.startsWith('/password') ? { status: 401 } : undefined);
  const changePassword = async () => {
    await customInstance({ url: '/password', method: 'POST', data: {}, holdsPassword: true }).catch(() => undefined);
    // Joins a session request still running, then waits for a sign-out that came of it. With none,
    // `logoutInProgress` gives null and the await passes.
    await getAuthSession();
    await logoutInProgress();
  };
  await changePassword();
  expect(signedInAs()).toBe('mina');
  service.endSessions();
  await changePassword();
  expect(signedInAs()).toBeUndefined();
});

describe('whose data is on the device', () => {
  it('gives what was made without an account to the first learner', async () => {
    await signIn('mina');
    expect(steps).toEqual([]);
  });

  it('keeps unsent rows of an ended session for the same learner, and puts them out of sight before another is let in', async () => {
    await signIn('mina');
    service.instead = ({ path }) => (path === '/api/v1/words' ? { status: 401 } : undefined);
    await customInstance({ url: '/api/v1/words' }).catch(() => undefined);
    // Whether this joins a clearing already running or starts its own, nothing is uploaded, as the
    // store is signed out by then.
    await logout();
    expect(steps).not.toContain('upload');
    expect(steps).toContain('left for the return');

    await sessionsEnded();
    steps = [];
    await signIn('mina');
    expect(steps).toEqual([]);

    // Empties the store alone, so the data is still mina's when omid signs in.
    useAuthStore.getState().clearSession();
    await signIn('omid');
    expect(steps[0]).toBe('left for the return');
    expect([signedInAs(), await ownerOfData()]).toEqual(['omid', 'omid']);
  });

  it('lets nobody in to data of another learner that could not be moved', async () => {
    await signIn('mina');
    useAuthStore.getState().clearSession();
    isDiskFull = true;
    // The refusal comes before the store is filled, so a failed move leaves nobody signed in.
    await expect(signIn('omid')).rejects.toThrow('still on this device');
    expect([signedInAs(), await ownerOfData()]).toEqual([undefined, 'mina']);

    isDiskFull = false;
    await signIn('omid');
    expect([signedInAs(), await ownerOfData()]).toEqual(['omid', 'omid']);
  });
});
