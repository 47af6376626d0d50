import { create } from 'zustand';
import { ONBOARDING_STEP, type OnboardingStep } from '@/core/analytics/onboardingStep';
import { persistFields } from '@/core/persistFields';

/** For trying the first run: it starts over at each start of the app. */
const FORCE_ONBOARDING_ON_RELOAD: boolean = false;

export type OnboardingStatus = 'not_started' | 'in_progress' | 'completed' | 'skipped';

interface Progress {
  status: OnboardingStatus;
  /** The furthest step reached. */
  stepIndex: OnboardingStep;
  /** The card that was saved on the way. */
  savedCardId: string | null;
  /** The clip that the run began with. */
  clipVersion: number | null;
  hasSeenSwipeHint: boolean;
}

interface OnboardingState extends Progress {
  /** The stored record has been read, or could not be. */
  hasHydrated: boolean;
  /** The first run ended on the way to the sign-up screen. */
  awaitingSignup: boolean;
  begin(clipVersion: number): void;
  /** Never goes back. */
  reachStep(step: OnboardingStep): void;
  setSavedCardId(id: string | null): void;
  complete(): void;
  skip(): void;
  markAwaitingSignup(): void;
  clearAwaitingSignup(): void;
  markSwipeHintSeen(): void;
  reset(): void;
  setHasHydrated(hasHydrated: boolean): void;
}

const AT_START: Progress = {
  status: 'not_started',
  stepIndex: ONBOARDING_STEP.started,
  savedCardId: null,
  clipVersion: null,
  hasSeenSwipeHint: false,
};

/** How far a new user got in the first run. */
export const useOnboardingStore = create<OnboardingState>()((set) => ({
  ...AT_START,
  hasHydrated: false,
  awaitingSignup: false,
  begin: (clipVersion) => set({ status: 'in_progress', stepIndex: ONBOARDING_STEP.started, clipVersion }),
  reachStep: (step) => set((state) => (step > state.stepIndex ? { stepIndex: step } : state)),
  setSavedCardId: (savedCardId) => set({ savedCardId }),
  complete: () => set({ status: 'completed' }),
  skip: () => set({ status: 'skipped' }),
  markAwaitingSignup: () => set({ awaitingSignup: true }),
  clearAwaitingSignup: () => set({ awaitingSignup: false }),
  markSwipeHintSeen: () => set({ hasSeenSwipeHint: true }),
  reset: () => set({ ...AT_START, awaitingSignup: false }),
  setHasHydrated: (hasHydrated) => set({ hasHydrated }),
}));

persistFields(useOnboardingStore, {
  key: 'onboarding-state',
  fields: Object.keys(AT_START) as (keyof Progress)[],
  choices: {
    status: ['not_started', 'in_progress', 'completed', 'skipped'],
    stepIndex: Object.values(ONBOARDING_STEP),
  },
  onLoaded() {
    const { reset, setHasHydrated } = useOnboardingStore.getState();
    if (FORCE_ONBOARDING_ON_RELOAD) reset();
    setHasHydrated(true);
  },
});

export const shouldEnterOnboarding = (user: { status: OnboardingStatus; isAuthenticated: boolean }): boolean =>
  !user.isAuthenticated && (user.status === 'not_started' || user.status === 'in_progress');
