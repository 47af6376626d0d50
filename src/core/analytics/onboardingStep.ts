/** The steps of the first run, in order; events carry the number. */
export const ONBOARDING_STEP = {
  started: 0,
  wordTapped: 1,
  cardSaved: 2,
  clipFinished: 3,
  signupShown: 4,
  signupCompleted: 5,
} as const;

export type OnboardingStep = (typeof ONBOARDING_STEP)[keyof typeof ONBOARDING_STEP];
