import { MAX_EXAMPLE_LENGTH } from '../../src/dictionary/model/exampleSentences';
import { toWordCandidates } from '../../src/dictionary/model/wordCandidates';
import type { WordListEntry } from './wordList';
import type { PartOfSpeech, Sense, WordNetEntry } from './wordNet';

export interface EnglishEntry {
  headword: string;
  pos: string;
  definition: string;
  example: string | null;
}

const MAX_SENSES = 3;
const MAX_EXAMPLES = 6;

/**
 * What a learner gets to read of WordNet: an entry for each word and part of speech, the commonest words first. Each
 * entry has one example; behind them all stand entries that carry the further examples, with the meaning they show.
 */
export function toEnglishEntries(wordNet: Iterable<WordNetEntry>, wordList: WordListEntry[]): EnglishEntry[] {
  const listed = new Map(wordList.map(({ headword, pos }, rank) => [headword, { parts: pos.split(', '), rank }]));
  const inflected = findInflectedForms(wordList);

  const kept = new Map<string, { pos: PartOfSpeech; senses: Sense[]; uses: number }[]>();
  for (const { headword, pos, senses } of wordNet) {
    const known = listed.get(headword);
    const worth = senses.filter((sense) => !sense.isName || sense.uses > 0 || known);
    if (worth.length === 0 || (known && !isUsedAs(known.parts, pos))) continue;
    const uses = worth.reduce((sum, sense) => sum + sense.uses, 0);
    kept.set(headword, [...(kept.get(headword) ?? []), { pos, senses: worth, uses }]);
  }

  /** The senses of each part of speech; WordNet has no irregular forms, so "gave" has those of "give". */
  const partsOf = (headword: string) => {
    const order = listed.get(headword)?.parts ?? [];
    const own = kept.get(headword);
    if (own) return own.toSorted((a, b) => order.indexOf(a.pos) - order.indexOf(b.pos) || b.uses - a.uses);
    const borrowed = kept.get(inflected.get(headword)?.base ?? '')?.find(({ pos }) => order.includes(pos));
    return borrowed ? [borrowed] : [];
  };

  const toEntries = (headword: string): EnglishEntry[][] =>
    partsOf(headword).map(({ pos, senses }) => {
      const form = kept.has(headword) ? undefined : inflected.get(headword);
      const definition = (form ? `${form.name} “${form.base}”:\n` : '') + define(senses);
      const shown = senses.flatMap((sense) =>
        sense.examples
          .filter((example) => example.length <= MAX_EXAMPLE_LENGTH && mentions(example, headword, inflected))
          .map((example) => ({ headword, pos, definition: readable(sense.definition), example })),
      );
      const [first, ...further] = shown.slice(0, MAX_EXAMPLES);
      return [{ headword, pos, definition, example: first?.example ?? null }, ...further];
    });

  const entries = [...new Set([...kept.keys(), ...inflected.keys()])]
    .map((headword) => ({
      headword,
      rank: listed.get(headword)?.rank ?? wordList.length,
      uses: kept.get(headword)?.reduce((sum, part) => sum + part.uses, 0) ?? 0,
    }))
    .sort((a, b) => a.rank - b.rank || b.uses - a.uses || (a.headword < b.headword ? -1 : 1))
    .flatMap(({ headword }) => toEntries(headword));
  return [...entries.flatMap((entry) => entry.slice(0, 1)), ...entries.flatMap((entry) => entry.slice(1))];
}

/** How the word list names the base of an inflected form, and how that reads in English. */
const formNames: [RegExp, string][] = [
  [/گذشته‌ی ([a-z]+)\)/, 'past form of'],
  [/(?:شکل سوم|اسم مفعول) ([a-z]+)\)/, 'past participle of'],
  [/جمع ([a-z]+)\)/, 'plural of'],
  [/صفت (?:برتر|تفضیلی) ([a-z]+)\)/, 'comparative of'],
  [/صفت (?:عالی|برترین) ([a-z]+)\)/, 'superlative of'],
  [/(?:از|زمان حال) ([a-z]+)\)/, 'form of'],
];

type InflectedForms = Map<string, { base: string; name: string }>;

function findInflectedForms(wordList: WordListEntry[]): InflectedForms {
  const forms: InflectedForms = new Map();
  for (const { headword, persian } of wordList)
    for (const [pattern, name] of formNames) {
      const base = pattern.exec(persian)?.[1];
      if (base && !forms.has(headword)) forms.set(headword, { base, name });
    }
  return forms;
}

/**
 * The word list decides: WordNet knows "it" and "us" only as abbreviations, and "can" first as a tin, which explains
 * nothing to a learner who met the little word.
 */
function isUsedAs(listed: string[], pos: PartOfSpeech): boolean {
  if (/^(pronoun|determiner|preposition|conjunction|auxiliary)$/.test(listed[0] ?? '')) return false;
  return listed.includes(pos) || !listed.some((part) => /^(noun|verb|adjective|adverb)$/.test(part));
}

/** The first senses, as long as they are not much rarer than the commonest. */
function define(senses: Sense[]): string {
  const commonest = senses[0]?.uses ?? 0;
  const shown = senses
    .filter((sense, index) => index === 0 || (sense.uses > 0 && sense.uses >= commonest / 8))
    .slice(0, MAX_SENSES)
    .map((sense) => readable(sense.definition));
  return shown.length > 1 ? shown.map((text, index) => `${index + 1}. ${text}`).join('\n') : (shown[0] ?? '');
}

/** WordNet opens quotations with a backquote. */
const readable = (definition: string) => definition.replaceAll('`', "'");

/** Whether each word of the headword occurs in some form: WordNet's examples serve all synonyms of a meaning. */
function mentions(example: string, headword: string, inflected: InflectedForms): boolean {
  const met = new Set<string>();
  for (const word of example.toLowerCase().match(/[a-z'-]+/g) ?? []) {
    for (const candidate of toWordCandidates(word)) met.add(candidate);
    const base = inflected.get(word)?.base;
    if (base) met.add(base);
  }
  return headword.split(' ').every((word) => met.has(word));
}
