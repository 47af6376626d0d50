import { deleteApiV1MeFlashcardsId, postApiV1MeFlashcards } from '@/api/flashcards';
import type { FlashcardCreateRequest } from '@/api/shapes/flashcards';
import { useAuthStore } from '@/core/authStore';
import { HttpError } from '@/core/http/customInstance';
import type { Db } from '@/platform/databaseTypes';
import { deleteCopyOfDeletedWord, updateLeitnerWordSyncState } from './leitnerWrites';

/** Whose cards these are. Work that began for one learner ends when that changes: cards never go to another's account. */
export const currentLearner = (): string | null => useAuthStore.getState().user?.id ?? null;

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

interface Upload {
  db: Db;
  wordKey: string;
  /** Who saved the card. */
  learner: string | null;
  request: FlashcardCreateRequest;
  /** The card was deleted here while it was on its way, and could not be deleted there. */
  onOrphanLeft: (serverId: string, error: unknown) => void;
}

/** Creates a card on the backend and notes its id here. Sending it twice makes one card. */
export async function uploadCard({ db, wordKey, learner, request, onOrphanLeft }: Upload): Promise<void> {
  if (learner !== currentLearner()) throw new Error('Another learner is signed in now');
  const answer = await postApiV1MeFlashcards(request);
  const wordId = answer?.data?.id;
  if (!wordId) throw new Error('The backend did not name the new card');
  const changed = await updateLeitnerWordSyncState(db, request.clientCardId, { isSynced: 1, wordId });
  // After a sign-out the card is gone as well, but stays on the backend.
  if (changed > 0 || learner === null || learner !== currentLearner()) return;
  if (await deleteCopyOfDeletedWord(db, wordKey, wordId)) {
    await deleteServerCard(wordId).catch((error: unknown) => onOrphanLeft(wordId, error));
  }
}

/** A card that is not there any more, deleted on another device perhaps, counts as deleted. */
export async function deleteServerCard(serverId: string): Promise<void> {
  try {
    await deleteApiV1MeFlashcardsId(serverId);
  } catch (error) {
    if (!(error instanceof HttpError && error.response?.status === 404)) throw error;
  }
}
