import { splitIntoWords, stripWordEdges } from '@/subtitles/model/sentenceWords';

type SwipeToken =
  | {
      kind: 'word';
      text: string;
      /** Without what clings to it. */
      clean: string;
      /** Counts the words of the whole sentence. */
      index: number;
      /** The punctuation that stands with it, as in a printed line. */
      before: string;
      after: string;
      /** Not in "3:30". */
      isBlankNext: boolean;
    }
  | { kind: 'punct'; text: string }
  | { kind: 'break' };

export type SwipeWordToken = Extract<SwipeToken, { kind: 'word' }>;

/** A sentence as it is laid out: its words, lines without any, and where a new line begins. */
export function tokenize(sentence: string): SwipeToken[] {
  const tokens: SwipeToken[] = [];
  let index = 0;
  for (const [line, text] of sentence.split('\n').entries()) {
    if (line > 0) tokens.push({ kind: 'break' });
    const words = splitIntoWords(text);
    if (words.length === 0 && text.trim()) tokens.push({ kind: 'punct', text: text.trim() });
    for (const { before, word, after } of words) {
      const clean = stripWordEdges(word);
      tokens.push({
        kind: 'word',
        text: word,
        clean,
        index: index++,
        before: before.trimStart(),
        after: after.trimEnd(),
        isBlankNext: /\s$/.test(after),
      });
    }
  }
  return tokens;
}

/** The words between two of them, both included, in reading order. */
export function phraseBetween(tokens: readonly SwipeToken[], a: number, b: number): string {
  const from = Math.min(a, b);
  const to = Math.max(a, b);
  return tokens
    .flatMap((token) => (token.kind === 'word' && token.index >= from && token.index <= to ? [token.clean] : []))
    .join(' ');
}
