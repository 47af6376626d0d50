import { toWordCandidates } from '@/dictionary/model/wordCandidates';
import { readWordList } from '../../scripts/dictionary/wordList';
import { ingForm, thirdPerson } from './correctionWords';
import { englishDefinition, lookUp, pastOf, pluralOf } from './dictionary';

// Finds the word that a learner has written by ear: "becose", "freind", "studing".

/** Rarer words are hardly ever what somebody meant. */
const COMMON = 5_000;
/** Shorter ones have too many neighbours, and many are names. */
const SHORTEST = 5;
const VOWELS = 'aeiouy';
/** Persian names and things, and rare forms, that look like a slip in a common word. */
const RIGHT = new Set(
  'hamid milad saeed hadis doogh wagged sprang stank belied taxied sheaves priori forma shone clung flung shrank facto gasses radii magna snapp aparat setare setareh parisa toman tomans rials nowruz norouz hafez saadi shiraz tabriz isfahan mashhad kerman karaj sahar saman maryam marjan arash arman armin ramin shirin samira bahar baran kebab taarof sanaz simin hasan hosein hossein karim majid masoud navid nader omid'.split(
    ' ',
  ),
);

let ranks: Map<string, number> | undefined;

export const isKnownWord = (word: string): boolean =>
  Boolean(lookUp(word)) || toWordCandidates(word).some((candidate) => englishDefinition(candidate));

/** A word of the dictionary or one of its forms; not "cuted". */
function isRight(text: string): boolean {
  const base = lookUp(text)?.word;
  if (!base || base === text) return Boolean(base);
  return [pastOf(base), ingForm(base), thirdPerson(base), pluralOf(base)].includes(text);
}

/** The commonest word that sounds like a text which is none; null when there is no such word, or the text is one. */
export function respell(word: string): string | null {
  if (!/^[a-z]+$/.test(word) || word.length < SHORTEST || RIGHT.has(word) || isKnownWord(word)) return null;
  ranks ??= new Map(readWordList().map(({ headword }, rank) => [headword, rank]));
  const rankOf = (text: string) => ranks?.get(lookUp(text)?.word ?? '') ?? COMMON;
  const [best] = [...soundingLike(word)]
    .map((text) => ({ text, rank: rankOf(text) }))
    .filter(({ text, rank }) => rank < COMMON && text.length >= SHORTEST - 1 && isRight(text))
    .sort((a, b) => a.rank - b.rank);
  return best?.text ?? null;
}

/** One letter doubled or single, two changed over, or a vowel too many, too few or another one. */
function soundingLike(word: string): Set<string> {
  const found = new Set<string>();
  for (let at = 1; at <= word.length; at += 1) {
    const [before, letter, after] = [word.slice(0, at), word.charAt(at), word.slice(at + 1)];
    found.add(before + before.slice(-1) + letter + after);
    for (const vowel of VOWELS) found.add(before + vowel + letter + after);
    if (letter === '') continue;
    found.add(before + after.slice(0, 1) + letter + after.slice(1));
    if (VOWELS.includes(letter)) {
      found.add(before + after);
      for (const vowel of VOWELS) found.add(before + vowel + after);
    } else if (letter === before.slice(-1)) found.add(before + after);
  }
  found.delete(word);
  return found;
}
