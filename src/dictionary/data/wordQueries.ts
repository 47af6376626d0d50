import { queryOptions } from '@tanstack/react-query';
import type { WordDetails } from '../model/wordDetails';
import { readExampleSentences } from './exampleSentences';
import { answerWordDetails } from './lookupWord';

export const dictionaryWordDetailsQueryKey = (word: string) => ['dictionary', 'word-details', word.toLowerCase()];

/** Answers that were built while a dictionary could not be read; the next screen asks again. */
const partialAnswers = new WeakSet<WordDetails>();

export const wordDetailsQuery = (word: string) =>
  queryOptions({
    queryKey: dictionaryWordDetailsQueryKey(word),
    queryFn: async () => {
      const { details, isWhole } = await answerWordDetails(word);
      if (!isWhole && !details) throw new Error('The English–English dictionary could not be read');
      if (!isWhole && details) partialAnswers.add(details);
      return details;
    },
    staleTime: ({ state: { data } }) => (data && partialAnswers.has(data) ? 0 : Number.POSITIVE_INFINITY),
  });

export const wordExamplesQuery = (word: string, limit: number) =>
  queryOptions({
    queryKey: ['dictionary', 'word-examples', word.toLowerCase(), limit],
    queryFn: () => readExampleSentences(word, { limit }),
    staleTime: Number.POSITIVE_INFINITY,
  });
