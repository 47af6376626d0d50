/*
 * Shows two steps in a row, an overlay about what else there is and then the offer of an account,
 * with a local flag as the only state. The flag is never set back, so a new run needs a new mount.
 */
import { useState } from 'react';
import { onboardingAnalytics } from '@/core/analytics/onboardingAnalytics';
import { ONBOARDING_STEP } from '@/core/analytics/onboardingStep';
import { OnboardingExploreOverlay } from '@/shell/coach/OnboardingExploreOverlay';
import { useOnboardingStore } from '@/shell/onboarding/onboardingStore';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { useIsDark } from '@/shell/theme/useIsDark';
import { OnboardingSoftWall } from './OnboardingSoftWall';

interface TourEndingProps {
  onSignUp: () => void;
  onLater: () => void;
}

/** After the first review: that there is more, then the offer of an account. The host takes it away. */
export function TourEnding({ onSignUp, onLater }: TourEndingProps) {
  const [isWallShown, setIsWallShown] = useState(false);
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  // Records the step and reports the event in the handler, not during render, so a repeated render
  // does not count the offer again.
  const showWall = () => {
    useOnboardingStore.getState().reachStep(ONBOARDING_STEP.signupShown);
    onboardingAnalytics.signupShown();
    setIsWallShown(true);
  };
  // The phone's back button counts as choosing later.
  return isWallShown ? (
    <OnboardingSoftWall
      themeColors={themeColors}
      onSignUp={onSignUp}
      onSignIn={onSignUp}
      onLater={onLater}
      onBack={onLater}
    />
  ) : (
    <OnboardingExploreOverlay themeColors={themeColors} onContinue={showWall} />
  );
}
