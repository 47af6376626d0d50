import type { WordListEntry } from './wordList';

export interface WordForm {
  base: string;
  /** How the form is called in English, before the base: "past form of". */
  name: string;
  /** The part of speech in which the base is meant, where the form tells it. */
  part?: string;
  /** "short for “do not”" says all there is to say. */
  explainsItself?: boolean;
}

/** The forms of other words, by headword and part of speech. */
export type WordForms = Map<string, Map<string, WordForm>>;

/** How the word list names the base of a form, in brackets behind its meaning. */
const patterns: [RegExp, Omit<WordForm, 'base'>][] = [
  [/گذشته‌ی ([a-z]+)\)/, { name: 'past form of', part: 'verb' }],
  [/(?:شکل سوم|اسم مفعول) ([a-z]+)\)/, { name: 'past participle of', part: 'verb' }],
  [/(?:شکل ing فعل|از|زمان حال) ([a-z]+)\)/, { name: 'form of', part: 'verb' }],
  [/جمع ([a-z]+)\)/, { name: 'plural of', part: 'noun' }],
  [/صفت (?:برتر|تفضیلی) ([a-z]+)\)/, { name: 'comparative of' }],
  [/صفت (?:عالی|برترین) ([a-z]+)\)/, { name: 'superlative of' }],
  [/کوتاه‌شده‌ی ([a-z' ]+)\)/i, { name: 'short for', explainsItself: true }],
  [/همان ([a-z' ]+)\)/i, { name: 'another spelling of', explainsItself: true }],
  [/شکل (?:خودمانی|محاوره‌ای|گفتاری|عامیانه‌ی) ([a-z' ]+)\)/i, { name: 'informal form of', explainsItself: true }],
  [/شکل قدیمی ([a-z' ]+)\)/i, { name: 'old form of', explainsItself: true }],
];

/**
 * A form whose Persian meaning names its base has that meaning, whatever else is spelled alike: "found" is the past of
 * "find" before it is to set something up. The meanings of each part of speech stand between semicolons.
 */
export function findWordForms(wordList: WordListEntry[]): WordForms {
  const forms: WordForms = new Map();
  for (const { headword, pos, persian } of wordList) {
    const meanings = persian.split('؛');
    pos.split(', ').forEach((part, index) => {
      const form = readForm(meanings[index] ?? meanings.at(-1) ?? '');
      if (form) forms.set(headword, (forms.get(headword) ?? new Map()).set(part, form));
    });
  }
  return forms;
}

function readForm(meaning: string): WordForm | undefined {
  for (const [pattern, form] of patterns) {
    const base = pattern.exec(meaning)?.[1];
    if (base) return { ...form, base };
  }
  return undefined;
}
