/*
 * Builds the query options for a word's details and for its example sentences. Both keys use the
 * lower-cased word, so "Run" and "run" share one cached answer. How long an answer stays fresh
 * depends on what it holds and on the store's state at the time of asking.
 */
import { queryOptions } from '@tanstack/react-query';
import { useDictionaryStore } from './dictionaryStore';
import { readExampleSentences } from './exampleSentences';
import { answerWordDetails } from './lookupWord';

const dictionaryWordDetailsQueryKey = (word: string) => ['dictionary', 'word-details', word.toLowerCase()];

/** An answer is kept for good, unless the English–English dictionary has come since, or could not be read then. */
const staleTimeOf = (hasEnglish: boolean): number =>
  hasEnglish || !useDictionaryStore.getState().englishDictReady ? Number.POSITIVE_INFINITY : 0;

export const wordDetailsQuery = (word: string) =>
  queryOptions({
    queryKey: dictionaryWordDetailsQueryKey(word),
    queryFn: async () => {
      const { details, isWhole } = await answerWordDetails(word);
      // Null would be cached as "no such word". Throwing keeps a failed read apart from that,
      // while a partial answer with some content is still returned.
      if (!isWhole && !details) throw new Error('The English–English dictionary could not be read');
      return details;
    },
    staleTime: ({ state: { data } }) => staleTimeOf(Boolean(data?.enEn)),
  });

export const wordExamplesQuery = (word: string, limit: number) =>
  queryOptions({
    queryKey: ['dictionary', 'word-examples', word.toLowerCase(), limit],
    queryFn: () => readExampleSentences(word, { limit }),
    // An empty list counts as an answer without English, so it goes stale once that dictionary is
    // ready.
    staleTime: ({ state: { data } }) => staleTimeOf(Boolean(data?.length)),
  });
