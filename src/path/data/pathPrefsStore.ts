import { create } from 'zustand';
import { logger } from '@/core/logger';
import { persistFields } from '@/core/persistFields';

interface PathPrefs {
  /** The introduction card on the path's home was dismissed. */
  hasSeenPathIntro: boolean;
  /** The learner went through the path's onboarding or finished a mission. */
  hasCompletedPathOnboarding: boolean;
  setHasSeenPathIntro(seen: boolean): void;
  setHasCompletedPathOnboarding(completed: boolean): void;
}

export const usePathPrefsStore = create<PathPrefs>()((set) => ({
  hasSeenPathIntro: false,
  hasCompletedPathOnboarding: false,
  setHasSeenPathIntro: (hasSeenPathIntro) => set({ hasSeenPathIntro }),
  setHasCompletedPathOnboarding: (hasCompletedPathOnboarding) => set({ hasCompletedPathOnboarding }),
}));

persistFields(usePathPrefsStore, {
  key: 'noka-path-prefs',
  fields: ['hasSeenPathIntro', 'hasCompletedPathOnboarding'],
  onLoaded(failure) {
    if (failure) logger.warn('path', 'the path preferences could not be read', failure.error);
  },
});
