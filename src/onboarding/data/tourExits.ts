import { onboardingAnalytics } from '@/core/analytics/onboardingAnalytics';
import { useOnboardingCoachStore } from '@/shell/coach/coachStore';
import { useOnboardingStore } from '@/shell/onboarding/onboardingStore';

// The ways out of the first run, and of the first review that may follow it. Each tells which screen comes next.

const endTour = () => useOnboardingCoachStore.getState().endLearnTour();

export function skipOnboarding(): '/(tabs)' {
  const { stepIndex, skip } = useOnboardingStore.getState();
  onboardingAnalytics.skipped({ stepIndex });
  endTour();
  skip();
  return '/(tabs)';
}

export function leaveForSignUp(): '/auth' {
  const { complete, markAwaitingSignup } = useOnboardingStore.getState();
  endTour();
  complete();
  markAwaitingSignup();
  return '/auth';
}

export function putOffSignUp(): void {
  endTour();
  useOnboardingStore.getState().complete();
}
