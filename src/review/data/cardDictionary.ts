/*
 * Brings dictionary data to review cards in two ways. One hook reads details and examples through
 * cached queries and only returns them for display. The other looks up a missing part of speech
 * for the head card and stores it in the database, then the query caches, then the review queue.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { logger } from '@/core/logger';
import { useUserDatabase } from '@/core/userDatabase';
import { lookupWordDetails } from '@/dictionary/data/lookupWord';
import { wordDetailsQuery, wordExamplesQuery } from '@/dictionary/data/wordQueries';
import { updateRowInCaches } from '@/leitner/data/leitnerCache';
import { updateLeitnerWordPosLocal } from '@/leitner/data/leitnerWrites';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import { exampleSentences } from '../model/reviewCard';
import type { ReviewQueueController } from '../model/reviewQueue';

const SENTENCES = 12;

/** What the dictionaries add to a card. Of phrases they know nothing. */
export function useCardDictionary({ word, contextSentence }: { word: string; contextSentence: string | null }) {
  const headword = word.trim();
  // A space inside the trimmed word marks a phrase, for which neither query is started.
  const isSingle = headword !== '' && !headword.includes(' ');
  // A sentence of only blanks counts as none, so the dictionary examples are still fetched.
  const hasOwnSentence = Boolean(contextSentence?.trim());
  const { data: details } = useQuery({ ...wordDetailsQuery(headword), enabled: isSingle });
  const { data: sentences = [] } = useQuery({
    ...wordExamplesQuery(headword, SENTENCES),
    enabled: isSingle && !hasOwnSentence,
  });
  return {
    phonetic: details?.phonetic?.trim() || null,
    definition: (details?.enEn?.enDefinition ?? details?.definition)?.trim() || null,
    examples: exampleSentences(contextSentence, hasOwnSentence ? [] : sentences),
  };
}

/** Cards that came without a part of speech get it from the dictionaries, while they are on screen. */
export function usePartOfSpeechBackfill(head: LeitnerWordRow | undefined, queue: ReviewQueueController): void {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  // Ids already looked up. They stay here also when nothing was found or the lookup failed, so a
  // card is not asked about again while the component is mounted.
  const asked = useRef(new Set<string>());
  const { id, word, pos } = head ?? {};
  useEffect(() => {
    if (!id || !word || pos || asked.current.has(id)) return undefined;
    asked.current.add(id);
    let isOnScreen = true;
    const fill = async () => {
      const found = (await lookupWordDetails(word))?.pos?.trim();
      // A card that has left the screen by now gets no write at all.
      if (!found || !isOnScreen) return;
      await updateLeitnerWordPosLocal(db, id, found);
      // Leaving during the write keeps the stored value but leaves caches and queue alone.
      if (!isOnScreen) return;
      // The queue is read only after the awaits, so that changes made to it in the meantime are
      // not overwritten with an older copy.
      const cards = queue.getQueueSnapshot().map((card) => (card.id === id ? { ...card, pos: found } : card));
      const card = cards.find((candidate) => candidate.id === id);
      if (card) updateRowInCaches(queryClient, id, card);
      queue.setQueueSnapshot(cards);
    };
    fill().catch((error: unknown) => logger.warn('ReviewScreen', 'Part-of-speech backfill failed', { word, error }));
    return () => {
      isOnScreen = false;
    };
  }, [id, word, pos, db, queryClient, queue]);
}
