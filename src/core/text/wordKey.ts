/** Films write “he’ll”, while dictionaries and cards have "he'll". After the last letter the sign ends a quotation. */
export const straightenApostrophes = (text: string): string => text.replace(/’(?=[^]*[\p{L}\p{N}])/gu, "'");

const NOT_IN_A_WORD = /[^\p{L}\p{N} '-]/gu;
/** Most words of a subtitle are their own key already. */
const IS_KEY = /^[a-z0-9'-]+$/;

/** The one identity of an English word or phrase on cards, in subtitles and in caches; empty for anything but text. */
export function normalizeWordKey(value: unknown): string {
  if (typeof value !== 'string') return '';
  if (IS_KEY.test(value)) return value;
  return value.replace(NOT_IN_A_WORD, ' ').trim().toLowerCase().replace(/ {2,}/g, ' ');
}
