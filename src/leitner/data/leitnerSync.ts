import type { QueryClient } from '@tanstack/react-query';
import { getApiV1MeFlashcards } from '@/api/flashcards';
import { sendRequest } from '@/api/sendRequest';
import { streakKeys } from '@/catalog/data/feedQueries';
import { refusalOf } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { runSerializedDbAccess } from '@/core/sqliteQueue';
import { ageHeader, secondsSince } from '@/core/sync/actionAge';
import { createFlight, currentLearner, type Send } from '@/core/sync/flight';
import { uploadOnReturn } from '@/core/sync/online';
import { uploadEach } from '@/core/sync/uploadEach';
import { inTransaction, type Db } from '@/platform/databaseTypes';
import { FLASHCARD_TYPES, type FlashcardType, type LeitnerWordRow } from '../model/leitnerWord';
import { isUsableLeitnerRow, mapFlashcardToLeitnerRow } from '../model/serverCard';
import { awaitSentWords, cardChanges, collectSentWords, inWordOrder, sendDeletions, uploadCard } from './cardUploads';
import { getRemoteFlashcardId, syncLeitnerCachesFromDb } from './leitnerCache';
import {
  countPending,
  firstCards,
  getLeitnerWordsByIds,
  getPendingGrades,
  getPendingLeitnerWords,
  getPendingReviewSyncRows,
  readDeletedWords,
} from './leitnerReads';
import { markGradesRefused, markLeitnerReviewSynced } from './leitnerWrites';
import { upsertLeitnerWordsFromRemote } from './mergeServerCards';
import { recoverGrades } from './recordGrade';
import { lookForWaitingGrades } from './waitingGrades';

// Cards and grades are written on the device first. The push carries them to the backend, the merge brings the
// backend's cards. Nothing here is ever shown to the learner: what fails stays pending for the next trigger.

const SCOPE = 'LeitnerSync';
const PUSH_DELAY_MS = 800;
const PAGE_SIZE = 200;
const MOST_FLUSH_PASSES = 2;
const STREAK_REST_MS = 60_000;

const push = createFlight();
const merge = createFlight();
let pushTimer: ReturnType<typeof setTimeout> | undefined;
/** Since the streak was last asked for: whose it was, and whether they have graded a card meanwhile. */
let streakRest: { learner: string | null; hasNews: boolean } | undefined;

interface SyncContext {
  db: Db;
  queryClient: QueryClient;
  /** Asked at each trigger, so that work rests while nobody is signed in. */
  isAuthenticated: () => boolean;
}

/** Uploads what is pending now, whenever the network is back, and whenever the learner returns to the app. */
export function createSyncListeners({ db, queryClient, isAuthenticated }: SyncContext): () => void {
  const stop = uploadOnReturn(isAuthenticated, () => {
    scheduleLeitnerPushSync(db, queryClient);
    firstCards.retryIfFailed();
  });
  return () => {
    stop();
    clearTimeout(pushTimer);
    firstCards.stopRetrying();
  };
}

/** Soon after the latest change; without a session the uploads fail, and everything stays pending. */
export function scheduleLeitnerPushSync(db: Db, queryClient: QueryClient): void {
  clearTimeout(pushTimer);
  pushTimer = setTimeout(() => {
    syncPendingWords(db, queryClient).catch((error: unknown) => logger.warn(SCOPE, 'push', error));
  }, PUSH_DELAY_MS);
}

/** A push followed by a merge. Dropped while another is waiting or running. */
export function scheduleLeitnerFullSync(db: Db, queryClient: QueryClient, delayMs?: number): void {
  if (firstCards.isTrying()) return;
  logger.info(SCOPE, 'Full sync scheduled');
  firstCards.start(db, () => runFullSync(db, queryClient), delayMs);
}

async function runFullSync(db: Db, queryClient: QueryClient): Promise<void> {
  if (!useAuthStore.getState().isAuthenticated) {
    logger.info(SCOPE, 'Full sync skipped; session ended during defer');
    return;
  }
  try {
    await syncPendingWords(db, queryClient);
    logger.info(SCOPE, 'Push phase completed; starting remote merge');
    await mergeRemoteFlashcardsIntoLocal(db, queryClient);
    logger.info(SCOPE, 'Full sync completed successfully');
  } catch (error) {
    logger.error(SCOPE, 'Full sync failed', undefined, undefined, { message: syncErrorMessage(error) });
    logger.warn(SCOPE, 'full', error);
    throw error;
  }
}

function syncErrorMessage(error: unknown): string {
  if (error instanceof Error) return error.message;
  try {
    return JSON.stringify(error) ?? String(error);
  } catch {
    return String(error);
  }
}

/** Uploads the cards that the backend does not have, then the grades. Callers share one push. */
export async function syncPendingWords(db: Db, queryClient?: QueryClient): Promise<void> {
  await merge.running();
  await push.join((send) => uploadPending(db, send, queryClient));
}

async function uploadPending(db: Db, send: Send, queryClient?: QueryClient): Promise<void> {
  await recoverGrades(db);
  await cardChanges.flush();
  const deleted = await runSerializedDbAccess(() => readDeletedWords(db));
  const cards = await getPendingLeitnerWords(db);
  let gradeCount = 0;
  const deleteCards = (wordKey: string) => inWordOrder(wordKey, () => sendDeletions(db, send, wordKey));
  const upload = ({ id, normalized_word: key }: LeitnerWordRow) =>
    inWordOrder(key, () => uploadPendingCard(db, id, send));
  const uploadGrades = (card: LeitnerWordRow) => uploadPendingGrades(db, card, send, () => (gradeCount += 1));
  if ((await uploadEach(deleted, deleteCards)) && (await uploadEach(cards, upload))) {
    await uploadEach(await getPendingReviewSyncRows(db), uploadGrades);
  }
  await lookForWaitingGrades(db);
  if (gradeCount > 0 && queryClient) renewStreak(queryClient);
  if (queryClient && cards.length + gradeCount > 0) await syncLeitnerCachesFromDb(db, queryClient);
}

/** A review counts for the streak: its first card at once, and those that follow together, once a minute. */
function renewStreak(queryClient: QueryClient): void {
  const learner = currentLearner();
  if (streakRest?.learner === learner) {
    streakRest.hasNews = true;
    return;
  }
  const rest = { learner, hasNews: false };
  streakRest = rest;
  for (const queryKey of streakKeys()) void queryClient.invalidateQueries({ queryKey });
  setTimeout(() => {
    if (streakRest !== rest) return;
    streakRest = undefined;
    if (rest.hasNews && currentLearner() === learner) renewStreak(queryClient);
  }, STREAK_REST_MS);
}

async function uploadPendingCard(db: Db, id: string, send: Send): Promise<void> {
  // Read again: while others were on their way, this one may have arrived, or been changed or deleted.
  const [card] = await getLeitnerWordsByIds(db, [id]);
  if (!card || card.is_synced) return;
  await uploadCard({
    db,
    wordKey: card.normalized_word,
    send,
    request: {
      word: card.word,
      type: resolveFlashcardType(card),
      aiBaseTranslation: card.translation,
      videoId: card.video_id,
      videoTimestamp: card.video_timestamp,
      contextSentence: card.context_sentence ?? '',
      clientCardId: card.id,
    },
    onOrphanLeft: (_id, error) => logger.warn(SCOPE, 'push-delete-orphan', error),
  });
}

const resolveFlashcardType = ({ word_type: type, word }: LeitnerWordRow): FlashcardType =>
  FLASHCARD_TYPES.find((accepted) => accepted === type) ?? (/\s/.test(word.trim()) ? 'collocation' : 'word');

async function uploadPendingGrades(db: Db, card: LeitnerWordRow, send: Send, onArrival: () => void): Promise<void> {
  const serverId = getRemoteFlashcardId(card);
  if (!serverId) return;
  try {
    await inWordOrder(card.normalized_word, async () => {
      for (const { quality, reviewedAt } of await getPendingGrades(db, card.id)) {
        // Whoever gets the same grade twice, because an answer was lost, knows it by this key.
        const age = ageHeader(await secondsSince(reviewedAt));
        const headers = { 'Idempotency-Key': `${serverId} ${reviewedAt}`, ...age };
        const variables = { id: serverId, data: { quality } };
        await send(() => sendRequest('POST /api/v1/me/flashcards/{id}/review', variables, { headers }));
        await markLeitnerReviewSynced(db, card.id, reviewedAt);
        onArrival();
      }
    });
  } catch (error) {
    // Another device has deleted the card. The word may have been saved anew, which the next merge tells.
    if (refusalOf(error) === 404) await markGradesRefused(db, card.id).catch(() => undefined);
    throw error;
  }
}

/** Brings the backend's cards; none of the device is deleted. Everything is fetched before anything is written. */
export const mergeRemoteFlashcardsIntoLocal = (db: Db, queryClient?: QueryClient): Promise<void> =>
  merge.join((send) => fetchAndMerge(db, send, queryClient));

async function fetchAndMerge(db: Db, send: Send, queryClient?: QueryClient): Promise<void> {
  logger.info(SCOPE, 'Merge started');
  const sentMeanwhile = collectSentWords();
  const { rows, totalPages } = await fetchAllCards(send);
  logger.info(SCOPE, `Fetched ${totalPages} page(s), ${rows.length} row(s); starting DB transaction`);
  let failedCount = 0;
  await runSerializedDbAccess(() =>
    inTransaction(db, async () => {
      const deleted = new Set(await readDeletedWords(db));
      const current = rows.filter(({ normalized_word: key }) => !sentMeanwhile.has(key) && !deleted.has(key));
      await upsertLeitnerWordsFromRemote(db, current, (row, error) => {
        failedCount += 1;
        const { id: rowId, word_id: wordId, word, level } = row;
        logger.error(SCOPE, 'Failed to insert row', error, { source: 'sqlite', rowId, wordId, word, level });
      });
    }),
  );
  const insertedCount = rows.length - failedCount;
  logger.info(SCOPE, 'DB transaction finished', { insertedCount, failedCount, totalRows: rows.length });
  if (failedCount > 0) logger.warn(SCOPE, `${failedCount} row(s) failed to upsert during merge`);
  if (queryClient) await syncLeitnerCachesFromDb(db, queryClient);
  logger.info(SCOPE, 'Merge completed; query cache invalidated');
}

async function fetchAllCards(send: Send): Promise<{ rows: LeitnerWordRow[]; totalPages: number }> {
  const rows: LeitnerWordRow[] = [];
  const seen = new Set<string>();
  let skippedCount = 0;
  let totalPages = 1;
  // A page without a new card is the last one, whatever the number of pages says.
  for (let page = 1, hasNew = true; hasNew && page <= totalPages; page += 1) {
    const answer = await send(() => getApiV1MeFlashcards({ page, limit: PAGE_SIZE }));
    const cards = answer.data.filter(({ id }) => !seen.has(id));
    for (const { id } of cards) seen.add(id);
    hasNew = cards.length > 0;
    totalPages = answer.totalPages ?? 0;
    const usable = cards.map(mapFlashcardToLeitnerRow).filter(isUsableLeitnerRow);
    rows.push(...usable);
    skippedCount += cards.length - usable.length;
    const counts = { pageRowCount: usable.length, totalRowsSoFar: rows.length };
    logger.info(SCOPE, `Fetched page ${page}/${totalPages}`, counts);
  }
  if (skippedCount > 0) logger.warn(SCOPE, `${skippedCount} remote card(s) had no word and were skipped`);
  return { rows, totalPages };
}

/** Before a sign-out: uploads until nothing is pending, or until that makes no progress any more. */
export async function flushPendingLeitnerSync(db: Db): Promise<void> {
  clearTimeout(pushTimer);
  await awaitSentWords(); // what the learner has just saved, changed or deleted
  await recoverGrades(db);
  await cardChanges.flush();
  let left = await countPending(db);
  for (let pass = 1; left.unsyncedCount + left.ungradedCount > 0; pass += 1) {
    const before = left;
    await syncPendingWords(db);
    left = await countPending(db);
    if (left.unsyncedCount + left.ungradedCount === 0) return;
    const hasProgress = left.unsyncedCount < before.unsyncedCount || left.ungradedCount < before.ungradedCount;
    if (!hasProgress || pass === MOST_FLUSH_PASSES) {
      logger.warn(SCOPE, 'Flush left rows unsynced', left);
      return;
    }
  }
}

export async function awaitLeitnerSyncIdle(): Promise<void> {
  await Promise.all([push.running(), merge.running()]);
}
