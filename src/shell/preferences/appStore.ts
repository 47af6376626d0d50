/*
 * Holds the preferences and the remote switches in one store that screens read through selectors.
 * The setters change memory, and `persistFields` loads and writes just the fields named in
 * `DEFAULTS`. Loading finishes after the store has been created, so the defaults are visible
 * first, and `hasHydrated` tells readers when the values can be relied on as the final ones of the
 * start.
 */
import { create } from 'zustand';
import { logger } from '@/core/logger';
import { persistFields } from '@/core/persistFields';

/**
 * A value added to one of these unions also belongs in `choices` below: a stored value that is not
 * listed there is dropped at the next start and the default takes its place.
 */
export type ThemeName = 'dark' | 'light';
export type InterfaceLanguage = 'fa' | 'en';
export type ReviewStyle = 'scene' | 'quick';
export type ReviewLayout = 'f' | 'a' | 'c' | 'd' | 'e';
export type ReviewMotion = 'glide' | 'quick';

interface Preferences {
  theme: ThemeName;
  language: InterfaceLanguage;
  enableEnFaDict: boolean;
  enableEnEnDict: boolean;
  defaultDictionaryTab: 'persian' | 'english';
  isDailyReminderEnabled: boolean;
  isLeitnerNokEnabled: boolean;
  reviewMotion: ReviewMotion;
  reviewLayout: ReviewLayout;
  /** Chosen by the learner. */
  reviewStyle: ReviewStyle | undefined;
  /** Drawn once for this installation. */
  reviewStyleAssigned: ReviewStyle | undefined;
  hasSeenNotificationPermissionPrompt: boolean;
}

interface AppState extends Preferences {
  /**
   * Turns true once loading has ended, even when it failed, so whoever waits for it is not held up
   * by a broken record.
   */
  hasHydrated: boolean;
  /** Switches of the remote configuration; unset until it is known. */
  remoteOnboardingEnabled: boolean | undefined;
  remotePathTabEnabled: boolean | undefined;
  setTheme(theme: ThemeName): void;
  toggleTheme(): void;
  setLanguage(language: InterfaceLanguage): void;
  toggleLanguage(): void;
  setEnableEnFaDict(enabled: boolean): void;
  setEnableEnEnDict(enabled: boolean): void;
  setDefaultDictionaryTab(tab: Preferences['defaultDictionaryTab']): void;
  setDailyReminderEnabled(enabled: boolean): void;
  setLeitnerNokEnabled(enabled: boolean): void;
  setReviewLayout(layout: ReviewLayout): void;
  setReviewMotion(motion: ReviewMotion): void;
  /**
   * `undefined` takes the learner's choice back; the drawn style is a separate field and stays as
   * it is.
   */
  setReviewStyle(style: ReviewStyle | undefined): void;
  assignReviewStyle(): ReviewStyle;
  setHasSeenNotificationPermissionPrompt(seen: boolean): void;
  setHasHydrated(hasHydrated: boolean): void;
  setRemoteOnboardingEnabled(enabled: boolean | undefined): void;
  setRemotePathTabEnabled(enabled: boolean | undefined): void;
}

/**
 * The keys double as the list of stored fields. A preference without a default must therefore
 * still stand here as `undefined`, as the two review styles do, or it would not be kept.
 */
const DEFAULTS: Preferences = {
  theme: 'dark',
  language: 'fa',
  enableEnFaDict: true,
  enableEnEnDict: true,
  defaultDictionaryTab: 'persian',
  isDailyReminderEnabled: true,
  isLeitnerNokEnabled: true,
  reviewMotion: 'glide',
  reviewLayout: 'f',
  reviewStyle: undefined,
  reviewStyleAssigned: undefined,
  hasSeenNotificationPermissionPrompt: false,
};

/** The learner's preferences, kept on the device, and the switches that the remote configuration decides. */
export const useAppStore = create<AppState>()((set, get) => ({
  ...DEFAULTS,
  hasHydrated: false,
  remoteOnboardingEnabled: undefined,
  remotePathTabEnabled: undefined,
  setTheme: (theme) => set({ theme }),
  toggleTheme: () => set({ theme: get().theme === 'dark' ? 'light' : 'dark' }),
  setLanguage: (language) => set({ language }),
  toggleLanguage: () => set({ language: get().language === 'en' ? 'fa' : 'en' }),
  setEnableEnFaDict: (enableEnFaDict) => set({ enableEnFaDict }),
  setEnableEnEnDict: (enableEnEnDict) => set({ enableEnEnDict }),
  setDefaultDictionaryTab: (defaultDictionaryTab) => set({ defaultDictionaryTab }),
  setDailyReminderEnabled: (isDailyReminderEnabled) => set({ isDailyReminderEnabled }),
  setLeitnerNokEnabled: (isLeitnerNokEnabled) => set({ isLeitnerNokEnabled }),
  setReviewLayout: (reviewLayout) => set({ reviewLayout }),
  setReviewMotion: (reviewMotion) => set({ reviewMotion }),
  setReviewStyle: (reviewStyle) => set({ reviewStyle }),
  assignReviewStyle() {
    // An earlier draw wins, so repeated calls give the same style, also after a restart. Otherwise
    // the chance is even: 0.49 gives 'scene', 0.5 gives 'quick'.
    const assigned = get().reviewStyleAssigned ?? (Math.random() < 0.5 ? 'scene' : 'quick');
    set({ reviewStyleAssigned: assigned });
    return assigned;
  },
  setHasSeenNotificationPermissionPrompt: (seen) => set({ hasSeenNotificationPermissionPrompt: seen }),
  setHasHydrated: (hasHydrated) => set({ hasHydrated }),
  // Not among the stored fields, so each start begins with the switch unset until this is called
  // again.
  setRemoteOnboardingEnabled: (remoteOnboardingEnabled) => set({ remoteOnboardingEnabled }),
  setRemotePathTabEnabled: (remotePathTabEnabled) => set({ remotePathTabEnabled }),
}));

persistFields(useAppStore, {
  key: 'app-preferences',
  fields: Object.keys(DEFAULTS) as (keyof Preferences)[],
  choices: {
    theme: ['dark', 'light'],
    language: ['fa', 'en'],
    defaultDictionaryTab: ['persian', 'english'],
    reviewMotion: ['glide', 'quick'],
    reviewLayout: ['f', 'a', 'c', 'd', 'e'],
    reviewStyle: ['scene', 'quick'],
    reviewStyleAssigned: ['scene', 'quick'],
  },
  // After a failed load the defaults stay in force; the failure is logged before readers are let
  // through.
  onLoaded(failure) {
    if (failure) logger.error('useAppStore', 'Failed to rehydrate app preferences', failure.error);
    useAppStore.getState().setHasHydrated(true);
  },
});
