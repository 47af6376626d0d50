import { useEffect, useState } from 'react';
import { useAuthStore } from '@/core/session/authStore';
import { useAppStore } from '../preferences/appStore';
import { useOnboardingStore, shouldEnterOnboarding } from './onboardingStore';

/** Without an answer by then, the app opens as for everybody else. */
const PATIENCE_MS = 3_000;

/** For a new user until it is known whether the first run comes: the tabs must not flash up before it. */
export function useAwaitsFirstRun(): boolean {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const status = useOnboardingStore((state) => state.status);
  const isSwitchedOff = useAppStore((state) => state.remoteOnboardingEnabled === false);
  const [isOverdue, setIsOverdue] = useState(false);
  const awaits = !isOverdue && !isSwitchedOff && shouldEnterOnboarding({ status, isAuthenticated });
  useEffect(() => {
    if (!awaits) return undefined;
    const timer = setTimeout(() => setIsOverdue(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [awaits]);
  return awaits;
}
