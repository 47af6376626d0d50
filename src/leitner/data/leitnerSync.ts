import type { QueryClient } from '@tanstack/react-query';
import { create } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import { getApiV1MeFlashcards } from '@/api/flashcards';
import { sendRequest } from '@/api/sendRequest';
import { refusalOf } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import { useAuthStore, type AuthState } from '@/core/session/authStore';
import { runSerializedDbAccess } from '@/core/sqliteQueue';
import { secondsSince } from '@/core/sync/actionAge';
import { createFlight, currentLearner } from '@/core/sync/flight';
import { uploadOnReturn } from '@/core/sync/online';
import { inTransaction, type Db } from '@/platform/databaseTypes';
import { FLASHCARD_TYPES, type FlashcardType, type LeitnerWordRow } from '../model/leitnerWord';
import { isUsableLeitnerRow, mapFlashcardToLeitnerRow } from '../model/serverCard';
import { ageHeader, awaitSentWords, collectSentWords, inWordOrder, sendDeletions, uploadCard } from './cardUploads';
import { getRemoteFlashcardId, syncLeitnerCachesFromDb } from './leitnerCache';
import {
  countPending,
  getLeitnerWordsByIds,
  getPendingGrades,
  getPendingLeitnerWords,
  getPendingReviewSyncRows,
  hasLeitnerWords,
  readDeletedWords,
} from './leitnerReads';
import { markLeitnerReviewSynced } from './leitnerWrites';
import { upsertLeitnerWordsFromRemote } from './mergeServerCards';
import { recoverGrades } from './recordGrade';

// Cards and grades are written on the device first. The push carries them to the backend, the merge brings the
// backend's cards. Nothing here is ever shown to the learner: what fails stays pending for the next trigger.

const SCOPE = 'LeitnerSync';
const PUSH_DELAY_MS = 800;
const FULL_SYNC_DELAY_MS = 2_000;
const PAGE_SIZE = 200;
const MOST_FLUSH_PASSES = 2;
/** After a full synchronisation that did not get through; twice as long after each further one. */
const FIRST_RETRY_MS = 5_000;
const LONGEST_RETRY_MS = 10 * 60_000;

const push = createFlight();
const merge = createFlight();
let pushTimer: ReturnType<typeof setTimeout> | undefined;
let retryTimer: ReturnType<typeof setTimeout> | undefined;

interface FullSyncState {
  /** It is waiting or running. */
  isUnderWay: boolean;
  /** The session that the latest one ran in, and how many in a row did not get through in it. */
  triedForToken: string | null;
  failureCount: number;
  /** The session in which the learner's cards were fetched. */
  fetchedForToken: string | null;
}

const useLeitnerFullSync = create<FullSyncState>(() => ({
  isUnderWay: false,
  triedForToken: null,
  failureCount: 0,
  fetchedForToken: null,
}));

interface SyncContext {
  db: Db;
  queryClient: QueryClient;
  /** Asked at each trigger, so that work rests while nobody is signed in. */
  isAuthenticated: () => boolean;
}

/** Uploads what is pending now, whenever the network is back, and whenever the learner returns to the app. */
export function createSyncListeners({ db, queryClient, isAuthenticated }: SyncContext): () => void {
  const stop = uploadOnReturn(isAuthenticated, () => {
    // Otherwise the backend's cards would not be here before the next start.
    if (useLeitnerFullSync.getState().failureCount > 0) scheduleLeitnerFullSync(db, queryClient, 0);
    else scheduleLeitnerPushSync(db, queryClient);
  });
  return () => {
    stop();
    clearTimeout(pushTimer);
    clearTimeout(retryTimer);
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
export function scheduleLeitnerFullSync(db: Db, queryClient: QueryClient, delayMs = FULL_SYNC_DELAY_MS): void {
  const { isUnderWay, triedForToken, failureCount } = useLeitnerFullSync.getState();
  if (isUnderWay) return;
  clearTimeout(retryTimer);
  const isNewSession = triedForToken !== useAuthStore.getState().accessToken;
  useLeitnerFullSync.setState({ isUnderWay: true, failureCount: isNewSession ? 0 : failureCount });
  logger.info(SCOPE, 'Full sync scheduled');
  setTimeout(() => {
    const { accessToken } = useAuthStore.getState();
    void runFullSync(db, queryClient).then((isDone) => {
      useLeitnerFullSync.setState((state) => ({
        isUnderWay: false,
        triedForToken: accessToken,
        failureCount: isDone ? 0 : state.failureCount + 1,
        fetchedForToken: isDone ? accessToken : state.fetchedForToken,
      }));
      const now = useAuthStore.getState();
      if (!now.isAuthenticated) return;
      // Whoever signed in meanwhile was turned away, and has no cards yet.
      if (now.accessToken !== accessToken) scheduleLeitnerFullSync(db, queryClient, 0);
      else if (!isDone) retryLater(db, queryClient);
    });
  }, delayMs);
}

function retryLater(db: Db, queryClient: QueryClient): void {
  const delayMs = Math.min(FIRST_RETRY_MS * 2 ** (useLeitnerFullSync.getState().failureCount - 1), LONGEST_RETRY_MS);
  retryTimer = setTimeout(() => scheduleLeitnerFullSync(db, queryClient, 0), delayMs);
}

/** A learner who is new on this device has no cards before a full synchronisation has got through. */
const areCardsOnTheirWay = (
  { hasBootstrapped, isAuthenticated, accessToken }: AuthState,
  { fetchedForToken }: FullSyncState,
) => !hasBootstrapped || (isAuthenticated && Boolean(accessToken) && accessToken !== fetchedForToken);

export function useAreCardsOnTheirWay(): boolean {
  const sync = useLeitnerFullSync();
  return useAuthStore((auth) => areCardsOnTheirWay(auth, sync));
}

/** For who waits for the first cards: whether the latest try has failed, and whether another is under way. */
export const useFirstCardsFailure = () =>
  useLeitnerFullSync(useShallow(({ failureCount, isUnderWay }) => ({ hasFailed: failureCount > 0, isUnderWay })));

/** On a device without cards: waits until the learner's have been fetched, however long that takes. */
export async function awaitFirstCards(db: Db): Promise<void> {
  if (await hasLeitnerWords(db)) return;
  await new Promise<void>((resolve) => {
    const look = () => {
      if (areCardsOnTheirWay(useAuthStore.getState(), useLeitnerFullSync.getState())) return;
      stops.forEach((stop) => stop());
      resolve();
    };
    const stops = [useAuthStore.subscribe(look), useLeitnerFullSync.subscribe(look)];
    look();
  });
}

/** Tells whether it got through. */
async function runFullSync(db: Db, queryClient: QueryClient): Promise<boolean> {
  if (!useAuthStore.getState().isAuthenticated) {
    logger.info(SCOPE, 'Full sync skipped; session ended during defer');
    return true;
  }
  try {
    await syncPendingWords(db, queryClient);
    logger.info(SCOPE, 'Push phase completed; starting remote merge');
    await mergeRemoteFlashcardsIntoLocal(db, queryClient);
    logger.info(SCOPE, 'Full sync completed successfully');
    return true;
  } catch (error) {
    logger.error(SCOPE, 'Full sync failed', undefined, undefined, { message: syncErrorMessage(error) });
    logger.warn(SCOPE, 'full', error);
    return false;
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
  await push.join((learner) => uploadPending(db, learner, queryClient));
}

async function uploadPending(db: Db, learner: string | null, queryClient?: QueryClient): Promise<void> {
  await recoverGrades(db);
  for (const wordKey of await runSerializedDbAccess(() => readDeletedWords(db))) {
    await inWordOrder(wordKey, () => sendDeletions(db, learner, wordKey)).catch(() => undefined);
  }
  const cards = await getPendingLeitnerWords(db);
  for (const { id, normalized_word: wordKey } of cards) {
    if (currentLearner() !== learner) return;
    await inWordOrder(wordKey, () => uploadPendingCard(db, id, learner)).catch(() => undefined);
  }
  const gradeCount = await syncPendingReviews(db, learner);
  // A review counts for the streak.
  if (gradeCount > 0) void queryClient?.invalidateQueries({ queryKey: getGetApiV1FeedLibraryQueryKey() });
  if (queryClient && cards.length + gradeCount > 0) await syncLeitnerCachesFromDb(db, queryClient);
}

async function uploadPendingCard(db: Db, id: string, learner: string | null): Promise<void> {
  // Read again: while others were on their way, this one may have arrived, or been changed or deleted.
  const [card] = await getLeitnerWordsByIds(db, [id]);
  if (!card || card.is_synced) return;
  await uploadCard({
    db,
    wordKey: card.normalized_word,
    learner,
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

/** Their grades were refused: another device has deleted them. */
const goneCards = new Set<string>();

async function syncPendingReviews(db: Db, learner: string | null): Promise<number> {
  let count = 0;
  for (const card of await getPendingReviewSyncRows(db)) {
    const serverId = getRemoteFlashcardId(card);
    if (!serverId) continue;
    try {
      await inWordOrder(card.normalized_word, async () => {
        for (const { quality, reviewedAt } of await getPendingGrades(db, card.id)) {
          if (currentLearner() !== learner) return;
          // Whoever gets the same grade twice, because an answer was lost, knows it by this key.
          const age = ageHeader(await secondsSince(reviewedAt));
          const headers = { 'Idempotency-Key': `${serverId} ${reviewedAt}`, ...age };
          const variables = { id: serverId, data: { quality } };
          const settings = { headers, expectsAnswer: true };
          await sendRequest('POST /api/v1/me/flashcards/{id}/review', variables, settings);
          await markLeitnerReviewSynced(db, card.id, reviewedAt);
          count += 1;
        }
      });
    } catch (error) {
      // It stays pending: the word may have been saved anew, which the next merge tells.
      if (refusalOf(error) === 404) goneCards.add(card.id);
    }
  }
  return count;
}

/** Brings the backend's cards; none of the device is deleted. Everything is fetched before anything is written. */
export const mergeRemoteFlashcardsIntoLocal = (db: Db, queryClient?: QueryClient): Promise<void> =>
  merge.join((learner) => fetchAndMerge(db, learner, queryClient));

async function fetchAndMerge(db: Db, learner: string | null, queryClient?: QueryClient): Promise<void> {
  logger.info(SCOPE, 'Merge started');
  const sentMeanwhile = collectSentWords();
  const { rows, totalPages } = await fetchAllCards();
  if (learner === null || currentLearner() !== learner) {
    logger.info(SCOPE, 'Session ended mid-merge; discarding fetched rows');
    return;
  }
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

async function fetchAllCards(): Promise<{ rows: LeitnerWordRow[]; totalPages: number }> {
  const rows: LeitnerWordRow[] = [];
  const seen = new Set<string | undefined>();
  let skippedCount = 0;
  let totalPages = 1;
  // A page without a new card is the last one, whatever the number of pages says.
  for (let page = 1, hasNew = true; hasNew && page <= totalPages; page += 1) {
    const answer = await getApiV1MeFlashcards({ page, limit: PAGE_SIZE });
    // Who sends something else has not said that there are no cards.
    if (!Array.isArray(answer?.data)) throw new Error(`Page ${page} holds no list of cards`);
    const cards = answer.data.filter((card) => !seen.has(card?.id));
    for (const card of cards) seen.add(card?.id);
    hasNew = cards.length > 0;
    totalPages = Number(answer.totalPages) || 0;
    const usable = cards
      .flatMap((card) => card ?? [])
      .map(mapFlashcardToLeitnerRow)
      .filter(isUsableLeitnerRow);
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

/** Whether something waits that the backend would still take. */
export async function hasUnsentCards(db: Db): Promise<boolean> {
  const { unsyncedCount } = await countPending(db);
  return unsyncedCount > 0 || (await getPendingReviewSyncRows(db)).some(({ id }) => !goneCards.has(id));
}

export async function awaitLeitnerSyncIdle(): Promise<void> {
  await Promise.all([push.running(), merge.running()]);
}
