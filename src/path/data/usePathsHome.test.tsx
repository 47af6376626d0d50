/*
 * Drives the path's home hooks through a real query client, with only the HTTP call mocked. The
 * first test counts requests when three users of the hook see the app return; the second runs a
 * table of replies and switch states through the mark on the tab. Both rely on the signed-in
 * learner set before each test.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import type { PathsHome } from '@/api/shapes/paths';
import { useAuthStore } from '@/core/session/authStore';
import { setAppState } from '@/platform/fakes/appState';
import { useAppStore } from '@/shell/preferences/appStore';
import { findScenario } from '../model/preview/pathScenarios';
import { useHasPathWork, usePathsHome } from './usePathsHome';

jest.mock('@/core/http/customInstance');
const request: jest.Mock<Promise<unknown>, [{ url: string }]> = jest.requireMock(
  '@/core/http/customInstance',
).customInstance;

/**
 * The client is made outside Wrapper, so renders share one cache while each test gets its own. An
 * infinite gcTime leaves no clean-up timer running.
 */
function hookWrapper() {
  const queryClient = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  return function Wrapper({ children }: { children: ReactNode }) {
    return <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>;
  };
}

beforeEach(() => {
  request.mockReset();
  useAuthStore.getState().setSession({ session: { id: 's', token: 't' }, user: { id: 'mina' } });
});

it('reads the path once when the learner comes back, however many screens show it', async () => {
  request.mockImplementation(() => {
    // The reply carries the number of calls so far, 1 and then 2, which tells which read is shown.
    // The timer keeps a request in flight long enough for the other hooks to join it.
    const reply = new Promise((resolve) => setTimeout(() => resolve({ data: { xpTotal: request.mock.calls.length } })));
    return Object.assign(reply, { cancel: () => undefined });
  });
  const { result } = renderHook(() => [usePathsHome(), usePathsHome(), usePathsHome()], { wrapper: hookWrapper() });
  await waitFor(() => expect(result.current[0]?.data).toMatchObject({ xpTotal: 1 }));
  act(() => setAppState('background'));
  act(() => setAppState('active'));
  await waitFor(() => expect(result.current[2]?.data).toMatchObject({ xpTotal: 2 }));
  // One request on mounting and one on the return: three refetches ask, but with cancelRefetch
  // false the later two join the first.
  expect(request).toHaveBeenCalledTimes(2);
});

// Each row gives its name, the scenario, changes laid over its home, the switch and the expected
// mark. An explicit undefined overrides the scenario's missionDoneToday, and only a strict false
// lets the mark show.
it.each<[string, string, Partial<PathsHome>, boolean | undefined, boolean]>([
  ['a mission to do', 'mid', {}, true, true],
  ['a mission that is done', 'done-today', {}, true, false],
  ['a backend that does not say', 'mid', { missionDoneToday: undefined }, true, false],
  ['all steps done', 'day-finished', {}, true, false],
  ['all missions done', 'complete', {}, true, false],
  ['the mark switched off', 'mid', {}, false, false],
  ['the switch not yet known', 'mid', {}, undefined, false],
])('marks the tab of the path: %s', async (_case, scenario, changes, isSwitchedOn, isMarked) => {
  useAppStore.setState({ remotePathTabEnabled: isSwitchedOn });
  const reply = { data: { ...findScenario(scenario).home.data, ...changes } };
  request.mockImplementation(() => Object.assign(Promise.resolve(reply), { cancel: () => undefined }));
  const { result } = renderHook(useHasPathWork, { wrapper: hookWrapper() });
  // A fixed wait, because false is also the value before any reply: waitFor would pass at once in
  // the unmarked cases.
  await act(() => new Promise((resolve) => setTimeout(resolve, 10)));
  expect(result.current).toBe(isMarked);
  expect(request).toHaveBeenCalledTimes(isSwitchedOn ? 1 : 0);
});
