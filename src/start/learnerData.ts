import type { QueryClient } from '@tanstack/react-query';
import { clearActiveWordsData, initActiveWordsSchema } from '@/active-words/data/activeWordsTable';
import { forgetWaitingWords } from '@/bubble/data/waitingWords';
import { logger } from '@/core/logger';
import type { LogoutLocalDeps, WipeOptions } from '@/core/session/logoutDeps';
import { closeDictionaryDatabases } from '@/dictionary/data/dictionaryDatabases';
import { forgetRecentGrammarQuizItems } from '@/grammar/data/recentQuizItems';
import { awaitSmartGrammarSyncIdle, flushPendingSmartGrammarProgress } from '@/grammar/data/smartGrammarSync';
import { clearSmartGrammarData, initSmartGrammarSchema } from '@/grammar/data/smartGrammarTable';
import { awaitLeitnerSyncIdle, flushPendingLeitnerSync } from '@/leitner/data/leitnerSync';
import { clearUserLeitnerData, initLeitnerSchema } from '@/leitner/data/leitnerTable';
import { forgetGrades, recoverGrades } from '@/leitner/data/recordGrade';
import { flushPendingNotifPrefsSync, forgetNotifPrefs } from '@/notifications/data/notificationPrefs';
import { unregisterFcmOnLogout } from '@/notifications/data/pushRegistration';
import { cancelAllSmartNotifications } from '@/notifications/data/reminders';
import { clearPathData } from '@/path/data/clearPathData';
import { flushGrammarQueue } from '@/path/data/grammarCompletionQueue';
import { flushWholePathAttemptQueue } from '@/path/data/pathAttemptQueue';
import { deleteCaptures } from '@/platform/captures';
import { setUpInOneTransaction, type Db } from '@/platform/databaseTypes';
import {
  clearPlaybackEventQueue,
  flushPlaybackEvents,
  initPlaybackEventsSchema,
} from '@/player/data/playbackEventQueue';
import { flushUnsentPlaces, forgetReachedPlaces } from '@/player/data/reachedPlaces';
import { closeWordLookups } from '@/subtitles/data/closeWordLookups';
import { initSubtitleCacheSchema } from '@/subtitles/data/subtitleCache';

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
    flushUnsentPlaces(),
    flushWholePathAttemptQueue(),
    flushGrammarQueue(),
    flushPendingNotifPrefsSync(),
  ]);
  for (const upload of uploads) {
    if (upload.status === 'rejected') throw upload.reason;
  }
}

/** Deletes it all, past a step that fails, and tells whether everything is gone. */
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
  await clear('server answers', () => forgetAnswers(queryClient));
  await clear('flashcards', async () => {
    // A card whose latest grade is not written yet would count as sent. The next start tries again.
    if (keepUnsent && !(await recoverGrades(db))) throw new Error('Some grades cannot be written');
    await clearUserLeitnerData(db, { keepUnsent });
  });
  await clear('words saved over other apps', () => keepUnsent || forgetWaitingWords());
  await clear('grades', () => keepUnsent || forgetGrades());
  // The backend knows neither the active words nor when a grammar concept is due.
  await clear('smart grammar', () => keepUnsent || clearSmartGrammarData(db));
  await clear('grammar questions', () => keepUnsent || forgetRecentGrammarQuizItems());
  await clear('active words', () => keepUnsent || clearActiveWordsData(db));
  await clear('playback events', () => keepUnsent || clearPlaybackEventQueue(db));
  await clear('places in films', () => forgetReachedPlaces({ keepUnsent }));
  await clear('learning path', () => clearPathData({ keepUnsent }));
  await clear('recordings and pictures', deleteCaptures);
  await clear('reminders', cancelAllSmartNotifications);
  await clear('notification choice', () => forgetNotifPrefs({ keepUnsent }));
  await clear('dictionaries', closeDictionaryDatabases);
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
  removePushRegistration: unregisterFcmOnLogout,
  closeWordLookups,
  clearLearnerData: (options) => clearLearnerData(db, queryClient, options),
});
