import { MAX_EXAMPLE_LENGTH } from '../../src/dictionary/model/exampleSentences';
import { toWordCandidates } from '../../src/dictionary/model/wordCandidates';
import { createExplain, type Explanation } from './explanations';
import { findWordForms, type WordForms } from './wordForms';
import type { EnglishSense, WordListEntry } from './wordList';
import type { WordNetEntry } from './wordNet';

interface EnglishEntry {
  headword: string;
  pos: string;
  definition: string;
  example: string | null;
}

const MAX_EXAMPLES = 6;

const CONTENT_WORD = /^(noun|verb|adjective|adverb)$/;
const LITTLE_WORD = /^(pronoun|determiner|preposition|conjunction|auxiliary|interjection)$/;

/**
 * What a learner gets to read in English: an entry for each word and part of speech, the commonest words first. Each
 * entry has one example; behind them all stand entries that carry the further examples, with the meaning they show.
 *
 * The word list decides which parts of speech a word has and which comes first.
 */
export function toEnglishEntries(
  wordNet: WordNetEntry[],
  wordList: WordListEntry[],
  ownSenses: EnglishSense[],
): EnglishEntry[] {
  const listed = new Map(wordList.map(({ headword, pos }, rank) => [headword, { parts: pos.split(', '), rank }]));
  const worth = withoutRareNames(wordNet, (headword) => listed.has(headword));
  const explain = createExplain(worth, wordList, ownSenses);
  const forms = findWordForms(wordList);

  /** The parts of speech in which WordNet knows a word, the commonest first, and how often it is used in all. */
  const known = new Map<string, { parts: string[]; uses: number }>();
  for (const entry of worth.toSorted((a, b) => countUses(b) - countUses(a))) {
    const before = known.get(entry.headword);
    known.set(entry.headword, {
      parts: [...(before?.parts ?? []), entry.pos],
      uses: (before?.uses ?? 0) + countUses(entry),
    });
  }

  const partsOf = (headword: string): string[] => {
    const parts = listed.get(headword)?.parts ?? [];
    // A phrase or an abbreviation of the list may be a noun to WordNet.
    const isDecided = parts.some((part) => CONTENT_WORD.test(part)) || LITTLE_WORD.test(parts[0] ?? '');
    return isDecided ? parts : [...parts, ...(known.get(headword)?.parts ?? [])];
  };

  const explainAll = (headword: string): Explanation[] => {
    const explanations = new Map<string, Explanation>();
    for (const part of partsOf(headword)) {
      const explanation = explain(headword, part);
      // "Can" as a tin explains nothing to a learner who met the little word.
      if (!explanation && explanations.size === 0 && LITTLE_WORD.test(part)) return [];
      if (explanation && !explanations.has(explanation.pos)) explanations.set(explanation.pos, explanation);
    }
    return [...explanations.values()];
  };

  const words = [...new Set([...known.keys(), ...listed.keys()])].map((headword) => ({
    headword,
    rank: listed.get(headword)?.rank ?? wordList.length,
    uses: known.get(headword)?.uses ?? 0,
  }));
  const entries = words
    .sort((a, b) => a.rank - b.rank || b.uses - a.uses || (a.headword < b.headword ? -1 : 1))
    .flatMap(({ headword }) => explainAll(headword).map((explanation) => toEntries(headword, explanation, forms)));
  return [...entries.flatMap((entry) => entry.slice(0, 1)), ...entries.flatMap((entry) => entry.slice(1))];
}

/** Names, places and abbreviations are kept where the texts that WordNet counted or the word list have them. */
const withoutRareNames = (wordNet: WordNetEntry[], isListed: (headword: string) => boolean): WordNetEntry[] =>
  wordNet
    .map((entry) => ({
      ...entry,
      senses: entry.senses.filter((sense) => !sense.isName || sense.uses > 0 || isListed(entry.headword)),
    }))
    .filter((entry) => entry.senses.length > 0);

const countUses = ({ senses }: WordNetEntry) => senses.reduce((sum, sense) => sum + sense.uses, 0);

function toEntries(headword: string, { pos, form, meaning, examples }: Explanation, forms: WordForms): EnglishEntry[] {
  const [first, ...further] = examples
    .filter(({ sentence }) => sentence.length <= MAX_EXAMPLE_LENGTH && mentions(sentence, headword, forms))
    .slice(0, MAX_EXAMPLES);
  const definition = form && meaning ? `${form}:\n${meaning}` : (form ?? meaning);
  return [
    { headword, pos, definition, example: first?.sentence ?? null },
    ...further.map((example) => ({ headword, pos, definition: example.meaning, example: example.sentence })),
  ];
}

/** Whether each word of the headword occurs in some form: WordNet's examples serve all synonyms of a meaning. */
function mentions(example: string, headword: string, forms: WordForms): boolean {
  const met = new Set<string>();
  for (const word of example.toLowerCase().match(/[a-z'-]+/g) ?? []) {
    for (const candidate of toWordCandidates(word)) met.add(candidate);
    for (const { base } of forms.get(word)?.values() ?? []) met.add(base);
  }
  return headword.split(' ').every((word) => met.has(word));
}
