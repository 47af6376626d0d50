import { useGetApiV1PathsHome } from '@/api/paths';
import { useAuthStore } from '@/core/authStore';
import { useAppStore } from '@/shell/preferences/appStore';

const FRESH_MS = 60_000;

/** Whether today's path mission still waits. The remote switch hides only the dot, not the tab. */
export function usePathTabDot(): boolean {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const isSwitchedOn = useAppStore((state) => state.remotePathTabEnabled === true);
  const { data } = useGetApiV1PathsHome({ query: { enabled: isAuthenticated && isSwitchedOn, staleTime: FRESH_MS } });
  return isSwitchedOn && data?.data?.missionDoneToday === false;
}
