import { useEffect } from 'react';
import { useGetApiV1PathsHome } from '@/api/paths';
import { onAppStateChange } from '@/platform/appState';
import { useAppStore } from '@/shell/preferences/appStore';
import { isPathFinished } from '../model/finished';
import { homeWithSteps } from '../model/waitingSteps';
import { useReadsPath } from './pathFixtures';
import { useWaitingSteps } from './waitingSteps';

const FRESH_MS = 30_000;

/** The learner's day on the path. It is read again whenever the app comes to the foreground. */
export function usePathsHome({ enabled = true } = {}) {
  const isOn = useReadsPath() && enabled;
  const { steps, today } = useWaitingSteps();
  const home = useGetApiV1PathsHome({
    query: { enabled: isOn, staleTime: FRESH_MS, select: ({ data }) => homeWithSteps(data, steps, today) },
  });
  const { refetch } = home;
  useEffect(
    // All who show it call for it at once: one request serves them.
    () =>
      isOn ? onAppStateChange((state) => state === 'active' && void refetch({ cancelRefetch: false })) : undefined,
    [isOn, refetch],
  );
  return home;
}

/** Whether work waits on the path today, for the mark on its tab. The remote switch hides only the mark, not the tab. */
export function useHasPathWork(): boolean {
  const isSwitchedOn = useAppStore((state) => state.remotePathTabEnabled === true);
  const { data: home } = usePathsHome({ enabled: isSwitchedOn });
  return isSwitchedOn && home?.missionDoneToday === false && !isPathFinished(home);
}
