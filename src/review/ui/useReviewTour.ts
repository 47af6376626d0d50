/*
 * Ties a learner's first review to the shared coach store: the current step is read from the
 * store's target, and goTo writes the next target with its caption and skip action. An effect sets
 * the first step once there is a card. From then on the caller moves the steps and calls end,
 * after which signUp or later leaves the review.
 */
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { leaveForSignUp, putOffSignUp, skipOnboarding } from '@/onboarding/data/tourExits';
import { useIsLearnTourActive, useOnboardingCoachStore, type OnboardingCoachTarget } from '@/shell/coach/coachStore';
import { useReviewExits } from './useReviewExits';

/** The steps of a new learner's first review, in order, with what is said in each. */
const CAPTIONS = {
  reviewReveal: 'onboarding.review.tapReveal',
  reviewMeaning: 'onboarding.review.meaningOnly',
  reviewScene: 'onboarding.review.playScene',
  reviewGrade: 'onboarding.review.grade',
} as const;

type ReviewTourStep = keyof typeof CAPTIONS;

const isStep = (target: OnboardingCoachTarget): target is ReviewTourStep => target in CAPTIONS;

/** Leads a new learner through one card. Null outside the tour. */
export function useReviewTour({ hasCard }: { hasCard: boolean }) {
  const { t } = useTranslation();
  const router = useRouter();
  const { goToTabs } = useReviewExits(null);
  const isActive = useIsLearnTourActive();
  const target = useOnboardingCoachStore((state) => state.target);
  const setTarget = useOnboardingCoachStore((state) => state.setTarget);
  const [isEnding, setIsEnding] = useState(false);
  // A target that is not a key of CAPTIONS gives null here, the same as no target.
  const step = isActive && !isEnding && isStep(target) ? target : null;

  const skip = () => goToTabs(skipOnboarding());
  const goTo = (next: ReviewTourStep) =>
    setTarget(next, { caption: t(CAPTIONS[next]), onSkip: skip, ringActive: next !== 'reviewMeaning' });

  // The effect event calls the latest goTo, so the effect can depend on isToBegin alone.
  const begin = useEffectEvent(() => goTo('reviewReveal'));
  // False while a step stands, so the tour is not thrown back to reviewReveal. Without isEnding it
  // would begin anew as soon as end clears the target.
  const isToBegin = isActive && !isEnding && hasCard && !step;
  useEffect(() => {
    if (isToBegin) begin();
  }, [isToBegin]);

  if (!isActive) return null;
  return {
    step,
    caption: step && t(CAPTIONS[step]),
    goTo,
    skip,
    isEnding,
    /** The card has its first grade. */
    end() {
      setTarget('none');
      setIsEnding(true);
    },
    signUp: () => router.replace(leaveForSignUp()),
    later() {
      putOffSignUp();
      goToTabs('/(tabs)/learn');
    },
  };
}

export type ReviewTour = NonNullable<ReturnType<typeof useReviewTour>>;
