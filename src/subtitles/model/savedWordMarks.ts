import type { FlashcardType } from '@/api/shapes/flashcards';
import { normalizeWordKey, straightenApostrophes } from '@/core/text/wordKey';

/** The kind of card by word key. */
export type AddedWordKeys = ReadonlyMap<string, FlashcardType>;

/** Marks a token as a word that the learner has saved. */
export interface AddedTokenMatch {
  /** 1 for the last token of what was saved, which carries the icon; 2 for those before it. */
  flag: 1 | 2;
  type: FlashcardType;
}

interface SavedPhrase {
  words: string[];
  type: FlashcardType;
}

/** Saved phrases by their first word, the longest first. Built once for each map, not for each line. */
const phraseIndexes = new WeakMap<AddedWordKeys, Map<string, SavedPhrase[]>>();

/** One mark or null for each token of a line; null when nothing in it was saved. A phrase goes before its words. */
export function computeAddedTokenMatches(
  tokens: readonly { text: string }[],
  addedWordKeys: AddedWordKeys,
): (AddedTokenMatch | null)[] | null {
  if (tokens.length === 0 || addedWordKeys.size === 0) return null;
  const phrases = getAddedPhraseIndex(addedWordKeys);
  const keys = tokens.map(({ text }) => normalizeWordKey(straightenApostrophes(text)));
  let matches: (AddedTokenMatch | null)[] | null = null;
  for (let start = 0; start < keys.length; start++) {
    const key = keys[start];
    if (!key) continue;
    const phrase = phrases.get(key)?.find(({ words }) => words.every((word, offset) => word === keys[start + offset]));
    const type = phrase?.type ?? addedWordKeys.get(key);
    if (!type) continue;
    matches ??= keys.map(() => null);
    const last = start + (phrase?.words.length ?? 1) - 1;
    for (; start < last; start++) matches[start] = { flag: 2, type };
    matches[last] = { flag: 1, type };
  }
  return matches;
}

function getAddedPhraseIndex(addedWordKeys: AddedWordKeys): Map<string, SavedPhrase[]> {
  let index = phraseIndexes.get(addedWordKeys);
  if (!index) {
    index = new Map();
    for (const [key, type] of addedWordKeys) {
      const words = key.split(' ');
      const [first = ''] = words;
      if (words.length > 1) index.set(first, [...(index.get(first) ?? []), { words, type }]);
    }
    for (const phrases of index.values()) phrases.sort((a, b) => b.words.length - a.words.length);
    phraseIndexes.set(addedWordKeys, index);
  }
  return index;
}
