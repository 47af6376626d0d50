/*
 * Checks that the progress store picks up a stored record, writes back its lasting fields and
 * survives a record that cannot be parsed. Each test starts the store afresh through `start`, then
 * compares its state or the stored JSON.
 */
import { ONBOARDING_STEP } from '@/core/analytics/onboardingStep';

const KEY = 'onboarding-state';
const settle = () => new Promise(setImmediate);

/** The app's start with this record on the device. */
async function start(record?: string) {
  // The store reads its record while its module loads, so it must load anew, after the record is
  // in place and with the same fake storage.
  jest.resetModules();
  const device = jest.requireActual<typeof import('@/platform/fakes/keyValueStore')>('@/platform/fakes/keyValueStore');
  if (record !== undefined) device.storedItems.set(KEY, record);
  const { useOnboardingStore } = jest.requireActual<typeof import('./onboardingStore')>('./onboardingStore');
  await settle();
  return { store: useOnboardingStore, device };
}

it('goes on where the first run was left, and keeps what is reached', async () => {
  const { store, device } = await start('{"status":"in_progress","stepIndex":2,"clipVersion":3}');
  expect(store.getState()).toMatchObject({ hasHydrated: true, status: 'in_progress', stepIndex: 2, savedCardId: null });

  const { reachStep, markAwaitingSignup, begin } = store.getState();
  reachStep(ONBOARDING_STEP.clipFinished);
  // This step is not beyond `clipFinished`, so the stored index stays there.
  reachStep(ONBOARDING_STEP.cardSaved);
  markAwaitingSignup();
  await settle();
  const stored = device.storedItems.get(KEY);
  // `awaitingSignup` is missing here because only the keys of `AT_START` are stored.
  expect(JSON.parse(stored ?? '')).toEqual({
    status: 'in_progress',
    stepIndex: ONBOARDING_STEP.clipFinished,
    savedCardId: null,
    clipVersion: 3,
    hasSeenSwipeHint: false,
  });

  begin(4);
  expect(store.getState()).toMatchObject({ stepIndex: ONBOARDING_STEP.started, clipVersion: 4 });
});

it('does not hold the app back when the record is broken', async () => {
  const { store } = await start('{');
  expect(store.getState()).toMatchObject({ hasHydrated: true, status: 'not_started' });
});
