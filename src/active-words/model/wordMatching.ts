// Finds an English word in what a learner wrote or said, in any regular form.

/** Two further words may stand between the words of a phrase: "give them all up". */
const GAP = "[^a-z0-9]+(?:[a-z0-9']+[^a-z0-9]+){0,2}?";
const ENDINGS = ['s', 'es', 'ed', 'd', 'ing', 'er', 'est', 'ly', "'s"];
const DOUBLED_ENDINGS = ['ed', 'ing', 'er', 'est'];
const SHORTEST_REWRITTEN = 4;

/** What makes a word out of one of its forms; each is tried on the form itself. */
const BASE_RULES: [RegExp, string][] = [
  [/(?:ies|ied|ier|iest)$/, 'y'],
  [/([bdgmnprt])\1(?:ed|ing|er|est)$/, '$1'],
  [/(?:ed|ing|er|est)$/, ''],
  [/(?:ed|ing|er|est)$/, 'e'],
  [/es$/, ''],
  [/s$/, ''],
  [/d$/, ''],
  [/ly$/, ''],
  [/'s$/, ''],
];

const straightenApostrophes = (text: string) => text.replace(/[’‘`]/g, "'");

/** Only small Latin letters, digits, apostrophes and single spaces are left. */
const normalizeEnglish = (text: string): string =>
  straightenApostrophes(text.toLowerCase())
    .replace(/[^a-z0-9' ]+/g, ' ')
    .replace(/ +/g, ' ')
    .trim();

/** The identity of a word in this practice. */
export const activeWordKey = (word: string): string => normalizeEnglish(word);

/** The word with every regular ending; a phrase stays as it is. */
function wordForms(text: string): string[] {
  const word = normalizeEnglish(text);
  if (word === '' || word.includes(' ')) return [word];
  const forms = [word, ...ENDINGS.map((ending) => word + ending)];
  const stem = word.slice(0, -1);
  if (word.endsWith('e')) forms.push(...['ing', 'ed', 'er', 'est'].map((ending) => stem + ending));
  if (word.endsWith('y') && word.length > 2) {
    forms.push(...['ies', 'ied', 'ier', 'iest', 'ily'].map((ending) => stem + ending));
  }
  if (/^.{2,}[bdgmnprt]$/.test(word)) forms.push(...DOUBLED_ENDINGS.map((ending) => word + word.slice(-1) + ending));
  return [...new Set(forms)];
}

/** The word itself, and what it may be a form of. */
function lemmaCandidates(text: string): string[] {
  const word = normalizeEnglish(text);
  if (word === '' || word.includes(' ')) return [word];
  const bases = BASE_RULES.filter(([ending]) => ending.test(word))
    .map(([ending, replacement]) => word.replace(ending, replacement))
    .filter((base) => base.length >= SHORTEST_REWRITTEN);
  return [...new Set([word, ...bases])];
}

/**
 * An apostrophe belongs to a word only between two letters: "the dogs' house" and "he said 'dog'" hold the dog. Nothing in
 * a normalized word has a meaning in a pattern.
 */
function partPattern(word: string): string {
  const forms = new Set(lemmaCandidates(word).flatMap(wordForms));
  return `(?<![a-z0-9]'?)(?:${[...forms].sort((a, b) => b.length - a.length).join('|')})(?!'?[a-z0-9])`;
}

/** Where a word or phrase first stands in a text; null when it does not. `end` lies behind its last letter. */
export function findWordInText(text: string, target: string): { start: number; end: number } | null {
  const words = normalizeEnglish(target).match(/[a-z0-9]+(?:'[a-z0-9]+)*/g);
  if (!words) return null;
  const match = new RegExp(words.map(partPattern).join(GAP), 'i').exec(straightenApostrophes(text));
  return match && { start: match.index, end: match.index + match[0].length };
}

export const textUsesWord = (text: string, target: string): boolean => findWordInText(text, target) !== null;

/** A line of a film with a gap where the word stands. */
export interface RecallCloze {
  before: string;
  /** The first letter, and a line for each other one. */
  hint: string;
  after: string;
  /** The word as the line spells it. */
  answerInLine: string;
}

export function buildRecallCloze(line: string | null | undefined, target: string): RecallCloze | null {
  const place = line?.trim() ? findWordInText(line, target) : null;
  if (!line || !place) return null;
  const answerInLine = line.slice(place.start, place.end);
  return {
    before: line.slice(0, place.start),
    hint: maskWord(answerInLine, 1),
    after: line.slice(place.end),
    answerInLine,
  };
}

/** Shows so many characters of a word; spaces are always seen. */
export const maskWord = (word: string, shown: number): string =>
  word.slice(0, shown) + word.slice(shown).replace(/\S/g, '_');

/** Whether what the learner typed holds the word, or the form in which the film's line has it. */
export const recallMatches = (answer: string, target: string, lineForm?: string): boolean =>
  textUsesWord(answer, target) ||
  (Boolean(lineForm) &&
    normalizeEnglish(answer)
      .split(' ')
      .includes(normalizeEnglish(lineForm ?? '')));
