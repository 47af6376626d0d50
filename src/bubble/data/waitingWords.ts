import type { QueryClient } from '@tanstack/react-query';
import { create } from 'zustand';
import { logger } from '@/core/logger';
import { persistFields } from '@/core/persistFields';
import { useAuthStore } from '@/core/session/authStore';
import { logoutInProgress } from '@/core/session/logout';
import { addLeitnerWord } from '@/leitner/data/addWord';
import type { Db } from '@/platform/databaseTypes';
import { takeAnywherePendingSave, toPendingSave, type AnywherePendingSave } from './anywhere';
import { anywhereAnalytics } from './bubbleAnalytics';

/**
 * Words that were saved over another app while nobody was signed in. The pop-up forgets a word as soon as it has handed
 * it over: it stays here until it is a flashcard, also when the store refuses it or the app is closed meanwhile.
 */
const useWaitingWords = create<{ words: AnywherePendingSave[] }>()(() => ({ words: [] }));

export const waitingWordsRecord = persistFields(useWaitingWords, {
  key: 'noka.bubble.waitingWords',
  fields: ['words'],
  restore: ({ words }) => ({
    words: Array.isArray(words) ? words.map(toPendingSave).filter((word) => word !== null) : [],
  }),
  onLoaded: () => undefined,
});

const keep = (change: (words: AnywherePendingSave[]) => AnywherePendingSave[]) =>
  useWaitingWords.setState(({ words }) => ({ words: change(words) }));

const canSave = () => useAuthStore.getState().isAuthenticated && !logoutInProgress();

let isSaving = false;

/** Makes flashcards of the words that wait, and tells of each that has become one or had one. */
export async function saveWaitingWords(
  db: Db,
  queryClient: QueryClient,
  onSaved: (word: string) => void,
): Promise<void> {
  if (isSaving || !canSave()) return;
  isSaving = true;
  try {
    await waitingWordsRecord.loaded;
    const taken = canSave() && takeAnywherePendingSave();
    if (taken) keep((words) => [...words, taken]);
    for (const waiting of useWaitingWords.getState().words) {
      // The learner may have left while the one before was written.
      if (!canSave() || !useWaitingWords.getState().words.includes(waiting)) return;
      const { aiBaseTranslation = '', ...word } = waiting;
      const nextReviewDate = new Date().toISOString();
      const card = { ...word, translation: aiBaseTranslation, level: 'new' as const, nextReviewDate };
      try {
        if (!(await addLeitnerWord(db, queryClient, card))) continue;
      } catch (error) {
        logger.warn('AnywhereBridge', 'Saving the pop-up word after sign-in failed', error);
        continue;
      }
      keep((words) => words.filter((other) => other !== waiting));
      anywhereAnalytics.savedAfterLogin({ type: word.type });
      onSaved(word.word);
    }
  } finally {
    isSaving = false;
  }
}
