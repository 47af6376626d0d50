import { readFileSync } from 'node:fs';
import { dictionary } from 'cmu-pronouncing-dictionary';
import { toIpa } from './ipa';

/**
 * Words spelled alike but spoken differently, and words whose usual sound is not the first in the source: which variant
 * belongs to which part of speech. Where none is given, it is the first.
 */
const variantOf: Record<string, number | Record<string, number>> = {
  abuse: { verb: 2 },
  africa: 2,
  bass: 2,
  bow: { noun: 2 },
  close: { verb: 2, noun: 2 },
  concrete: 2,
  content: { adjective: 2 },
  dr: 2,
  excuse: { verb: 2 },
  invalid: 3,
  lead: 2,
  live: { verb: 2 },
  lives: { noun: 2 },
  minute: { adjective: 2 },
  outta: 2,
  ow: 2,
  perfect: { adjective: 2 },
  putting: 2,
  read: 2,
  refuse: { noun: 2 },
  separate: { adjective: 2 },
  tear: { noun: 2 },
  tears: { noun: 2 },
  thirty: 2,
  use: { verb: 2 },
  uses: { verb: 3 },
  wind: { noun: 2 },
  winds: { verb: 2 },
  wound: 2,
};

export const readPronunciationLicence = () =>
  readFileSync('node_modules/cmu-pronouncing-dictionary/license', 'utf8').trim();

/**
 * The IPA of a word or phrase, null when one of its words is unknown. `parts` are the parts of speech that it has; it is
 * spoken as the first.
 */
export function pronounce(headword: string, parts: string[]): string | null {
  const words = headword.split(/[ -]/).map((word) => pronounceWord(word, parts));
  return words.every((word) => word !== null) ? words.join(' ') : null;
}

function pronounceWord(word: string, parts: string[]): string | null {
  const variants = ['', '(2)', '(3)', '(4)'].flatMap((suffix) => dictionary[word + suffix] ?? []);
  const [first] = variants;
  if (first === undefined) return null;
  const known = variantOf[word];
  if (known !== undefined) {
    const variant = typeof known === 'number' ? known : known[parts[0] ?? ''];
    return toIpa(variants[(variant ?? 1) - 1] ?? first);
  }
  return toIpa(chooseByPart(variants, parts) ?? withOpenO(variants, word) ?? first);
}

/** "A récord" but "to recórd", "an éstimət" but "to éstimeit". */
function chooseByPart(variants: string[], parts: string[]): string | undefined {
  const [part] = parts;
  if (!parts.includes('verb') || !(parts.includes('noun') || parts.includes('adjective'))) return undefined;
  const fullEnding = variants.map((variant) => /EY\d T$/.test(variant));
  if (new Set(fullEnding).size > 1) return variants[fullEnding.indexOf(part === 'verb')];
  const stresses = variants.map(stressedVowel);
  if (new Set(stresses).size < 2 || (part !== 'verb' && part !== 'noun')) return undefined;
  return variants[stresses.indexOf(part === 'verb' ? Math.max(...stresses) : Math.min(...stresses))];
}

/** Which vowel carries the main stress, counted from 0. */
function stressedVowel(arpabet: string): number {
  return arpabet.replace(/\D/g, '').lastIndexOf('1');
}

/** Many Americans say "caught" like "cot"; learners' dictionaries don't. */
function withOpenO(variants: string[], word: string): string | undefined {
  const [first = ''] = variants;
  return /au|aw|ough|off|oft|oss|ost/.test(word)
    ? variants.find((variant) => variant === first.replace('AA', 'AO'))
    : undefined;
}
