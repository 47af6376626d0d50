import type { QueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import {
  getApiV1GrammarRoadmap,
  getGetApiV1GrammarRoadmapQueryKey,
  postApiV1GrammarConceptsConceptKeyProgress,
} from '@/api/grammar';
import type { ConceptProgressRequest, GrammarRoadmap } from '@/api/shapes/grammar';
import { logger } from '@/core/logger';
import { createFirstFetch } from '@/core/sync/firstFetch';
import { createFlight } from '@/core/sync/flight';
import { uploadOnReturn } from '@/core/sync/online';
import { uploadEach } from '@/core/sync/uploadEach';
import { useAuthStore } from '@/core/session/authStore';
import type { Db } from '@/platform/databaseTypes';
import { SRS_MAX_INTERVAL_DAYS, type SmartGrammarRow } from '../model/schedule';
import {
  getPendingSmartGrammarSync,
  hydrateSmartGrammarFromRemote,
  markSmartGrammarSynced,
  smartGrammarStatsQueryKey,
  type RemoteGrammarEnrollment,
} from './smartGrammarTable';

// Carries the learner's results to the backend, where what fails stays pending for the next trigger, and brings back what
// a new device does not have.

const SCOPE = 'SmartGrammarSync';
const PUSH_DELAY_MS = 800;
const MOST_FLUSH_ROUNDS = 2;

/** The concepts that are due are cached under this key. */
export const smartGrammarDueQueryKey = ['smart-grammar', 'due'] as const;

interface SyncContext<Authenticated> {
  db: Db;
  queryClient: QueryClient;
  isAuthenticated: Authenticated;
}

const push = createFlight();
const hydration = createFlight();
let pushTimer: ReturnType<typeof setTimeout> | undefined;

/** Uploads every pending result, one after the other. */
export function syncPendingSmartGrammarProgress(db: Db): Promise<void> {
  return push.join(async (send) => {
    await uploadEach(await getPendingSmartGrammarSync(db), async (row) => {
      try {
        await send(() => postApiV1GrammarConceptsConceptKeyProgress(row.concept_key, buildProgressPayload(row)));
        await markSmartGrammarSynced(db, row.concept_key, row.updated_at);
      } catch (error) {
        logger.warn(SCOPE, 'Failed to sync concept progress', error, { conceptKey: row.concept_key });
        throw error;
      }
    });
  });
}

const buildProgressPayload = ({ last_result, interval_days }: SmartGrammarRow): ConceptProgressRequest => ({
  quiz_passed: last_result !== 'wrong',
  ...(last_result === 'correct' && interval_days === SRS_MAX_INTERVAL_DAYS && { srs_mastered: true }),
});

/** Uploads soon after the latest of several calls. */
export function scheduleSmartGrammarPushSync(db: Db, queryClient?: QueryClient): void {
  clearTimeout(pushTimer);
  pushTimer = setTimeout(() => {
    syncPendingSmartGrammarProgress(db).then(
      () => queryClient?.invalidateQueries({ queryKey: smartGrammarDueQueryKey }),
      (error: unknown) => logger.warn(SCOPE, 'Push sync failed', error),
    );
  }, PUSH_DELAY_MS);
}

/** Before the concepts that the learner had on another device have been fetched, the queue may lack some. */
export const firstConcepts = createFirstFetch('grammar concepts');

export const restoreSmartGrammar = (db: Db, queryClient: QueryClient, delayMs?: number): void =>
  firstConcepts.start(
    db,
    async () => {
      if (!useAuthStore.getState().isAuthenticated) return;
      try {
        await hydrateSmartGrammarFromRoadmap(db, queryClient);
      } catch (error) {
        logger.warn(SCOPE, 'Roadmap hydration failed', error);
        throw error;
      }
    },
    delayMs,
  );

/** Uploads now, whenever the network is back, and whenever the learner returns to the app. */
export function createSmartGrammarSyncListeners({
  db,
  queryClient,
  isAuthenticated,
}: SyncContext<() => boolean>): () => void {
  const stop = uploadOnReturn(isAuthenticated, () => {
    scheduleSmartGrammarPushSync(db, queryClient);
    firstConcepts.retryIfFailed();
  });
  return () => {
    stop();
    clearTimeout(pushTimer);
  };
}

/** Adds the concepts that the backend knows as passed or mastered and this device does not have. */
export function hydrateSmartGrammarFromRoadmap(db: Db, queryClient?: QueryClient): Promise<void> {
  return hydration.join(async (send) => {
    // What happened here must be in the roadmap that comes.
    await syncPendingSmartGrammarProgress(db).catch((error: unknown) =>
      logger.warn(SCOPE, 'Pre-hydrate push failed; continuing', error),
    );
    const { data: roadmap } = await send(() => getApiV1GrammarRoadmap());
    const concepts = toRemoteEnrollments(roadmap);
    const restored = await hydrateSmartGrammarFromRemote(db, concepts);
    logger.info(SCOPE, 'Roadmap hydration finished', { concepts: concepts.length, restored });
    if (restored === 0 || !queryClient) return;
    void queryClient.invalidateQueries({ queryKey: getGetApiV1GrammarRoadmapQueryKey() });
    await Promise.all(
      [smartGrammarDueQueryKey, smartGrammarStatsQueryKey].map((queryKey) =>
        queryClient.invalidateQueries({ queryKey }),
      ),
    );
  });
}

const toRemoteEnrollments = (roadmap: GrammarRoadmap): RemoteGrammarEnrollment[] =>
  (roadmap.acts ?? []).flatMap((act) =>
    act.concepts.map((concept) => ({
      conceptKey: concept.concept_key,
      mastered: concept.mastered,
      quizPassed: concept.quiz_passed,
    })),
  );

/** Keeps the queue and the backend together for as long as somebody is signed in. */
export function useSmartGrammarSyncBootstrap({ db, queryClient, isAuthenticated }: SyncContext<boolean>): void {
  useEffect(() => {
    if (!isAuthenticated) return;
    restoreSmartGrammar(db, queryClient);
    return firstConcepts.stopRetrying;
  }, [db, queryClient, isAuthenticated]);

  useEffect(() => {
    if (!isAuthenticated) return;
    return createSmartGrammarSyncListeners({ db, queryClient, isAuthenticated: () => true });
  }, [db, queryClient, isAuthenticated]);
}

/** Uploads what is pending now. It gives up quietly, and a second round follows only where the first got somewhere. */
export async function flushPendingSmartGrammarProgress(db: Db): Promise<void> {
  clearTimeout(pushTimer);
  let pending = (await getPendingSmartGrammarSync(db)).length;
  for (let round = 0; round < MOST_FLUSH_ROUNDS && pending > 0; round++) {
    const before = pending;
    await syncPendingSmartGrammarProgress(db);
    pending = (await getPendingSmartGrammarSync(db)).length;
    if (pending >= before) break;
  }
  if (pending > 0) logger.warn(SCOPE, 'Flush left concepts unsynced', { pending });
}

/** Resolves when nothing is under way any more. */
export async function awaitSmartGrammarSyncIdle(): Promise<void> {
  await Promise.all([push.running(), hydration.running()]);
}
