import { useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { HttpError } from '@/core/http/customInstance';
import { logoutInProgress } from '@/core/session/logout';
import { showErrorToast } from '@/core/showErrorToast';
import { currentLearner, sendAsNow } from '@/core/sync/flight';
import { useUserDatabase } from '@/core/userDatabase';
import type { Db } from '@/platform/databaseTypes';
import { getNetworkState } from '@/platform/networkState';
import type { ReviewQueueController } from '@/review/model/reviewQueue';
import { CARD_TEXT_LIMITS, shortenText } from '../model/cardTexts';
import type { FlashcardFormValues } from '../model/flashcardForm';
import type { LeitnerWordRow } from '../model/leitnerWord';
import { cardChanges, inWordOrder, sendDeletions } from './cardUploads';
import {
  captureLeitnerCaches,
  getRemoteFlashcardId,
  invalidateLeitnerCaches,
  removeRowFromCaches,
  restoreLeitnerCaches,
  syncLeitnerCachesFromDb,
  updateRowInCaches,
} from './leitnerCache';
import { getLeitnerWordsByIds } from './leitnerReads';
import { deleteLeitnerWordLocal, reinsertLeitnerRow, updateLeitnerWordLocal } from './leitnerWrites';

/** Deletes and changes cards, and tells whether it has. Neither rejects: a change that fails is undone, and the learner is told. */
export function useLeitnerWordMutations() {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const { t } = useTranslation();
  const inFlight = useRef(new Set<string>());
  const [isPending, setIsPending] = useState(false);

  async function run(row: LeitnerWordRow, failure: 'delete_failed' | 'update_failed', change: () => Promise<boolean>) {
    if (inFlight.current.has(row.id)) return false;
    inFlight.current.add(row.id);
    setIsPending(true);
    const isDone = await change();
    if (!isDone) showErrorToast(t(`review.errors.${failure}`));
    inFlight.current.delete(row.id);
    setIsPending(inFlight.current.size > 0);
    return isDone;
  }

  return {
    deleteWord: (row: LeitnerWordRow, queue?: ReviewQueueController) =>
      run(row, 'delete_failed', () => deleteCard({ db, queryClient, queue }, row)),
    updateWord: (row: LeitnerWordRow, values: FlashcardFormValues, queue?: ReviewQueueController) =>
      run(row, 'update_failed', () => updateCard({ db, queryClient, queue }, row, values)),
    isPending,
  };
}

export interface CardPlaces {
  db: Db;
  queryClient: QueryClient;
  /** A review that is running. */
  queue?: ReviewQueueController;
}

/**
 * Takes the card out of every place at once, then off the backend. False when all had to be put back: offline, or when
 * the backend refuses. Where its answer is lost, nobody knows what it did: the deletion then stands, and is repeated.
 */
export async function deleteCard(places: CardPlaces, row: LeitnerWordRow): Promise<boolean> {
  const { db, queryClient, queue } = places;
  const before = captureLeitnerCaches(queryClient);
  const returnToQueue = queue && takeFromQueue(queue, row.id);
  removeRowFromCaches(queryClient, row.id);
  const learner = currentLearner();
  const send = sendAsNow();
  let deleted: LeitnerWordRow | null = null;
  try {
    deleted = await deleteLeitnerWordLocal(db, row.id);
    // A card that was never uploaded is nobody else's business; one on its way there is deleted when it arrives.
    if (deleted && getRemoteFlashcardId(deleted)) {
      if (!(await getNetworkState()).isConnected) throw new Error('offline');
      await inWordOrder(row.normalized_word, () => sendDeletions(db, send, row.normalized_word));
    }
  } catch (error) {
    if (!(deleted && isUnanswered(error))) {
      return undo(places, learner, async () => {
        if (deleted) await reinsertLeitnerRow(db, deleted).catch(() => undefined);
        restoreLeitnerCaches(queryClient, before);
        returnToQueue?.();
      });
    }
  }
  void invalidateLeitnerCaches(queryClient);
  return true;
}

/**
 * A gateway may also have given up waiting for the backend. And where the session has ended, the deletion waits for its
 * learner's return.
 */
const isUnanswered = (error: unknown) =>
  error instanceof HttpError && (!error.response || [401, 502, 504].includes(error.response.status));

/** Gives the way back. By then the learner may have gone on with the session: the card then comes last. */
function takeFromQueue(queue: ReviewQueueController, id: string): () => void {
  const cards = queue.getQueueSnapshot();
  const rest = cards.filter((card) => card.id !== id);
  const card = cards.find((candidate) => candidate.id === id);
  if (!card) return () => undefined;
  const total = queue.getSnapshotTotal();
  const isHead = cards[0] === card;
  queue.setQueueSnapshot(rest);
  queue.setSnapshotTotal(Math.max(0, total - 1));
  if (isHead) queue.onRemoveHeadSideEffects();
  return () => {
    const now = queue.getQueueSnapshot();
    const isUnchanged = now.length === rest.length && now[0]?.id === rest[0]?.id;
    queue.setQueueSnapshot(isUnchanged ? cards : [...now, card]);
    queue.setSnapshotTotal(queue.getSnapshotTotal() + 1);
    if (isHead && isUnchanged) queue.resetHeadSideEffects();
  };
}

/** Gives the card another meaning and kind. False when the old ones had to be put back. */
export async function updateCard(
  places: CardPlaces,
  row: LeitnerWordRow,
  { type, meaning }: FlashcardFormValues,
): Promise<boolean> {
  const { db, queryClient, queue } = places;
  const changed = { ...row, translation: shortenText(meaning.trim(), CARD_TEXT_LIMITS.translation), word_type: type };
  const before = captureLeitnerCaches(queryClient);
  replaceInQueue(queue, changed);
  updateRowInCaches(queryClient, row.id, changed);
  const learner = currentLearner();
  const send = sendAsNow();
  try {
    await updateLeitnerWordLocal(db, row.id, { translation: changed.translation, wordType: type });
    // A card that is on its way to the backend has its id only when it has arrived.
    const serverId = getRemoteFlashcardId(row) ?? (await inWordOrder(row.normalized_word, () => readServerId(db, row)));
    const change = { word: row.word, type, aiBaseTranslation: changed.translation };
    if (serverId) await send(() => cardChanges.send({ serverId, change }));
  } catch {
    return undo(places, learner, async () => {
      const old = { translation: row.translation, wordType: row.word_type };
      await updateLeitnerWordLocal(db, row.id, old).catch(() => undefined);
      restoreLeitnerCaches(queryClient, before);
      replaceInQueue(queue, row);
    });
  }
  void invalidateLeitnerCaches(queryClient);
  return true;
}

async function readServerId(db: Db, { id }: LeitnerWordRow): Promise<string | null> {
  const [card] = await getLeitnerWordsByIds(db, [id]);
  return card ? getRemoteFlashcardId(card) : null;
}

function replaceInQueue(queue: ReviewQueueController | undefined, row: LeitnerWordRow): void {
  const cards = queue?.getQueueSnapshot() ?? [];
  if (cards.some((card) => card.id === row.id)) {
    queue?.setQueueSnapshot(cards.map((card) => (card.id === row.id ? row : card)));
  }
}

/** Puts everything back, then reads it anew: other cards may have changed meanwhile. False, but for a learner who has left. */
async function undo({ db, queryClient, queue }: CardPlaces, learner: string | null, putBack: () => Promise<void>) {
  // The cards of a learner who has signed out must not appear to the next one.
  await logoutInProgress();
  if (learner !== currentLearner()) return true;
  await putBack();
  await syncLeitnerCachesFromDb(db, queryClient).catch(() => undefined);
  await queue?.reconcileFromDatabase?.().catch(() => undefined);
  return false;
}
