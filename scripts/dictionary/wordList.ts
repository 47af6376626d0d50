import { readFileSync } from 'node:fs';

export const WORD_LIST = 'data/en-fa.tsv';
export const ENGLISH_SENSES = 'data/en-en.tsv';

export interface WordListEntry {
  headword: string;
  /** Parts of speech, the commonest first: "noun, verb". */
  pos: string;
  persian: string;
}

/** One meaning of a word in one part of speech, written for learners. */
export interface EnglishSense {
  headword: string;
  pos: string;
  definition: string;
  example: string | null;
}

/** The English–Persian word list, the commonest words first. */
export const readWordList = (): WordListEntry[] =>
  readTable(WORD_LIST, ([headword = '', pos = '', persian = '', ...rest]) =>
    pos && persian && rest.length === 0 ? { headword, pos, persian } : 'not "headword, parts of speech, Persian"',
  );

/** The app's own English meanings: those that WordNet lacks, or begins with a rare one. */
export const readEnglishSenses = (): EnglishSense[] =>
  readTable(ENGLISH_SENSES, ([headword = '', pos = '', definition = '', example = '', ...rest]) =>
    /^[a-z]+$/.test(pos) && definition && rest.length === 0
      ? { headword, pos, definition, example: example || null }
      : 'not "headword, part of speech, definition, example"',
  );

function readTable<Row extends { headword: string }>(path: string, read: (cells: string[]) => Row | string): Row[] {
  const [, ...lines] = readFileSync(path, 'utf8').trimEnd().split('\n');
  return lines.map((line, index) => {
    const row = read(line.split('\t').map((cell) => cell.trim()));
    const fault = typeof row === 'string' ? row : isHeadword(row.headword) ? null : 'no headword in lower case';
    if (typeof row === 'string' || fault) throw new Error(`${path}, line ${index + 2}: ${fault}`);
    return row;
  });
}

const isHeadword = (text: string) => text !== '' && text === text.toLowerCase();
