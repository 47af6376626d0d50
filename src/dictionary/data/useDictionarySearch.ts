/*
 * Turns typed text into dictionary suggestions. The query is debounced, tidied and searched, and
 * the rows are stored together with the query they answer. Comparing that query with the settled
 * one tells whether a search is still open, so no separate loading flag can drift out of step.
 */
import { useEffect, useState } from 'react';
import { tidyTypedWords } from '@/core/text/wordKey';
import { useDebouncedValue } from '@/core/useDebouncedValue';
import type { DictionarySuggestion } from '../model/suggestions';
import { searchDictionarySuggestions } from './suggestions';

const RESULT_LIMIT = 24;
const QUIET_MS = 250;
/**
 * One shared array, so that an effect depending on the results does not run again on each render
 * while the field is empty.
 */
const NONE: DictionarySuggestion[] = [];

/** The suggestions for what was typed last; those before stay until the new ones are there. */
export function useDictionarySearch(
  query: string,
  { limit = RESULT_LIMIT, quietMs = QUIET_MS }: { limit?: number; quietMs?: number } = {},
): { results: DictionarySuggestion[]; isSearching: boolean } {
  const settled = tidyTypedWords(useDebouncedValue(query, quietMs));
  const [found, setFound] = useState<{ query: string; rows: DictionarySuggestion[] }>({ query: '', rows: [] });

  useEffect(() => {
    // Each run has its own flag. A slow answer for "ru" that arrives after "run" was searched
    // finds its flag cleared and is dropped.
    let isNewest = true;
    const search = settled ? searchDictionarySuggestions(settled, { limit }) : Promise.resolve([]);
    void search.then((rows) => {
      if (isNewest) setFound({ query: settled, rows });
    });
    return () => {
      isNewest = false;
    };
  }, [settled, limit]);

  return { results: settled ? found.rows : NONE, isSearching: found.query !== settled };
}
