import { straightenApostrophes } from '@/core/text/wordKey';

/** Latin letters, digits and everything of the Arabic block. */
const LETTER = String.raw`A-Za-z0-9\u0600-\u06FF`;
/** A word begins with a letter and may go on with apostrophes and hyphens. */
const WORD = String.raw`[${LETTER}][${LETTER}'\u2019-]*`;
const WORD_TOKEN_REGEX = new RegExp(`^${WORD}$`);
const WORDS = new RegExp(`(${WORD})`);
const EDGES = new RegExp(`^[^${LETTER}]+|[^${LETTER}]+$`, 'g');

/** The line in pieces, words and what stands between them; joined again, they are the line. */
export const tokenizeSentenceLine = (line: string): string[] => line.split(WORDS).filter(Boolean);

const isWordToken = (piece: string): boolean => WORD_TOKEN_REGEX.test(piece);

export interface SentenceWord {
  word: string;
  /** What stands between the words clings to one of them: a row must not begin with a full stop or a blank. */
  before: string;
  after: string;
}

/** The words of a line in order; joined again with what clings to them, they are the line. */
export function splitIntoWords(line: string): SentenceWord[] {
  const words: SentenceWord[] = [];
  let before = '';
  for (const piece of tokenizeSentenceLine(line)) {
    const last = words.at(-1);
    if (isWordToken(piece)) {
      words.push({ word: piece, before, after: '' });
      before = '';
    } else if (last) {
      // An opening quotation mark belongs to the word that follows it.
      const opening = /(?<=\s)\S+$/.exec(piece)?.[0] ?? '';
      last.after = piece.slice(0, piece.length - opening.length);
      before = opening;
    } else {
      before = piece;
    }
  }
  const last = words.at(-1);
  if (last) last.after += before;
  return words;
}

/** The word itself, without what clings to it: "goin'" is "goin". */
export const stripWordEdges = (token: string): string => straightenApostrophes(token.replace(EDGES, ''));

/** The words that `ClickableSentence` lets the learner press, in the same order. */
export const sentenceWords = (text: string): string[] =>
  text.split('\n').flatMap((line) => tokenizeSentenceLine(line).filter(isWordToken).map(stripWordEdges));
