import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { useAuthStore } from '@/core/session/authStore';
import { setAppState } from '@/platform/fakes/appState';
import { usePathsHome } from './usePathsHome';

jest.mock('@/core/http/customInstance');
const request: jest.Mock<Promise<unknown>, [{ url: string }]> = jest.requireMock(
  '@/core/http/customInstance',
).customInstance;

it('reads the path once when the learner comes back, however many screens show it', async () => {
  useAuthStore.getState().setSession({ session: { id: 's', token: 't' }, user: { id: 'mina' } });
  request.mockImplementation(() => {
    const reply = new Promise((resolve) => setTimeout(() => resolve({ data: { xpTotal: request.mock.calls.length } })));
    return Object.assign(reply, { cancel: () => undefined });
  });
  const queryClient = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
  );
  const { result } = renderHook(() => [usePathsHome(), usePathsHome(), usePathsHome()], { wrapper });
  await waitFor(() => expect(result.current[0]?.data).toMatchObject({ xpTotal: 1 }));
  act(() => setAppState('background'));
  act(() => setAppState('active'));
  await waitFor(() => expect(result.current[2]?.data).toMatchObject({ xpTotal: 2 }));
  expect(request).toHaveBeenCalledTimes(2);
});
