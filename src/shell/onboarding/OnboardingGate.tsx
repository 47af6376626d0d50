/*
 * Renders nothing and steers navigation from the session, the stored progress, the remote switch,
 * the route and the tour. These become two booleans, and one effect for each either opens the
 * first run or marks it completed.
 */
import { useRouter, useSegments } from 'expo-router';
import { useEffect } from 'react';
import { useAuthStore } from '@/core/session/authStore';
import { useIsLearnTourActive } from '../coach/coachStore';
import { useAppStore } from '../preferences/appStore';
import { useOnboardingStore, shouldEnterOnboarding } from './onboardingStore';

/** Sends a signed-out user who has not finished the first run to it, wherever they are. A sign-in ends it. */
export function OnboardingGate() {
  const router = useRouter();
  const [screen] = useSegments();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const hasBootstrapped = useAuthStore((state) => state.hasBootstrapped);
  const status = useOnboardingStore((state) => state.status);
  const hasHydrated = useOnboardingStore((state) => state.hasHydrated);
  const isSwitchedOn = useAppStore((state) => state.remoteOnboardingEnabled);
  const isLearnTourActive = useIsLearnTourActive();

  // An unset remote switch counts as no, so nobody is sent before both stores and the
  // configuration have answered.
  const isSent =
    hasHydrated &&
    hasBootstrapped &&
    isSwitchedOn === true &&
    screen !== 'onboarding' &&
    !isLearnTourActive &&
    shouldEnterOnboarding({ status, isAuthenticated });

  // Asking as if signed out leaves only the status to decide; once `complete()` has run, this
  // turns false.
  const isOver = hasHydrated && isAuthenticated && shouldEnterOnboarding({ status, isAuthenticated: false });
  useEffect(() => {
    if (isOver) useOnboardingStore.getState().complete();
  }, [isOver]);

  useEffect(() => {
    if (!isSent) return;
    // `replace` swaps only the top screen, so those stacked below it go first.
    if (router.canDismiss()) router.dismissAll();
    router.replace('/onboarding');
  }, [isSent, screen, router]);

  return null;
}
