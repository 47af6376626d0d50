// First: it replaces modules that the router would load for real.
import { renderRouter } from 'expo-router/testing-library';
import { act } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { Text } from 'react-native';
import { useAuthStore } from '@/core/session/authStore';
import { useOnboardingCoachStore } from '../coach/coachStore';
import { useAppStore } from '../preferences/appStore';
import { OnboardingGate } from './OnboardingGate';
import { useOnboardingStore } from './onboardingStore';

const Page = () => <Text>a screen</Text>;
/**
 * The async timer call also lets promises run between timers, so redirects and the renders they
 * cause are done before a path is read.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(50));

async function openApp(initialUrl = '/') {
  // The gate stands beside the `Stack`, not in a screen, so it stays mounted whichever route is
  // shown.
  const Root = () => (
    <>
      <OnboardingGate />
      <Stack />
    </>
  );
  const routes = { _layout: Root, index: Page, onboarding: Page, 'word/[word]': Page };
  const app = renderRouter(routes, { initialUrl });
  await settle();
  return app;
}

const configurationArrives = async (isOnboardingEnabled: boolean) => {
  act(() => useAppStore.getState().setRemoteOnboardingEnabled(isOnboardingEnabled));
  await settle();
};

// The stores outlive a single test, so each starts from the same state: signed out, session check
// done, no tour, first run not begun, configuration not yet known. From here, switching the flag
// on is enough to send the user away.
beforeEach(() => {
  useOnboardingStore.getState().reset();
  useOnboardingCoachStore.getState().endLearnTour();
  useAuthStore.getState().clearSession();
  useAuthStore.getState().setHasBootstrapped(true);
  useAppStore.getState().setRemoteOnboardingEnabled(undefined);
});

it('sends a new user to the first run once the configuration has switched it on, and from then on again', async () => {
  const app = await openApp();
  expect(app.getPathname()).toBe('/');
  await configurationArrives(true);
  expect(app.getPathname()).toBe('/onboarding');
  expect(router.canGoBack()).toBe(false);

  // Begun is not finished: going to '/' still leads back to the first run. Only after `skip` does
  // the same move hold.
  act(() => useOnboardingStore.getState().begin(1));
  act(() => router.replace('/'));
  await settle();
  expect(app.getPathname()).toBe('/onboarding');

  act(() => useOnboardingStore.getState().skip());
  act(() => router.replace('/'));
  await settle();
  expect(app.getPathname()).toBe('/');
});

it('sends nobody who has been signed in, also where it is switched on only after their sign-in', async () => {
  const app = await openApp();
  act(() => useAuthStore.getState().setSession({ session: { id: 's' }, user: { id: 'u' } }));
  await configurationArrives(true);
  // Now nobody is signed in and the flag is on, just as for a new user. The path must still stay
  // '/', because the earlier session counts.
  act(() => useAuthStore.getState().clearSession());
  await settle();
  expect(app.getPathname()).toBe('/');
});

it('takes away the screens that lie on top of the first one', async () => {
  const app = await openApp();
  act(() => router.push('/word/cake'));
  act(() => router.push('/word/spoon'));
  await settle();
  await configurationArrives(true);
  expect(app.getPathname()).toBe('/onboarding');
  // The path alone would not show whether the two word screens still lie in the stack; having
  // nothing to dismiss does.
  expect(router.canDismiss()).toBe(false);
});

it('acts at once when everything is known before the screens are there', async () => {
  // Set before the first render, so no later store change can prompt the gate; it must act on what
  // it finds, even with a deep link.
  useAppStore.getState().setRemoteOnboardingEnabled(true);
  const app = await openApp('/word/cake');
  expect(app.getPathname()).toBe('/onboarding');
});

// Each row has one reason to stay put. Apart from the first, the flag arrives as true, so only the
// prepared state can hold the redirect back.
it.each([
  ['the configuration switches it off', () => undefined, false],
  [
    'somebody is signed in',
    () => useAuthStore.getState().setSession({ session: { id: 's' }, user: { id: 'u' } }),
    true,
  ],
  ['the learn tour runs', () => useOnboardingCoachStore.getState().setLearnTourActive(true), true],
  ['the first run is over', () => useOnboardingStore.getState().complete(), true],
  ['the session check is under way', () => useAuthStore.getState().setHasBootstrapped(false), true],
])('leaves the user alone when %s', async (_, prepare, isOnboardingEnabled) => {
  prepare();
  const app = await openApp();
  await configurationArrives(isOnboardingEnabled);
  expect(app.getPathname()).toBe('/');
});
