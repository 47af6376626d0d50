/*
 * Lays the hints of the tour over the card and moves the tour on from the steps that need no
 * answer. The current step comes from useReviewTour and decides which hint, arrow or continue bar
 * is visible. The meaning step ends by itself or by a press; both lead to the scene if there is
 * one, otherwise to the grades.
 */
import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { OnboardingContinueBar } from '@/onboarding/ui/OnboardingContinueBar';
import { OnboardingSkipLink } from '@/onboarding/ui/OnboardingCorners';
import { CoachMark } from '@/shell/coach/CoachMark';
import { OnboardingCoachArrow } from '@/shell/coach/OnboardingCoachArrow';
import { boxNone } from '@/shell/kit/boxNone';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { useIsDark } from '@/shell/theme/useIsDark';
import type { ReviewTour } from './useReviewTour';

const MEANING_MS = 2_500;

interface ReviewTourCoachProps {
  tour: ReviewTour;
  /** The card has one that can be played now. */
  hasScene: boolean;
}

/** What the tour says and points at, over the card. */
export function ReviewTourCoach({ tour, hasScene }: ReviewTourCoachProps) {
  const { step, caption, goTo, skip } = tour;
  const { bottom } = useSafeAreaInsets();
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  const leaveMeaning = () => goTo(hasScene ? 'reviewScene' : 'reviewGrade');
  // Lets the timer use the hasScene of the latest render. As an ordinary dependency, a scene that
  // becomes playable would start the wait again.
  const leaveMeaningLater = useEffectEvent(leaveMeaning);
  const isMeaning = step === 'reviewMeaning';
  // Pressing continue first changes the step, and the cleanup then clears the timer, so the tour
  // cannot be moved on a second time.
  useEffect(() => {
    if (!isMeaning) return undefined;
    const timer = setTimeout(() => leaveMeaningLater(), MEANING_MS);
    return () => clearTimeout(timer);
  }, [isMeaning]);

  if (!step) return null;
  const isScene = step === 'reviewScene';
  // Box-none leaves the card underneath touchable. The arrow keeps at least 180 from the bottom:
  // an inset of 0 gives 180, one of 34 gives 194.
  return (
    <View className="absolute inset-0 z-40" style={boxNone}>
      <CoachMark
        visible
        label={caption ?? ''}
        placement={step === 'reviewGrade' ? 'center' : 'bottom'}
        themeColors={themeColors}
      />
      <OnboardingCoachArrow
        visible={step === 'reviewReveal'}
        style={{ left: '50%', marginLeft: -28, bottom: Math.max(bottom + 160, 180) }}
      />
      {isMeaning && <OnboardingContinueBar onContinue={leaveMeaning} themeColors={themeColors} />}
      {isScene && <OnboardingContinueBar onContinue={() => goTo('reviewGrade')} themeColors={themeColors} />}
      <OnboardingSkipLink onSkip={skip} themeColors={themeColors} />
    </View>
  );
}
