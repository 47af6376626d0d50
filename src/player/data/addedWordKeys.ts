import { useQuery } from '@tanstack/react-query';
import { normalizeWordKey } from '@/core/text/wordKey';
import { useUserDatabase } from '@/core/userDatabase';
import { leitnerWordsQuery } from '@/leitner/data/leitnerCache';
import { FLASHCARD_TYPES, type FlashcardType, type LeitnerWordRow } from '@/leitner/model/leitnerWord';
import type { AddedWordKeys } from '@/subtitles/model/savedWordMarks';

const BETWEEN = '\u001F';

/** The learner's cards by their words, for the marks in the lines; the same map until a word or its kind changes. */
export function useAddedWordKeys(): AddedWordKeys {
  const { data = '' } = useQuery({ ...leitnerWordsQuery(useUserDatabase()), select: signatureOf });
  return keysOf(data);
}

/** A text, so that rows which were only read again count as the same. */
function signatureOf(rows: LeitnerWordRow[]): string {
  return rows
    .map((row) => `${row.normalized_word?.trim() || normalizeWordKey(row.word)}:${row.word_type ?? 'word'}`)
    .filter((entry) => !entry.startsWith(':'))
    .sort()
    .join(BETWEEN);
}

function keysOf(signature: string): AddedWordKeys {
  const keys = new Map<string, FlashcardType>();
  for (const entry of signature ? signature.split(BETWEEN) : []) {
    const colon = entry.lastIndexOf(':');
    const type = FLASHCARD_TYPES.find((known) => known === entry.slice(colon + 1));
    keys.set(entry.slice(0, colon), type ?? 'word');
  }
  return keys;
}
