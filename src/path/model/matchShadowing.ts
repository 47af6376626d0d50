import { sentenceWords } from '@/subtitles/model/sentenceWords';

/** Which words of a line were heard in what the learner said. */
export interface ShadowingMatch {
  /** One for each word of the line. */
  heard: boolean[];
  matched: number;
  total: number;
}

const WHOLE_WORDS: Record<string, string[]> = {
  gonna: ['going', 'to'],
  wanna: ['want', 'to'],
  gotta: ['got', 'to'],
  kinda: ['kind', 'of'],
  sorta: ['sort', 'of'],
  lemme: ['let', 'me'],
  gimme: ['give', 'me'],
  dunno: ['do', 'not', 'know'],
  ok: ['okay'],
  cannot: ['can', 'not'],
  "won't": ['will', 'not'],
  "can't": ['can', 'not'],
  "shan't": ['shall', 'not'],
  "ain't": ['is', 'not'],
};

const ENDINGS = [
  ["n't", 'not'],
  ["'m", 'am'],
  ["'re", 'are'],
  ["'ve", 'have'],
  ["'ll", 'will'],
  ["'d", 'would'],
  // May stand for several words: it matches each of them.
  ["'s", "'s"],
] as const;
const ENDS_IN_S = new Set(['is', 'has', 'us', "'s"]);

const NUMBERS = (
  'zero one two three four five six seven eight nine ten eleven twelve thirteen fourteen fifteen sixteen seventeen ' +
  'eighteen nineteen twenty'
).split(' ');

/** Splits a word into what is compared, so that "I'm gonna" is the same as "I am going to". */
function wordUnits(word: string): string[] {
  const plain = word
    .toLowerCase()
    .replace(/[’‘`]/g, "'")
    .replace(/^[^a-z0-9]+/, '')
    .replace(/[^a-z0-9']+$/, '');
  if (plain === '') return [];
  if (Object.hasOwn(WHOLE_WORDS, plain)) return WHOLE_WORDS[plain] ?? [];
  if (/^\d+$/.test(plain)) return [NUMBERS[Number(plain)] ?? plain];
  const ending = ENDINGS.find(([end]) => plain.endsWith(end) && plain.length > end.length);
  if (ending) return [plain.slice(0, -ending[0].length), ending[1]];
  if (plain.includes('-')) return plain.split('-').filter(Boolean);
  return [plain.replaceAll("'", '')];
}

const textUnits = (text: string): string[] =>
  text
    .split(/[^A-Za-z0-9'’‘`-]+/)
    .filter(Boolean)
    .flatMap(wordUnits);

const sameUnit = (a: string, b: string): boolean =>
  a === b || (a === "'s" && ENDS_IN_S.has(b)) || (b === "'s" && ENDS_IN_S.has(a));

/** Compares a line with what was heard; what was said besides the line does not count. */
export function matchShadowing(line: string, heardText: string): ShadowingMatch {
  const words = sentenceWords(line);
  const target = words.flatMap((word, place) => wordUnits(word).map((unit) => ({ unit, place })));
  const said = textUnits(heardText);

  // The longest run of units that both have in the same order, from each pair of places on.
  const longest = Array.from({ length: target.length + 1 }, () => new Array<number>(said.length + 1).fill(0));
  const from = (i: number, j: number) => longest[i]?.[j] ?? 0;
  const isPair = (i: number, j: number) => sameUnit(target[i]?.unit ?? '', said[j] ?? '');
  for (let i = target.length - 1; i >= 0; i--) {
    const row = longest[i] ?? [];
    for (let j = said.length - 1; j >= 0; j--) {
      row[j] = isPair(i, j) ? from(i + 1, j + 1) + 1 : Math.max(from(i + 1, j), from(i, j + 1));
    }
  }

  const missed = new Set<number>();
  let i = 0;
  for (let j = 0; i < target.length && j < said.length; ) {
    if (isPair(i, j)) {
      i++;
      j++;
    } else if (from(i + 1, j) >= from(i, j + 1)) {
      missed.add(target[i++]?.place ?? -1);
    } else {
      j++;
    }
  }
  for (const { place } of target.slice(i)) missed.add(place);

  const heard = words.map((_, place) => !missed.has(place));
  return { heard, matched: heard.filter(Boolean).length, total: words.length };
}
