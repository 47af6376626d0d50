import type { QueryClient } from '@tanstack/react-query';
import type { ComponentType, ReactNode } from 'react';
import { refreshEnglishDictionaryStatus, scheduleDictionaryInit } from '@/dictionary/data/dictionaryDatabases';
import type { Db } from '@/platform/databaseTypes';

type Action = () => void;
type SchemaStep = (db: Db) => Promise<void>;
type Bootstrap = ComponentType;

/** What a synchronisation engine listens with; the returned function removes its listeners. */
export type StartSyncListeners = (context: {
  db: Db;
  queryClient: QueryClient;
  isAuthenticated: () => boolean;
}) => () => void;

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
  /** Silent components behind the screens, mounted in this order. */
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
  useIsOnboardingLoaded: () => true,
  refreshEnglishDictionaryStatus,
  scheduleDictionaryInit,
  AnalyticsProvider: null,
  schema: {
    initLeitnerSchema: null,
    initSmartGrammarSchema: null,
    initActiveWordsSchema: null,
    initSubtitleCacheSchema: null,
    initPlaybackEventsSchema: null,
  },
  bootstraps: {
    OnboardingGate: null,
    AuthQueryRefresh: null,
    SyncBootstrap: null,
    LinkAttributionBootstrap: null,
    SmartGrammarSyncBootstrap: null,
    PlaybackEventSyncBootstrap: null,
    PathAttemptSyncBootstrap: null,
    SmartNotificationBootstrap: null,
    FcmRegistrationBootstrap: null,
    OtaUpdatesBootstrap: null,
  },
  GlobalConfigModals: null,
  AnywhereBridge: null,
};
