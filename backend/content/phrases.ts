import { normalizeWordKey, straightenApostrophes } from '@/core/text/wordKey';
import { isFormOf } from './dictionary';

/** These stand for others: "keep your fingers crossed" is said of "my fingers" too. */
const PLACEHOLDERS = new Set(['somebody', "somebody's", 'something', 'your', 'yourself']);
/** "mess things up" still is "mess up". */
const MOST_WORDS_BETWEEN = 2;

export const wordsOf = (text: string): string[] =>
  normalizeWordKey(straightenApostrophes(text)).split(' ').filter(Boolean);

/** Whether a phrase is said somewhere in a text, in any form: "figured that out" says "figure out". */
export function saysPhrase(text: string[], phrase: string): boolean {
  const wanted = wordsOf(phrase).filter((word) => !PLACEHOLDERS.has(word));
  return wanted.length > 0 && text.some((_, start) => followsFrom(text.slice(start), wanted));
}

function followsFrom(text: string[], wanted: string[]): boolean {
  let next = 0;
  return wanted.every((word, index) => {
    const reach = index === 0 ? 1 : MOST_WORDS_BETWEEN + 1;
    const found = text.slice(next, next + reach).findIndex((one) => isFormOf(one, word));
    next += found + 1;
    return found >= 0;
  });
}
