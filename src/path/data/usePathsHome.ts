import { useEffect } from 'react';
import { useGetApiV1PathsHome } from '@/api/paths';
import { useAuthStore } from '@/core/authStore';
import { onAppStateChange } from '@/platform/appState';

const FRESH_MS = 30_000;

/** The learner's day on the path. It is read again whenever the app comes to the foreground. */
export function usePathsHome({ enabled = true } = {}) {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const isOn = isAuthenticated && enabled;
  const home = useGetApiV1PathsHome({ query: { enabled: isOn, staleTime: FRESH_MS, select: ({ data }) => data } });
  const { refetch } = home;
  useEffect(
    () => (isOn ? onAppStateChange((state) => state === 'active' && void refetch()) : undefined),
    [isOn, refetch],
  );
  return home;
}
