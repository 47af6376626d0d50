import { isWordToken, stripWordEdges, tokenizeSentenceLine } from '@/subtitles/model/sentenceWords';

export type SwipeToken =
  | {
      kind: 'word';
      text: string;
      /** Without what clings to it. */
      clean: string;
      /** Counts the words of the whole sentence. */
      index: number;
    }
  | { kind: 'punct'; text: string }
  | { kind: 'break' };

export type SwipeWordToken = Extract<SwipeToken, { kind: 'word' }>;

/** A sentence as it is laid out: its words, what stands between them, and where a new line begins. */
export function tokenize(sentence: string): SwipeToken[] {
  const tokens: SwipeToken[] = [];
  let index = 0;
  for (const [line, text] of sentence.split('\n').entries()) {
    if (line > 0) tokens.push({ kind: 'break' });
    for (const piece of tokenizeSentenceLine(text)) {
      if (isWordToken(piece)) tokens.push({ kind: 'word', text: piece, clean: stripWordEdges(piece), index: index++ });
      else if (piece.trim()) tokens.push({ kind: 'punct', text: piece.trim() });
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
