import { create } from 'zustand';
import { logger } from '@/core/logger';
import { persistFields } from '@/core/persistFields';
import { useAuthStore } from '@/core/session/authStore';

interface PathPrefs {
  /** The introduction card on the path's home was dismissed. */
  hasSeenPathIntro: boolean;
  /** The learner went through the path's onboarding or finished a mission. */
  hasCompletedPathOnboarding: boolean;
  hasHydrated: boolean;
  setHasSeenPathIntro(seen: boolean): void;
  setHasCompletedPathOnboarding(completed: boolean): void;
}

export const usePathPrefsStore = create<PathPrefs>()((set) => ({
  hasSeenPathIntro: false,
  hasCompletedPathOnboarding: false,
  hasHydrated: false,
  setHasSeenPathIntro: (hasSeenPathIntro) => set({ hasSeenPathIntro }),
  setHasCompletedPathOnboarding: (hasCompletedPathOnboarding) => set({ hasCompletedPathOnboarding }),
}));

export const pathPrefsLoaded = persistFields(usePathPrefsStore, {
  key: 'noka-path-prefs',
  fields: ['hasSeenPathIntro', 'hasCompletedPathOnboarding'],
  onLoaded(failure) {
    if (failure) logger.warn('path', 'the path preferences could not be read', failure.error);
    usePathPrefsStore.setState({ hasHydrated: true });
  },
}).loaded;

/** A signed-in learner whose level nobody knows yet. */
export const useNeedsPathOnboarding = (): boolean =>
  useAuthStore(({ isAuthenticated, user }) => isAuthenticated && !user?.cefrLevel);

let hasOpenedByItself = false;

/** True once in a run of the app: the path's first steps open by themselves only then. */
export function claimOnboardingAutoOpen(): boolean {
  const isFirst = !hasOpenedByItself;
  hasOpenedByItself = true;
  return isFirst;
}
