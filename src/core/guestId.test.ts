// Covers how the installation's identity is made, stored and shared. The identity and its running
// load are kept in module variables, so the registry is reset and each test loads the module anew,
// together with the fakes from the same registry; otherwise a test would change a store that the
// module does not use.
beforeEach(() => jest.resetModules());

/** The app's start: nothing is left in memory, only what `secrets` holds. */
const start = () => ({
  ...jest.requireActual<typeof import('./guestId')>('./guestId'),
  ...jest.requireActual<typeof import('@/platform/fakes/secureStore')>('@/platform/fakes/secureStore'),
  ...jest.requireActual<typeof import('@/platform/fakes/uuid')>('@/platform/fakes/uuid'),
});

it('makes one identity on the first run, whoever asks, and keeps it', async () => {
  const { ensureGuestId, getCachedGuestId, secrets } = start();
  const asked = [ensureGuestId(), ensureGuestId()];
  // The load still waits for the store here, and the getter does not wait with it.
  expect(getCachedGuestId()).toBeNull();
  const [first, second] = await Promise.all(asked);
  expect(second).toBe(first);
  expect(getCachedGuestId()).toBe(first);
  expect(secrets.get('vuzozez_guest_id')).toBe(first);
});

it('takes the stored identity', async () => {
  const { ensureGuestId, secrets } = start();
  secrets.set('vuzozez_guest_id', 'stored');
  expect(await ensureGuestId()).toBe('stored');
});

it('never replaces an identity that it could not read', async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  const { ensureGuestId, secrets, secureStoreFailure } = start();
  secrets.set('vuzozez_guest_id', 'stored');
  secureStoreFailure.error = new Error('The key store is locked');
  const asked = ensureGuestId();
  await Promise.resolve();
  // The read has failed by now and a write would succeed again, so the unchanged stored value
  // shows that none was tried.
  secureStoreFailure.error = null;
  expect(await asked).toMatch(/^[0-9a-f-]{36}$/);
  expect(secrets.get('vuzozez_guest_id')).toBe('stored');
});

it('builds an identity of its own where the platform has no source for one', async () => {
  const { ensureGuestId, uuidSource } = start();
  uuidSource.missing = true;
  // The fallback joins the time in milliseconds and two random hexadecimal parts.
  expect(await ensureGuestId()).toMatch(/^\d+-[0-9a-f]+-[0-9a-f]+$/);
});
