import { removeUnseenMarks } from './script';

/**
 * Films write “he’ll”, and some people he`ll, while dictionaries and cards have "he'll". After the last letter the sign ends
 * a quotation.
 */
export const straightenApostrophes = (text: string): string =>
  text.replace(/’(?=[^]*[\p{L}\p{N}])|[‘`´](?<=\p{L}.)(?=\p{L})/gu, "'");

const AROUND_WORDS = /^[^\p{L}\p{M}\p{N}']+|[^\p{L}\p{M}\p{N}']+$/gu;

/**
 * What was typed as a word or phrase, in the spelling of dictionaries and cards. Keyboards write “don’t”, a blank after a
 * suggestion and a full stop for two blanks; copied text brings quotation marks, and marks that nobody sees.
 */
export const tidyTypedWords = (text: string): string =>
  straightenApostrophes(removeUnseenMarks(text))
    .replace(AROUND_WORDS, '')
    .replace(/^'(.*)'$/, '$1')
    .replace(/\s+/g, ' ');

const NOT_IN_A_WORD = /[^\p{L}\p{N} '-]/gu;
/** Most words of a subtitle are their own key already. */
const IS_KEY = /^[a-z0-9'-]+$/;

/** The one identity of an English word or phrase on cards, in subtitles and in caches; empty for anything but text. */
export function normalizeWordKey(value: unknown): string {
  if (typeof value !== 'string') return '';
  if (IS_KEY.test(value)) return value;
  return value.replace(NOT_IN_A_WORD, ' ').trim().toLowerCase().replace(/ {2,}/g, ' ');
}
