import type { ComponentType, ReactNode } from 'react';
import { AnalyticsProvider } from '@/core/analytics/AnalyticsProvider';
import { LinkAttributionBootstrap } from '@/core/attribution/LinkAttributionBootstrap';
import { refreshEnglishDictionaryStatus, scheduleDictionaryInit } from '@/dictionary/data/dictionaryDatabases';
import type { Db } from '@/platform/databaseTypes';
import { GlobalConfigModals } from '@/shell/config/GlobalConfigModals';
import { OnboardingGate } from '@/shell/onboarding/OnboardingGate';
import { useOnboardingStore } from '@/shell/onboarding/onboardingStore';
import { OtaUpdatesBootstrap } from '@/shell/updates/OtaUpdatesBootstrap';
import { AuthQueryRefresh } from './bootstraps/AuthQueryRefresh';
import { PathAttemptSyncBootstrap } from './bootstraps/PathAttemptSyncBootstrap';
import { PlaybackEventSyncBootstrap } from './bootstraps/PlaybackEventSyncBootstrap';
import { SyncBootstrap } from './bootstraps/SyncBootstrap';

type Action = () => void;
type SchemaStep = (db: Db) => Promise<void>;
type Bootstrap = ComponentType;

/** The places where start-up calls the features. A feature fills its place here; an empty one is skipped. */
export interface StartFeatures {
  /** Registers the background task of the home-screen widget. */
  registerWidgetTask: Action | null;
  configureVideoCache: Action | null;
  /** Whether the stored state of the first run has been read; the app is held back until then. */
  useIsOnboardingLoaded: () => boolean;
  /** Both run once interactions have settled after the first screen. */
  refreshEnglishDictionaryStatus: Action | null;
  scheduleDictionaryInit: Action | null;
  /** Around everything that the text provider holds, the user database included. */
  AnalyticsProvider: ComponentType<{ children: ReactNode }> | null;
  /** The tables of the user database, created or migrated in this order before any screen mounts. */
  schema: {
    initLeitnerSchema: SchemaStep | null;
    initSmartGrammarSchema: SchemaStep | null;
    initActiveWordsSchema: SchemaStep | null;
    initSubtitleCacheSchema: SchemaStep | null;
    initPlaybackEventsSchema: SchemaStep | null;
  };
  /**
   * Silent components behind the screens, mounted in this order. What they start for a feature has its place in
   * `bootstraps/engines.ts`; those that are still missing run a hook of their feature.
   */
  bootstraps: {
    OnboardingGate: Bootstrap | null;
    AuthQueryRefresh: Bootstrap | null;
    SyncBootstrap: Bootstrap | null;
    LinkAttributionBootstrap: Bootstrap | null;
    SmartGrammarSyncBootstrap: Bootstrap | null;
    PlaybackEventSyncBootstrap: Bootstrap | null;
    PathAttemptSyncBootstrap: Bootstrap | null;
    SmartNotificationBootstrap: Bootstrap | null;
    FcmRegistrationBootstrap: Bootstrap | null;
    OtaUpdatesBootstrap: Bootstrap | null;
  };
  GlobalConfigModals: Bootstrap | null;
  /** The bridge to the floating bubble, after the screens. */
  AnywhereBridge: Bootstrap | null;
}

export const features: StartFeatures = {
  registerWidgetTask: null,
  configureVideoCache: null,
  useIsOnboardingLoaded: () => useOnboardingStore((state) => state.hasHydrated),
  refreshEnglishDictionaryStatus,
  scheduleDictionaryInit,
  AnalyticsProvider,
  schema: {
    initLeitnerSchema: null,
    initSmartGrammarSchema: null,
    initActiveWordsSchema: null,
    initSubtitleCacheSchema: null,
    initPlaybackEventsSchema: null,
  },
  bootstraps: {
    OnboardingGate,
    AuthQueryRefresh,
    SyncBootstrap,
    LinkAttributionBootstrap,
    SmartGrammarSyncBootstrap: null,
    PlaybackEventSyncBootstrap,
    PathAttemptSyncBootstrap,
    SmartNotificationBootstrap: null,
    FcmRegistrationBootstrap: null,
    OtaUpdatesBootstrap,
  },
  GlobalConfigModals,
  AnywhereBridge: null,
};
