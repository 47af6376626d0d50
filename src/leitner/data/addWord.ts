import { useQueryClient, type QueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import type { FlashcardCreateRequest } from '@/api/shapes/flashcards';
import { logger } from '@/core/logger';
import { showErrorToast } from '@/core/showErrorToast';
import { sendAsNow } from '@/core/sync/flight';
import { normalizeWordKey } from '@/core/text/wordKey';
import { useOneAtATime } from '@/core/useOneAtATime';
import { useUserDatabase } from '@/core/userDatabase';
import type { Db } from '@/platform/databaseTypes';
import { randomUuid } from '@/platform/uuid';
import type { ReviewQueueController } from '@/review/model/reviewQueue';
import appI18n from '@/shell/i18n/appI18n';
import { CARD_TEXT_LIMITS, shortenText } from '../model/cardTexts';
import { typeOfCard, type LeitnerAddWordInput } from '../model/leitnerWord';
import { type CardPlaces, updateCard } from './cardMutations';
import { inWordOrder, uploadCard } from './cardUploads';
import { buildLocalLeitnerRow, invalidateLeitnerCaches, prependRowToCaches } from './leitnerCache';
import { getLeitnerWordsByIds } from './leitnerReads';
import { insertLeitnerWordLocal } from './leitnerWrites';

const SCOPE = 'useAddLeitnerWord';

/** Saves words as flashcards, one at a time for each screen. A review that is running has its queue changed, too. */
export function useAddLeitnerWord(queue?: ReviewQueueController) {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const oneAtATime = useOneAtATime();
  const [isPending, setIsPending] = useState(false);

  /** The card's id, also that of a card which the word had before; null when nothing was saved. */
  const addWord = (input: LeitnerAddWordInput): Promise<string | null> =>
    oneAtATime(() => {
      setIsPending(true);
      return addLeitnerWord(db, queryClient, input, queue).finally(() => setIsPending(false));
    });

  return { addWord, isPending };
}

/** Writes the card on the device, shows it in the lists, and sends it to the backend without waiting for it. */
export async function addLeitnerWord(
  db: Db,
  queryClient: QueryClient,
  input: LeitnerAddWordInput,
  queue?: ReviewQueueController,
): Promise<string | null> {
  const { type, level, nextReviewDate, videoId, videoTimestamp, ...texts } = sanitizeLeitnerInsertInput(input);
  const { word, translation, pos, contextSentence } = texts;
  const normalizedWord = normalizeWordKey(word);
  if (normalizedWord === '') return null; // the backend takes no card without a letter
  const id = toLocalId();
  const card = buildLocalLeitnerRow({
    id,
    word,
    normalizedWord,
    translation,
    pos,
    level,
    nextReviewDate,
    videoId,
    videoTimestamp,
    contextSentence,
    wordType: type,
  });
  try {
    const { inserted, existingId } = await insertLeitnerWordLocal(db, card);
    if (!inserted) {
      const isSaved = !input.isWritten || (await replaceMeaning({ db, queryClient, queue }, existingId, translation));
      return isSaved ? (existingId ?? id) : null;
    }
  } catch (error) {
    logger.warn(SCOPE, 'Local Leitner insert failed', { word, error });
    return null;
  }
  prependRowToCaches(queryClient, card);
  await invalidateLeitnerCaches(queryClient);
  void sendToBackend(db, queryClient, {
    word,
    type,
    pos,
    phonetic: texts.phonetic,
    aiBaseTranslation: translation,
    videoId,
    videoTimestamp,
    contextSentence,
    aiContextualMeaning: texts.aiContextualMeaning,
    clientCardId: id,
  });
  return id;
}

/** What the learner has written must not vanish because the word has a card. False when it could not be saved. */
async function replaceMeaning(places: CardPlaces, id: string | null, meaning: string): Promise<boolean> {
  const [card] = id ? await getLeitnerWordsByIds(places.db, [id]) : [];
  if (!card || card.translation === meaning) return true;
  const values = { type: typeOfCard(card), meaning, meaningMode: 'custom' } as const;
  const isReplaced = await updateCard(places, card, values);
  if (!isReplaced) showErrorToast(appI18n.t('review.errors.update_failed'));
  return isReplaced;
}

async function sendToBackend(db: Db, queryClient: QueryClient, request: FlashcardCreateRequest): Promise<void> {
  const wordKey = normalizeWordKey(request.word);
  const send = sendAsNow();
  const onOrphanLeft = (flashcardId: string, error: unknown) =>
    logger.warn(SCOPE, 'Failed to delete orphaned flashcard', { flashcardId, error });
  try {
    await inWordOrder(wordKey, () => uploadCard({ db, wordKey, send, request, onOrphanLeft }));
    await invalidateLeitnerCaches(queryClient);
  } catch (error) {
    logger.warn(SCOPE, 'Remote flashcard sync failed; keeping local row unsynced', error);
  }
}

/** Callers hand over what dictionaries, subtitles and the AI gave them. */
function sanitizeLeitnerInsertInput(input: LeitnerAddWordInput) {
  const textOf = (name: keyof typeof CARD_TEXT_LIMITS) => {
    const text = input[name];
    return (typeof text === 'string' && shortenText(text.trim(), CARD_TEXT_LIMITS[name])) || undefined;
  };
  return {
    ...input,
    word: textOf('word') ?? '',
    translation: textOf('translation') ?? '',
    pos: textOf('pos'),
    phonetic: textOf('phonetic'),
    contextSentence: textOf('contextSentence'),
    aiContextualMeaning: textOf('aiContextualMeaning'),
  };
}

const toLocalId = () => randomUuid() ?? `${Date.now()}-${Math.random().toString(16).slice(2)}`;
