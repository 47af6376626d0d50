import type { QueryClient } from '@tanstack/react-query';
import type { Db } from '@/platform/databaseTypes';

type Stop = () => void;
/** Uploads what the backend does not have yet; sign-out waits for it before it clears the device. */
type FlushPending = (db: Db) => Promise<unknown>;

interface SyncContext {
  db: Db;
  queryClient: QueryClient;
  /** Asked at each trigger, so that work rests while nobody is signed in. */
  isAuthenticated: () => boolean;
}

/** What the features do in the background. A feature fills its places here; an empty one is skipped. */
export interface Engines {
  /** Flashcards. */
  createSyncListeners: ((context: SyncContext) => Stop) | null;
  scheduleLeitnerFullSync: ((db: Db, queryClient: QueryClient, delayMs?: number) => void) | null;
  awaitLeitnerSyncIdle: (() => Promise<unknown>) | null;
  flushPendingLeitnerSync: FlushPending | null;
  /** Grammar. */
  awaitSmartGrammarSyncIdle: (() => Promise<unknown>) | null;
  flushPendingSmartGrammarProgress: FlushPending | null;
  /** Whether the floating bubble has changed cards since it was last asked. */
  takeAnywhereBoxChanged: (() => boolean) | null;
  /** Watching. */
  createPlaybackEventSyncListeners: ((context: Pick<SyncContext, 'db' | 'isAuthenticated'>) => Stop) | null;
  flushPlaybackEvents: FlushPending | null;
  /** The learning path. */
  createPathAttemptSyncListeners: ((context: Omit<SyncContext, 'db'>) => Stop) | null;
  flushPathAttemptQueue: FlushPending | null;
  createGrammarQueueListeners: ((context: Omit<SyncContext, 'db'>) => Stop) | null;
  flushGrammarQueue: FlushPending | null;
  /** The home-screen widget and the launcher icon. */
  startWidgetSync: ((queryClient: QueryClient) => Stop) | null;
  startWidgetAnalytics: (() => Stop) | null;
  startAppIconSync: (() => Stop) | null;
}

export const engines: Engines = {
  createSyncListeners: null,
  scheduleLeitnerFullSync: null,
  awaitLeitnerSyncIdle: null,
  flushPendingLeitnerSync: null,
  awaitSmartGrammarSyncIdle: null,
  flushPendingSmartGrammarProgress: null,
  takeAnywhereBoxChanged: null,
  createPlaybackEventSyncListeners: null,
  flushPlaybackEvents: null,
  createPathAttemptSyncListeners: null,
  flushPathAttemptQueue: null,
  createGrammarQueueListeners: null,
  flushGrammarQueue: null,
  startWidgetSync: null,
  startWidgetAnalytics: null,
  startAppIconSync: null,
};
