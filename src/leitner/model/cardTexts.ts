/** How many characters the texts of a card may have. The backend refuses a card with more, each time it is sent. */
export const CARD_TEXT_LIMITS = {
  word: 200,
  translation: 1_000,
  pos: 50,
  phonetic: 100,
  contextSentence: 2_000,
  aiContextualMeaning: 2_000,
};

/** Ends a text that is too long after a whole word, where it has blanks, and says that something is missing. */
export function shortenText(text: string, most: number): string {
  if (text.length <= most) return text;
  const start = text.slice(0, most - 1);
  const lastBlank = start.search(/\s\S*$/);
  // Half of an emoji is no text.
  const end = lastBlank > most / 2 ? start.slice(0, lastBlank) : start.replace(/[\uD800-\uDBFF]$/, '');
  return `${end.trimEnd()}…`;
}
