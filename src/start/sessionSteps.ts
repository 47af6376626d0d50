import type { QueryClient } from '@tanstack/react-query';
import { waitingWordsRecord } from '@/bubble/data/waitingWords';
import { profileChanges } from '@/account/data/profileChanges';
import { flushFinishedScenes, readFinishedScenes } from '@/catalog/data/finishedScenes';
import { watchlistChanges } from '@/catalog/data/watchlistChanges';
import { sendRequest } from '@/api/sendRequest';
import { logger } from '@/core/logger';
import { createQueue } from '@/core/queue';
import type { LogoutLocalDeps } from '@/core/session/logoutDeps';
import { forgetFetchedOnce } from '@/core/sync/fetchedOnce';
import { closeDictionaryDatabases } from '@/dictionary/data/dictionaryDatabases';
import { awaitSmartGrammarSyncIdle, flushPendingSmartGrammarProgress } from '@/grammar/data/smartGrammarSync';
import { leitnerLocalWordsQueryKey } from '@/leitner/data/leitnerCache';
import { awaitLeitnerSyncIdle, flushPendingLeitnerSync } from '@/leitner/data/leitnerSync';
import { forgetCelebratedLevel } from '@/mascot/data/useNokLevel';
import { flushPendingNotifPrefsSync } from '@/notifications/data/notificationPrefs';
import { unregisterFcmOnLogout } from '@/notifications/data/pushRegistration';
import { cancelAllSmartNotifications } from '@/notifications/data/reminders';
import { flushGrammarQueue } from '@/path/data/grammarCompletionQueue';
import { flushWholePathAttemptQueue } from '@/path/data/pathAttemptQueue';
import { missionRecord } from '@/path/data/pathMissionStore';
import { stepsTodayRecord } from '@/path/data/stepsTodayStore';
import { readWaitingSteps } from '@/path/data/waitingSteps';
import { deleteCaptures } from '@/platform/captures';
import type { Db } from '@/platform/databaseTypes';
import { flushPlaybackEvents } from '@/player/data/playbackEventQueue';
import { flushPlaces } from '@/player/data/placeUploads';
import { closeWordLookups } from '@/subtitles/data/closeWordLookups';
import { deleteData, hasUnsentData, hideTables, leaveForReturn, moveIn, ownerOfData } from './learnerData';

/** What signing in and out asks of the app. What becomes of the learner's data stands in `learnerData.ts`. */
export const sessionSteps = (db: Db, queryClient: QueryClient): LogoutLocalDeps => ({
  flushPendingSync: () => flushPendingSync(db),
  hasUnsentData: () => hasUnsentData(db),
  async endSession(accessToken) {
    const headers = { Authorization: `Bearer ${accessToken}` };
    await unregisterFcmOnLogout(headers);
    // Not the authentication client's own request: its answer would take the session of whoever is signed in by then.
    await sendRequest('POST /api/auth/sign-out', {}, { headers });
  },
  closeWordLookups,
  ownerOfData,
  leaveForReturn: (learner) =>
    clear(db, queryClient, async () => {
      if (await leaveForReturn(db, learner)) await forgetInMemory(db);
    }),
  deleteLearnerData: () =>
    clear(db, queryClient, async () => {
      await deleteData(db);
      await forgetInMemory(db);
    }),
  moveIn: (learner) =>
    inTurn(async () => {
      try {
        if (await moveIn(db, learner)) await Promise.all(HELD_IN_MEMORY.map((record) => record.readAnew()));
      } catch (error) {
        logger.warn('session', 'what waited for the learner goes on waiting', error);
      }
    }),
});

/** A session can end while its learner is still moving in. */
const inTurn = createQueue();

/** Stores that hold some of the learner's texts in memory, too. */
const HELD_IN_MEMORY = [
  missionRecord,
  stepsTodayRecord,
  waitingWordsRecord,
  { readAnew: readWaitingSteps, forget: readWaitingSteps },
  { readAnew: readFinishedScenes, forget: readFinishedScenes },
];
const forgetInMemory = (db: Db) =>
  Promise.all([forgetFetchedOnce(db), forgetCelebratedLevel(), ...HELD_IN_MEMORY.map((record) => record.forget())]);

/** Uploads what the backend does not have yet, side by side; when all have ended, it fails with the first failure. */
async function flushPendingSync(db: Db): Promise<void> {
  await Promise.allSettled([awaitLeitnerSyncIdle(), awaitSmartGrammarSyncIdle()]);
  const uploads = await Promise.allSettled([
    flushPendingLeitnerSync(db),
    flushPendingSmartGrammarProgress(db),
    flushPlaybackEvents(db),
    flushPlaces(),
    flushWholePathAttemptQueue(),
    flushGrammarQueue(),
    flushFinishedScenes(),
    watchlistChanges.flush(),
    profileChanges.flush(),
    flushPendingNotifPrefsSync(),
  ]);
  for (const upload of uploads) {
    if (upload.status === 'rejected') throw upload.reason;
  }
}

/** Clears the learner's data off the device and out of the running app, past a step that fails. */
const clear = (db: Db, queryClient: QueryClient, clearDevice: () => Promise<void>): Promise<boolean> =>
  inTurn(async () => {
    let isComplete = true;
    const attempt = async (what: string, task: () => unknown) => {
      try {
        await task();
      } catch (error) {
        isComplete = false;
        logger.warn('logout', `Local data wipe failed: ${what}`, error);
      }
    };
    await attempt('server answers', () => forgetAnswers(queryClient));
    await hideTables(db, false);
    await attempt('data on the device', clearDevice);
    if (!isComplete) await hideTables(db, true);
    await attempt('recordings and pictures', deleteCaptures);
    await attempt('reminders', cancelAllSmartNotifications);
    await attempt('dictionaries', closeDictionaryDatabases);
    // Cards that were still being read when their learner left are held since.
    void queryClient.resetQueries({ queryKey: leitnerLocalWordsQueryKey });
    // The screens that are still there ask again, as whoever is there now.
    void queryClient.refetchQueries({ type: 'active' });
    return isComplete;
  });

/**
 * Also what screens show, under the open one, too. Those that ask for learners only count as inactive by now, and would
 * not notice that their answer was removed: so all are emptied first, and removed where nobody looks at them.
 */
function forgetAnswers(queryClient: QueryClient): void {
  queryClient.getMutationCache().clear();
  for (const query of queryClient.getQueryCache().getAll()) {
    query.reset();
    // What it began with came from another answer: a day of the path from the learner's home.
    query.setState({ data: undefined, dataUpdatedAt: 0, status: 'pending' });
  }
  queryClient.removeQueries({ predicate: (query) => query.getObserversCount() === 0 });
}
