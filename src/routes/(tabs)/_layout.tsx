/*
 * Shows a spinner while the first run is awaited, and the tabs otherwise.
 */
import { useEffect } from 'react';
import { useHasPathWork } from '@/path/data/usePathsHome';
import { useAwaitsFirstRun } from '@/shell/onboarding/useAwaitsFirstRun';
import { MainTabsLayout } from '@/shell/tabs/MainTabsLayout';
import { StartSpinner } from '@/start/StartSpinner';

export default function TabsRoute() {
  const awaitsFirstRun = useAwaitsFirstRun();
  useEffect(() => {
    // Fetches the onboarding module ahead of its use; a failed import is swallowed, so it leaves
    // no unhandled rejection.
    if (awaitsFirstRun) import('@/onboarding/ui/OnboardingScreen').catch(() => undefined);
  }, [awaitsFirstRun]);
  const hasPathWork = useHasPathWork();
  return awaitsFirstRun ? <StartSpinner /> : <MainTabsLayout hasPathWork={hasPathWork} />;
}
