import type { LeitnerBucket, LeitnerWordRow } from './leitnerWord';

/** Letters that Arabic keyboards write in the place of the Persian ones. */
const PERSIAN_LETTERS: Record<string, string> = { ي: 'ی', ى: 'ی', ك: 'ک', ۀ: 'ه', ة: 'ه' };
/** Vowel marks, joiners and the stretching line: some write them, some do not. */
const UNSEEN = /[\u064b-\u065f\u0670\u200c\u200d\u0640]/g;

/** A text as a search compares it. */
export function foldSearchText(text: string | null | undefined): string {
  if (!text) return '';
  return text
    .replace(/[يىكۀة]/g, (letter) => PERSIAN_LETTERS[letter] ?? letter)
    .replace(UNSEEN, '')
    .toLowerCase()
    .replace(/\s+/g, ' ')
    .trim();
}

/** The cards of a level whose word or meaning begins with the query, then those that hold it further in. */
export function searchLeitnerWords(
  rows: LeitnerWordRow[],
  query: string,
  level: LeitnerBucket | 'all',
): LeitnerWordRow[] {
  const ofLevel = level === 'all' ? [...rows] : rows.filter((row) => row.level === level);
  const wanted = foldSearchText(query);
  if (wanted === '') return ofLevel;
  const beginning: LeitnerWordRow[] = [];
  const inside: LeitnerWordRow[] = [];
  for (const row of ofLevel) {
    const texts = foldedTextsOf(row);
    if (texts.some((text) => text.startsWith(wanted))) beginning.push(row);
    else if (texts.some((text) => text.includes(wanted))) inside.push(row);
  }
  return [...beginning, ...inside];
}

/** A search runs with each letter typed; the cards stay the same meanwhile. */
const folded = new WeakMap<LeitnerWordRow, string[]>();

function foldedTextsOf(row: LeitnerWordRow): string[] {
  let texts = folded.get(row);
  if (!texts) {
    texts = [foldSearchText(row.word), foldSearchText(row.translation)];
    folded.set(row, texts);
  }
  return texts;
}
