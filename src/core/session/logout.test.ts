import { secrets, secureStoreFailure } from '@/platform/fakes/secureStore';
import { inDays, startAuthService, type AuthService } from '@tests/authService';
import { registerMountedApp } from '@tests/mountedApp';
import { analytics, setAnalyticsClient } from '../analytics/analytics';
import { customInstance } from '../http/customInstance';
import { logger } from '../logger';
import { AUTH_LIMITS } from './authFetch';
import { getAuthSession, getCachedAuthSession, hasStoredSessionCookie } from './authSession';
import { useAuthStore } from './authStore';
import { loadAuthClient } from './loadAuthClient';
import { LOGOUT_LIMITS, finishSignOut, isSignOutUnfinished, logout, logoutInProgress } from './logout';
import { setLogoutLocalDeps, type LogoutLocalDeps } from './logoutDeps';
import { openSession } from './openSession';

jest.mock('../buildSettings', () => ({}));

let service: AuthService;
let deps: LogoutLocalDeps;
let steps: string[] = [];
let isDiskFull: boolean;
const warnings: string[] = [];
const step = (name: string) => async () => void steps.push(name);

beforeAll(async () => {
  service = await startAuthService();
  jest.requireMock('../buildSettings').DIRECT_API_URL = service.url;
  jest.spyOn(logger, 'warn').mockImplementation((_, message) => void warnings.push(message));
  setAnalyticsClient({ ...analytics, register: () => undefined, reset: () => void steps.push('analytics') });
  deps = await registerMountedApp({
    awaitLeitnerSyncIdle: step('flashcards idle'),
    awaitSmartGrammarSyncIdle: step('grammar idle'),
    flushPendingSync: step('upload'),
    removePushRegistration: (token) => {
      const headers = { Authorization: `Bearer ${token}` };
      return customInstance({ url: '/api/v1/me/fcm-token', method: 'DELETE', headers });
    },
    closeWordLookups: () => void steps.push('sheets'),
  });
  const { leaveForReturn, deleteLearnerData } = deps;
  Object.assign(deps, {
    leaveForReturn: async (learner: string | null) => {
      steps.push('left for the return');
      return !isDiskFull && leaveForReturn(learner);
    },
    deleteLearnerData: async () => {
      steps.push(`wipe for ${signedInAs() ?? 'nobody yet'}`);
      return !isDiskFull && deleteLearnerData();
    },
  });
});
afterAll(() => service.stop());

beforeEach(async () => {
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
  const session = await getAuthSession({ fresh: true });
  await openSession(session!);
}
const isStored = () => getCachedAuthSession() !== null || hasStoredSessionCookie();
const ownerOfData = () => deps.ownerOfData();
const signedInAs = () => useAuthStore.getState().user?.id;

it('uploads, ends the session and wipes, in order', async () => {
  await signIn('mina');
  expect([signedInAs(), await ownerOfData(), isStored()]).toEqual(['mina', 'mina', true]);
  isDiskFull = true;

  expect(await logout()).toBe(true);
  expect(steps).toEqual(['flashcards idle', 'grammar idle', 'upload', 'analytics', 'sheets', 'wipe for nobody yet']);
  expect([signedInAs(), isStored()]).toEqual([undefined, false]);
  // What could not be deleted is still hers.
  expect(await ownerOfData()).toBe('mina');

  const paths = service.received.map(({ path }) => path);
  const removal = paths.indexOf('/api/v1/me/fcm-token');
  expect(service.received[removal]!.headers.authorization).toBe('Bearer token-mina');
  expect(paths.indexOf('/api/auth/sign-out')).toBeGreaterThan(removal);
});

it('leaves nothing on the device when the service cannot be reached, nor when an old answer arrives late', async () => {
  await signIn('mina');
  const body = { session: { id: 's', token: 't', expiresAt: inDays(1) }, user: { id: 'mina' } };
  service.instead = ({ path, headers }) =>
    path.endsWith('/get-session') && headers.cookie ? { delayMs: 100, body } : { fault: 'drop' };
  const late = getAuthSession();
  expect(await logout()).toBe(true);
  await late;
  await new Promise((resolve) => setTimeout(resolve, 150));
  expect(isStored()).toBe(false);
  expect(await ownerOfData()).toBeNull();
});

it.each(['awaitLeitnerSyncIdle', 'flushPendingSync'])(
  'does not wait for an endless %s, and says so when the device keeps the session',
  async (upload) => {
    await signIn('mina');
    LOGOUT_LIMITS.uploadMs = 50;
    setLogoutLocalDeps({ ...deps, [upload]: () => new Promise(() => undefined) });
    secureStoreFailure.error = new Error('locked');
    expect(await logout()).toBe(false);
    secureStoreFailure.error = null;
    expect(warnings).toContain('flushing pending sync before wipe failed');
    expect(steps).toContain('wipe for nobody yet');
    expect(signedInAs()).toBeUndefined();
  },
);

it('keeps what could not be uploaded, because the session had ended already', async () => {
  await signIn('mina');
  service.instead = ({ path }) => (path === '/api/v1/words' ? { status: 401 } : undefined);
  const flushPendingSync = () => customInstance({ url: '/api/v1/words' }).catch(() => undefined);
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

it('finishes at the next start what the end of the app has cut short', async () => {
  await signIn('mina');
  let device = new Map<string, string>();
  const closeApp = async () => void (device = new Map(secrets));
  setLogoutLocalDeps({ ...deps, flushPendingSync: closeApp });
  await logout();
  expect(isSignOutUnfinished()).toBe(false);

  for (const [key, value] of device) secrets.set(key, value);
  await deps.moveIn('mina');
  service.received = [];
  steps = [];
  expect([isSignOutUnfinished(), isStored()]).toEqual([true, true]);
  await finishSignOut(deps);
  expect(steps).toEqual(['wipe for nobody yet', 'analytics']);
  expect(await ownerOfData()).toBeNull();
  await logoutInProgress();
  const [removal] = service.received.filter(({ method }) => method === 'DELETE');
  expect(removal?.headers.authorization).toBe('Bearer token-mina');
  expect(service.requests('/sign-out')[0]?.headers.cookie).toContain('token-mina');
  expect([isSignOutUnfinished(), isStored()]).toEqual([false, false]);
});

it('lets a learner in for this run when the device refuses to keep the session', async () => {
  secureStoreFailure.error = new Error('full');
  secureStoreFailure.onlyWrites = true;
  await signIn('mina');
  expect([signedInAs(), isStored(), secrets.size]).toEqual(['mina', true, 0]);
  secureStoreFailure.error = null;
  await logout();
  expect(isStored()).toBe(false);
});

it('spares a learner who signs in while the last one is still leaving', async () => {
  await signIn('mina');
  AUTH_LIMITS.requestMs = 200;
  service.instead = ({ path }) => (path.endsWith('/sign-out') ? { fault: 'hang' } : undefined);
  const leaving = logout();
  while (service.requests('/sign-out').length === 0) await new Promise((resolve) => setTimeout(resolve, 5));
  const arriving = signIn('omid').then(() => steps.push('omid is in'));
  await Promise.all([leaving, arriving]);
  expect(steps.at(-1)).toBe('omid is in');
  expect([signedInAs(), await ownerOfData(), isStored()]).toEqual(['omid', 'omid', true]);
});

it('asks for the session again when a refusal may only mean a wrong password', async () => {
  await signIn('mina');
  service.instead = ({ path }) => (path.startsWith('/password') ? { status: 401 } : undefined);
  const changePassword = async () => {
    await customInstance({ url: '/password', method: 'POST', data: {}, holdsPassword: true }).catch(() => undefined);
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
    await logout();
    expect(steps).not.toContain('upload');
    expect(steps).toContain('left for the return');

    steps = [];
    await signIn('mina');
    expect(steps).toEqual([]);

    useAuthStore.getState().clearSession();
    await signIn('omid');
    expect(steps[0]).toBe('left for the return');
    expect([signedInAs(), await ownerOfData()]).toEqual(['omid', 'omid']);
  });

  it('lets nobody in to data of another learner that could not be moved', async () => {
    await signIn('mina');
    useAuthStore.getState().clearSession();
    isDiskFull = true;
    await expect(signIn('omid')).rejects.toThrow('still on this device');
    expect([signedInAs(), await ownerOfData()]).toEqual([undefined, 'mina']);

    isDiskFull = false;
    await signIn('omid');
    expect([signedInAs(), await ownerOfData()]).toEqual(['omid', 'omid']);
  });
});
