import { putApiV1MeFlashcardsId } from '@/api/flashcards';
import { sendRequest } from '@/api/sendRequest';
import type { FlashcardCreateRequest, FlashcardUpdateRequest } from '@/api/shapes/flashcards';
import { refusalOf } from '@/core/http/httpError';
import { ageHeader, secondsSince } from '@/core/sync/actionAge';
import { createChangeQueue } from '@/core/sync/changeQueue';
import { type Send, sendAsNow } from '@/core/sync/flight';
import { normalizeWordKey } from '@/core/text/wordKey';
import type { Db } from '@/platform/databaseTypes';
import { getLeitnerWordsByIds, getPendingDeletions } from './leitnerReads';
import { forgetDeletion, nameDeletedCard, updateLeitnerWordSyncState } from './leitnerWrites';

const latestOfWord = new Map<string, Promise<unknown>>();
let sentAbout = new Set<string>();

/**
 * Requests about one word reach the backend one after the other, in the order in which the learner did things: a word
 * that is deleted and saved again at once must not be created there first and deleted afterwards.
 */
export function inWordOrder<T>(wordKey: string, send: () => Promise<T>): Promise<T> {
  sentAbout.add(wordKey);
  const result = (latestOfWord.get(wordKey) ?? Promise.resolve()).then(send);
  const settled: Promise<unknown> = result
    .catch(() => undefined)
    .finally(() => {
      if (latestOfWord.get(wordKey) === settled) latestOfWord.delete(wordKey);
    });
  latestOfWord.set(wordKey, settled);
  return result;
}

/** The words about which something is under way to the backend from now on: a list fetched meanwhile may not know it yet. */
export function collectSentWords(): ReadonlySet<string> {
  sentAbout = new Set(latestOfWord.keys());
  return sentAbout;
}

/** Resolves when everything that is under way now has ended, well or not. */
export const awaitSentWords = () => Promise.all(latestOfWord.values());

/** New meanings of cards. One stands in its list before it has its turn: the learner may leave meanwhile. */
export const cardChanges = createChangeQueue<{ serverId: string; change: FlashcardUpdateRequest }>(
  'noka-card-changes',
  ({ serverId }) => serverId,
  ({ serverId, change }) => {
    const send = sendAsNow();
    return inWordOrder(normalizeWordKey(change.word), () => send(() => putApiV1MeFlashcardsId(serverId, change)));
  },
);

interface Upload {
  db: Db;
  wordKey: string;
  /** In the name of who saved the card. */
  send: Send;
  request: FlashcardCreateRequest;
  /** The card was deleted here while it was on its way, and could not be deleted there. */
  onOrphanLeft: (serverId: string, error: unknown) => void;
}

/** Creates a card on the backend and notes its id here. Sending it twice makes one card, unless it was deleted in between. */
export async function uploadCard({ db, wordKey, send, request, onOrphanLeft }: Upload): Promise<void> {
  // Else the backend would take the new card for the old one, and delete it with that.
  await sendDeletions(db, send, wordKey);
  const [card] = await getLeitnerWordsByIds(db, [request.clientCardId]);
  if (!card) return; // deleted while it waited for its turn
  const create = () => sendRequest('POST /api/v1/me/flashcards', { data: request });
  const { id: wordId } = (await send(create)).data;
  const changed = await updateLeitnerWordSyncState(db, request.clientCardId, { isSynced: 1, wordId });
  if (changed > 0) return;
  // After a sign-out the card is gone as well, but stays on the backend: then no deletion is remembered.
  await nameDeletedCard(db, request.clientCardId, wordId);
  await sendDeletions(db, send, wordKey).catch((error: unknown) => onOrphanLeft(wordId, error));
}

/** Deletes on the backend the cards of a word that were deleted here. Where it gives no answer, they stay remembered. */
export async function sendDeletions(db: Db, send: Send, wordKey: string): Promise<void> {
  for (const { remoteId, deletedAt } of await getPendingDeletions(db, wordKey)) {
    // Where the device cannot note the answer, the deletion is sent once more, which does no harm.
    const forget = () => forgetDeletion(db, remoteId).catch(() => undefined);
    try {
      await deleteRemoteCard(send, remoteId, deletedAt);
    } catch (error) {
      const refusal = refusalOf(error);
      if (refusal !== null) await forget();
      // Not there any more: deleted on another device, or by an earlier request whose answer was lost.
      // Or saved again on another device after it was deleted here: then it comes back.
      if (refusal !== 404 && refusal !== 412) throw error;
    }
    await forget();
  }
}

async function deleteRemoteCard(send: Send, id: string, deletedAt: string | null): Promise<void> {
  const age = await secondsSince(deletedAt);
  try {
    await send(() => sendRequest('DELETE /api/v1/me/flashcards/{id}', { id }, { headers: ageHeader(age) }));
  } catch (error) {
    // The refusal has told the time as well: the deletion may be younger than a clock that was set had it.
    if (refusalOf(error) !== 412 || (await secondsSince(deletedAt)) >= age) throw error;
    await deleteRemoteCard(send, id, deletedAt);
  }
}
