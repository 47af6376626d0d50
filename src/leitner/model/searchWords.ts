import { tidyTypedWords } from '@/core/text/wordKey';
import type { LeitnerBucket, LeitnerWordRow } from './leitnerWord';

/** What some keyboards write in the place of Persian letters, and of the apostrophe. */
const PLAIN: Record<string, string> = { ي: 'ی', ى: 'ی', ك: 'ک', ۀ: 'ه', ة: 'ه', '’': "'", '‘': "'" };
/** Vowel marks, the stretching line, and all that nobody sees: half-spaces, and marks of direction in copied text. */
const UNSEEN = /[\u064b-\u065f\u0670\u0640\p{Cf}]/gu;

/** A text as a search compares it. */
export function foldSearchText(text: string | null | undefined): string {
  if (!text) return '';
  return text
    .replace(/[يىكۀة’‘]/g, (letter) => PLAIN[letter] ?? letter)
    .replace(UNSEEN, '')
    .toLowerCase()
    .replace(/\s+/g, ' ')
    .trim();
}

/** Where a half-space belongs, most people type a blank, or nothing. */
const withoutBlanks = (text: string): string => text.replaceAll(' ', '');

const foldQuery = (query: string): string => foldSearchText(tidyTypedWords(query));

/** For a list that keeps its order. */
export const holdsQuery = (text: string, query: string): boolean =>
  withoutBlanks(foldSearchText(text)).includes(withoutBlanks(foldQuery(query)));

/**
 * The cards of a level whose word or meaning begins with the query, then those that hold it further in, and last those
 * that differ from it in their blanks.
 */
export function searchLeitnerWords(
  rows: LeitnerWordRow[],
  query: string,
  level: LeitnerBucket | 'all',
): LeitnerWordRow[] {
  const ofLevel = level === 'all' ? [...rows] : rows.filter((row) => row.level === level);
  const wanted = foldQuery(query);
  if (wanted === '') return ofLevel;
  const joined = withoutBlanks(wanted);
  const beginning: LeitnerWordRow[] = [];
  const inside: LeitnerWordRow[] = [];
  const otherwiseSpaced: LeitnerWordRow[] = [];
  for (const row of ofLevel) {
    const { texts, joinedTexts } = foldedTextsOf(row);
    if (texts.some((text) => text.startsWith(wanted))) beginning.push(row);
    else if (texts.some((text) => text.includes(wanted))) inside.push(row);
    else if (joinedTexts.some((text) => text.includes(joined))) otherwiseSpaced.push(row);
  }
  return [...beginning, ...inside, ...otherwiseSpaced];
}

/** A search runs with each letter typed; the cards stay the same meanwhile. */
const folded = new WeakMap<LeitnerWordRow, FoldedTexts>();

interface FoldedTexts {
  texts: string[];
  joinedTexts: string[];
}

function foldedTextsOf(row: LeitnerWordRow): FoldedTexts {
  let known = folded.get(row);
  if (!known) {
    const texts = [foldSearchText(row.word), foldSearchText(row.translation)];
    known = { texts, joinedTexts: texts.map(withoutBlanks) };
    folded.set(row, known);
  }
  return known;
}
