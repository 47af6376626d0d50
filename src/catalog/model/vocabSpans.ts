import { normalizeWordKey } from '@/core/text/wordKey';

/** Words that nobody needs to learn by themselves. */
const VOCAB_STOP_WORDS = new Set(
  (
    'a an the and or but so if of to in on at by for with from up out off as like than that this these those ' +
    'i me my you your he him his she her it its we us our they them their is am are was were be been ' +
    "do does did have has had will would can could not don't i'm it's oh yeah ok okay no yes"
  ).split(' '),
);

const EDGE_PUNCTUATION = /^[^\p{L}\p{N}']+|[^\p{L}\p{N}']+$/gu;

interface VocabSpan {
  phrase: string;
  /** Token indexes; both belong to the span. */
  start: number;
  end: number;
}

/** The phrases that marked tokens form: neighbours belong together. */
export function groupVocabSpans(tokens: string[], marked: number[]): VocabSpan[] {
  const indexes = [...new Set(marked)].filter((index) => Object.hasOwn(tokens, index)).sort((a, b) => a - b);
  const runs: { start: number; end: number }[] = [];
  for (const index of indexes) {
    const last = runs.at(-1);
    if (last && last.end === index - 1) last.end = index;
    else runs.push({ start: index, end: index });
  }
  return runs
    .map(({ start, end }) => ({ phrase: phraseOf(tokens.slice(start, end + 1)), start, end }))
    .filter(({ phrase }) => {
      const key = normalizeWordKey(phrase);
      return key !== '' && !VOCAB_STOP_WORDS.has(key);
    });
}

const phraseOf = (tokens: string[]): string =>
  tokens
    .map((token) => token.replace(EDGE_PUNCTUATION, ''))
    .filter(Boolean)
    .join(' ');

/** Whether a phrase stands, word for word, in one of the others. */
export function isPartOfKnownPhrase(phrase: string, known: string[]): boolean {
  const key = normalizeWordKey(phrase);
  return key !== '' && known.some((other) => ` ${normalizeWordKey(other)} `.includes(` ${key} `));
}
