import { readFileSync } from 'node:fs';

export const WORD_LIST = 'data/en-fa.tsv';

export interface WordListEntry {
  headword: string;
  /** Parts of speech, the commonest first: "noun, verb". */
  pos: string;
  persian: string;
}

/** The English–Persian word list, the commonest words first. */
export function readWordList(): WordListEntry[] {
  const [, ...lines] = readFileSync(WORD_LIST, 'utf8').trimEnd().split('\n');
  return lines.map((line, index) => {
    const [headword = '', pos = '', persian = '', ...rest] = line.split('\t').map((cell) => cell.trim());
    const sound = headword && headword === headword.toLowerCase() && pos && persian && rest.length === 0;
    if (!sound) throw new Error(`${WORD_LIST}, line ${index + 2}: not "lower-case headword, part of speech, Persian"`);
    return { headword, pos, persian };
  });
}
