import { readFileSync } from 'node:fs';
import { dictionary } from 'cmu-pronouncing-dictionary';
import { toIpa } from './ipa';

/** Words spelled alike whose commonest meaning is not the one pronounced first in the source. */
const preferredVariant: Record<string, number> = {
  bass: 2,
  close: 2,
  excuse: 2,
  invalid: 3,
  lead: 2,
  live: 2,
  perfect: 2,
  read: 2,
  tear: 2,
  tears: 2,
  use: 2,
  wind: 2,
  wound: 2,
};

export const readPronunciationLicence = () =>
  readFileSync('node_modules/cmu-pronouncing-dictionary/license', 'utf8').trim();

/** The IPA of a word or phrase, null when one of its words is unknown. `pos` names its commonest part of speech first. */
export function pronounce(headword: string, pos: string): string | null {
  const words = headword.split(/[ -]/).map((word) => pronounceWord(word, pos));
  return words.every((word) => word !== null) ? words.join(' ') : null;
}

function pronounceWord(word: string, pos: string): string | null {
  const variants = ['', '(2)', '(3)', '(4)'].flatMap((suffix) => dictionary[word + suffix] ?? []);
  const [first] = variants;
  if (first === undefined) return null;
  const preferred = preferredVariant[word];
  return toIpa((preferred ? variants[preferred - 1] : choose(variants, word, pos)) ?? first);
}

/** "A récord" but "to recórd", "an éstimət" but "to éstimeit". */
function choose(variants: string[], word: string, pos: string): string | undefined {
  if (!/\bverb/.test(pos) || !/noun|adjective/.test(pos)) return undefined;
  const isVerb = pos.startsWith('verb');
  const fullEnding = variants.map((variant) => /EY\d T$/.test(variant));
  if (new Set(fullEnding).size > 1) return variants[fullEnding.indexOf(isVerb)];
  if (!isVerb && !pos.startsWith('noun')) return undefined;
  const stresses = variants.map(stressedVowel);
  return variants[stresses.indexOf(isVerb ? Math.max(...stresses) : Math.min(...stresses))];
}

/** Which vowel carries the main stress, counted from 0. */
function stressedVowel(arpabet: string): number {
  return arpabet.replace(/\D/g, '').lastIndexOf('1');
}
