const NOT_IN_A_WORD = /[^\p{L}\p{N} '-]/gu;

/** The one identity of an English word or phrase on cards, in subtitles and in caches; empty for anything but text. */
export function normalizeWordKey(value: unknown): string {
  if (typeof value !== 'string') return '';
  return value.replace(NOT_IN_A_WORD, ' ').trim().toLowerCase().replace(/\s+/g, ' ');
}
