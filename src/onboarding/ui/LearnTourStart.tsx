/*
 * Chooses what the learn tab shows at the start of the tour: nothing while out of focus, the
 * ending when there are no cards, and otherwise a mark and a skip link. The effect hands the
 * target to the coach store.
 */
import { useIsFocused, useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from 'react-i18next';
import { CoachMark } from '@/shell/coach/CoachMark';
import { useIsStartDueReviewCoached, useOnboardingCoachStore } from '@/shell/coach/coachStore';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { useIsDark } from '@/shell/theme/useIsDark';
import { leaveForSignUp, putOffSignUp, skipOnboarding } from '../data/tourExits';
import { OnboardingSkipLink } from './OnboardingCorners';
import { TourEnding } from './TourEnding';

/** The first step of the learn tour, on the learn tab: it points at the button that starts the review. */
export function LearnTourStart({ hasCards }: { hasCards: boolean }) {
  const { t } = useTranslation();
  const router = useRouter();
  const isFocused = useIsFocused();
  const isPointing = useIsStartDueReviewCoached();
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  const skip = () => router.replace(skipOnboarding());
  // An effect event sees the latest translation and skip handler without making them dependencies,
  // so only a change of focus or cards points again.
  const point = useEffectEvent(() => {
    const caption = t('onboarding.leitner.startReview');
    useOnboardingCoachStore.getState().setTarget('startDueReview', { caption, onSkip: skip });
  });
  useEffect(() => {
    if (isFocused && hasCards) point();
  }, [isFocused, hasCards]);

  // These returns stand after all the hooks, whose order must not change between renders.
  if (!isFocused) return null;
  // Signing up replaces the route, while putting it off only updates the stores and stays here.
  if (!hasCards) return <TourEnding onSignUp={() => router.replace(leaveForSignUp())} onLater={putOffSignUp} />;
  return (
    <>
      <CoachMark
        visible={isPointing}
        label={t('onboarding.leitner.startReview')}
        placement="center"
        themeColors={themeColors}
      />
      <OnboardingSkipLink onSkip={skip} themeColors={themeColors} />
    </>
  );
}
