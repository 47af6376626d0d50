import { create } from 'zustand';

/** The controls that a new learner is led to. */
export type OnboardingCoachTarget =
  | 'none'
  | 'addToLeitner'
  | 'saveCard'
  | 'startDueReview'
  | 'reviewReveal'
  | 'reviewMeaning'
  | 'reviewScene'
  | 'reviewGrade';

type Action = () => void;

interface Step {
  target: OnboardingCoachTarget;
  caption: string | null;
  /** What the skip pill does. */
  onSkip: Action | null;
  /** Ring and arrow show at the target. */
  ringActive: boolean;
}

interface OnboardingCoachState extends Step {
  /** The first run is on screen. */
  sessionActive: boolean;
  /** A first review is led through, from the learn tab on. */
  learnTourActive: boolean;
  /** What a sign-up button elsewhere does instead of opening the sign-in screen. */
  requestSignup: Action | null;
  /** Where the clip of the first run was configured. */
  clipConfigSource: string | null;
  setTarget(target: OnboardingCoachTarget, options?: Partial<Omit<Step, 'target'>>): void;
  setRingActive(ringActive: boolean): void;
  setSessionActive(sessionActive: boolean): void;
  setLearnTourActive(learnTourActive: boolean): void;
  endLearnTour(): void;
  setRequestSignup(requestSignup: Action | null): void;
  setClipConfigSource(clipConfigSource: string | null): void;
}

const NO_STEP: Step = { target: 'none', caption: null, onSkip: null, ringActive: false };

/**
 * Which control the app points at right now. The screen that leads the learner sets it, the screen that owns the
 * control reads it.
 */
export const useOnboardingCoachStore = create<OnboardingCoachState>()((set) => ({
  ...NO_STEP,
  sessionActive: false,
  learnTourActive: false,
  requestSignup: null,
  clipConfigSource: null,
  setTarget: (target, { caption = null, onSkip = null, ringActive = true } = {}) =>
    set(target === 'none' ? NO_STEP : { target, caption, onSkip, ringActive }),
  setRingActive: (ringActive) => set({ ringActive }),
  setSessionActive: (sessionActive) => set({ sessionActive }),
  setLearnTourActive: (learnTourActive) => set({ learnTourActive }),
  endLearnTour: () => set({ ...NO_STEP, learnTourActive: false }),
  setRequestSignup: (requestSignup) => set({ requestSignup }),
  setClipConfigSource: (clipConfigSource) => set({ clipConfigSource }),
}));

const useIsCoached = (target: OnboardingCoachTarget) => useOnboardingCoachStore((state) => state.target === target);
const useIsRinged = (target: OnboardingCoachTarget) =>
  useOnboardingCoachStore((state) => state.target === target && state.ringActive);

export const useIsAddToLeitnerCoached = () => useIsCoached('addToLeitner');
export const useIsAddToLeitnerRingActive = () => useIsRinged('addToLeitner');
export const useIsSaveCardCoached = () => useIsCoached('saveCard');
export const useIsStartDueReviewCoached = () => useIsRinged('startDueReview');
export const useIsReviewRevealCoached = () => useIsCoached('reviewReveal');
export const useIsReviewMeaningCoached = () => useIsCoached('reviewMeaning');
export const useIsReviewSceneCoached = () => useIsCoached('reviewScene');
export const useIsReviewGradeCoached = () => useIsRinged('reviewGrade');
export const useIsOnboardingSessionActive = () => useOnboardingCoachStore((state) => state.sessionActive);
export const useIsLearnTourActive = () => useOnboardingCoachStore((state) => state.learnTourActive);
