/*
 * Checks the session store through its own state: which pairs `setSession` takes, and what a
 * bootstrap retry resets. Both tests share one store, so each begins by setting the pair it needs.
 */
import { useAuthStore } from './authStore';

const store = useAuthStore.getState;
const pair = { session: { id: 's1', token: 't1' }, user: { id: 'u1', name: 'Sara' } };

it('holds a session with both ids, and clears itself for any other', () => {
  store().setSession(pair);
  expect(store()).toMatchObject({ ...pair, accessToken: 't1', isAuthenticated: true });
  store().setSession({ ...pair, user: { id: '' } });
  expect(store()).toMatchObject({ session: null, user: null, accessToken: null, isAuthenticated: false });
});

it('goes back to the start on a retry, and keeps the held session', () => {
  store().setSession(pair);
  store().failBootstrap(new Error('No connection'));
  expect(store()).toMatchObject({ bootstrapStatus: 'failed', bootstrapError: 'No connection', hasBootstrapped: true });
  // The counter is compared with its value just before, as nothing sets it back between tests.
  const { retryBootstrapNonce } = store();
  store().requestBootstrapRetry();
  expect(store()).toMatchObject({
    bootstrapStatus: 'idle',
    bootstrapError: null,
    hasBootstrapped: false,
    retryBootstrapNonce: retryBootstrapNonce + 1,
    isAuthenticated: true,
  });
});
