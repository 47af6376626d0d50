/*
 * Runs the waiting hook under fake timers, starting from a signed-out user with no progress. One
 * test lets the patience run out; the others change a single store and expect the wait to end
 * without any time passing.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useAuthStore } from '@/core/session/authStore';
import { useAppStore } from '../preferences/appStore';
import { useOnboardingStore } from './onboardingStore';
import { useAwaitsFirstRun } from './useAwaitsFirstRun';

beforeEach(() => {
  jest.useFakeTimers();
  useAuthStore.setState({ isAuthenticated: false });
  // Unset means that no answer has come yet; `false` would end the wait before it began.
  useAppStore.setState({ remoteOnboardingEnabled: undefined });
  useOnboardingStore.getState().reset();
});
afterEach(() => void jest.useRealTimers());

const awaits = () => renderHook(useAwaitsFirstRun).result;

it('keeps the tabs from a new user, but not for long', () => {
  const result = awaits();
  act(() => jest.advanceTimersByTime(2900));
  expect(result.current).toBe(true);
  // 2900 + 100 reaches exactly the 3000 ms of the hook's timer.
  act(() => jest.advanceTimersByTime(100));
  expect(result.current).toBe(false);
});

it.each([
  ['the first run is switched off', () => useAppStore.setState({ remoteOnboardingEnabled: false })],
  ['the user leaves it', () => useOnboardingStore.getState().skip()],
  ['the user is signed in', () => useAuthStore.setState({ isAuthenticated: true })],
])('lets go at once when %s', (_when, happen) => {
  const result = awaits();
  expect(result.current).toBe(true);
  act(happen);
  expect(result.current).toBe(false);
});
