import type { QueryClient } from '@tanstack/react-query';
import { clearActiveWordsData, initActiveWordsSchema } from '@/active-words/data/activeWordsTable';
import { forgetWaitingWords } from '@/bubble/data/waitingWords';
import { logger } from '@/core/logger';
import type { LogoutLocalDeps, WipeOptions } from '@/core/session/logoutDeps';
import { forgetFetchedOnce, initFetchedOnce } from '@/core/sync/firstFetch';
import { closeDictionaryDatabases } from '@/dictionary/data/dictionaryDatabases';
import { forgetRecentGrammarQuizItems } from '@/grammar/data/recentQuizItems';
import {
  awaitSmartGrammarSyncIdle,
  firstConcepts,
  flushPendingSmartGrammarProgress,
} from '@/grammar/data/smartGrammarSync';
import {
  clearSmartGrammarData,
  getPendingSmartGrammarSync,
  initSmartGrammarSchema,
} from '@/grammar/data/smartGrammarTable';
import { firstCards } from '@/leitner/data/leitnerReads';
import { awaitLeitnerSyncIdle, flushPendingLeitnerSync, hasUnsentCards } from '@/leitner/data/leitnerSync';
import { clearUserLeitnerData, initLeitnerSchema } from '@/leitner/data/leitnerTable';
import { forgetGrades, recoverGrades } from '@/leitner/data/recordGrade';
import {
  flushPendingNotifPrefsSync,
  forgetNotifPrefs,
  getPendingNotifPrefsSync,
} from '@/notifications/data/notificationPrefs';
import { unregisterFcmOnLogout } from '@/notifications/data/pushRegistration';
import { cancelAllSmartNotifications } from '@/notifications/data/reminders';
import { clearPathData } from '@/path/data/clearPathData';
import { flushGrammarQueue, readGrammarQueue } from '@/path/data/grammarCompletionQueue';
import { flushWholePathAttemptQueue, readPathAttemptQueue } from '@/path/data/pathAttemptQueue';
import { deleteCaptures } from '@/platform/captures';
import { setUpInOneTransaction, type Db } from '@/platform/databaseTypes';
import {
  clearPlaybackEventQueue,
  flushPlaybackEvents,
  getPendingPlaybackEvents,
  initPlaybackEventsSchema,
} from '@/player/data/playbackEventQueue';
import { flushPlaces } from '@/player/data/placeUploads';
import { reachedPlaces } from '@/player/data/reachedPlaces';
import { closeWordLookups } from '@/subtitles/data/closeWordLookups';
import { initSubtitleCacheSchema } from '@/subtitles/data/subtitleCache';
import { bringBack, forgetPutAside, hasPutAside, initPutAsideSchema, putAside } from './putAside';

// What a learner leaves on this device: where it is kept, how it reaches the backend, and how it is deleted.

/** Creates or brings up to date every table of the user database; the first one that fails ends it. */
export async function initializeAppDatabase(db: Db): Promise<void> {
  try {
    await setUpInOneTransaction(db, async () => {
      await initLeitnerSchema(db);
      await initSmartGrammarSchema(db);
      await initActiveWordsSchema(db);
      await initSubtitleCacheSchema(db);
      await initPlaybackEventsSchema(db);
      await initPutAsideSchema(db);
      await initFetchedOnce(db, [firstCards, firstConcepts]);
    });
    await recoverGrades(db);
  } catch (error) {
    logger.error('SQLite', 'schema init failed', error, { source: 'sqlite', operation: 'onInit' });
    throw error;
  }
}

/** Uploads what the backend does not have yet, side by side; when all have ended, it fails with the first failure. */
async function flushPendingSync(db: Db): Promise<void> {
  const uploads = await Promise.allSettled([
    flushPendingLeitnerSync(db),
    flushPendingSmartGrammarProgress(db),
    flushPlaybackEvents(db),
    flushPlaces(),
    flushWholePathAttemptQueue(),
    flushGrammarQueue(),
    flushPendingNotifPrefsSync(),
  ]);
  for (const upload of uploads) {
    if (upload.status === 'rejected') throw upload.reason;
  }
}

async function hasUnsentData(db: Db): Promise<boolean> {
  const waiting = await Promise.all([
    getPendingSmartGrammarSync(db),
    getPendingPlaybackEvents(db, 1),
    reachedPlaces.read(),
    readPathAttemptQueue(),
    readGrammarQueue(),
  ]);
  return (
    !(await recoverGrades(db)) ||
    waiting.some(({ length }) => length > 0) ||
    (await hasUnsentCards(db)) ||
    (await getPendingNotifPrefsSync()) !== null ||
    (await hasPutAside(db))
  );
}

/**
 * Deletes it all, past a step that fails, and tells whether everything is gone. With `keepUnsent`, what the backend does
 * not have is put aside for the learner's return.
 */
async function clearLearnerData(db: Db, queryClient: QueryClient, { keepUnsent }: WipeOptions): Promise<boolean> {
  let isComplete = true;
  const clear = async (what: string, task: () => unknown) => {
    try {
      await task();
    } catch (error) {
      isComplete = false;
      logger.warn('logout', `Local data wipe failed: ${what}`, error);
    }
  };
  // Then what is in the tables was made since, by nobody yet: it belongs to who signs in now.
  const isPutAside = await hasPutAside(db).catch(() => false);
  await clear('server answers', () => forgetAnswers(queryClient));
  // First: without the data it would be untrue.
  await clear('what was fetched once', () => forgetFetchedOnce(db));
  if (keepUnsent) {
    await clear('flashcards', async () => {
      // A card whose latest grade is not written yet would count as sent. The next start tries again.
      if (!(await recoverGrades(db))) throw new Error('Some grades cannot be written');
      await clearUserLeitnerData(db, { keepUnsent });
      // The backend knows neither the active words nor when a grammar concept is due.
      await putAside(db);
    });
  } else if (!isPutAside) {
    await clear('flashcards', () => clearUserLeitnerData(db));
    await clear('grades', forgetGrades);
    await clear('smart grammar', () => clearSmartGrammarData(db));
    await clear('active words', () => clearActiveWordsData(db));
    await clear('playback events', () => clearPlaybackEventQueue(db));
  }
  await clear('words saved over other apps', () => keepUnsent || forgetWaitingWords());
  await clear('grammar questions', () => keepUnsent || forgetRecentGrammarQuizItems());
  await clear('places in films', () => keepUnsent || reachedPlaces.change(() => []));
  await clear('learning path', () => clearPathData({ keepUnsent }));
  await clear('recordings and pictures', deleteCaptures);
  await clear('reminders', cancelAllSmartNotifications);
  await clear('notification choice', () => forgetNotifPrefs({ keepUnsent }));
  await clear('dictionaries', closeDictionaryDatabases);
  if (isPutAside && !keepUnsent) await clear('what was put aside', () => forgetPutAside(db));
  // The screens that are still there ask again, as whoever is there now.
  void queryClient.refetchQueries({ type: 'active' });
  return isComplete;
}

/** Also what screens under the open one show. */
function forgetAnswers(queryClient: QueryClient): void {
  queryClient.getMutationCache().clear();
  queryClient.removeQueries({ type: 'inactive' });
  for (const query of queryClient.getQueryCache().getAll()) query.reset();
}

/** What signing in and out does with all this. */
export const learnerDataHandles = (db: Db, queryClient: QueryClient): LogoutLocalDeps => ({
  db,
  queryClient,
  awaitLeitnerSyncIdle,
  awaitSmartGrammarSyncIdle,
  flushPendingSync: () => flushPendingSync(db),
  hasUnsentData: () => hasUnsentData(db),
  removePushRegistration: unregisterFcmOnLogout,
  closeWordLookups,
  clearLearnerData: (options) => clearLearnerData(db, queryClient, options),
  bringBackUnsentData: () =>
    bringBack(db).catch((error: unknown) => logger.warn('session', 'what was put aside stays there', error)),
});
