import { toWordCandidates } from '@/dictionary/model/wordCandidates';
import { lookUp } from './dictionary';

// What the rules of correction know of single words.

/** Words to put in the place of those from `at` on. */
interface Fix {
  from?: number;
  count?: number;
  to: string;
  why: string;
}

/** The word so many places away, in small letters; empty beyond the sentence's parts. */
export type Near = (distance: number) => string;
/** `isPast`: the sentence tells of a time that is over. `isAsked`: it is a question. */
export type Rule = (near: Near, isPast: boolean, isAsked: boolean) => Fix | null;

export const set = (words: string) => new Set(words.split(' '));
const BE = set("am is are was were i'm you're we're they're he's she's it's");
export const MODAL = set("can can't could couldn't will won't would wouldn't should shouldn't must may might cannot");
export const DO = set("do don't does doesn't did didn't");
export const AUXILIARIES = new Set([...BE, ...MODAL, ...DO, ...set('be been being has have had let')]);
export const THIRD = set('he she it');
export const PLURAL = set('i you we they');
export const PRONOUNS = new Set([...THIRD, ...PLURAL]);
/** "Let him go", "I saw her leave": the verb keeps its plain form after these. */
export const CAUSES = set('let make makes made see saw hear heard help helped watch watched have had feel felt');
export const STATES = set('agree like want know need love believe understand hate have think hope mean wish guess say');
/** Their past looks like the plain form: "he hit me". */
export const SAME_PAST = set(
  'put cut hurt let set shut hit cost quit read bet bid beat spread split burst cast thrust bore shed wound',
);
/** Only their participle does: "he is gone, the time is come". */
export const SAME_PARTICIPLE = new Set([...SAME_PAST, ...set('come become run overcome')]);
const PLAIN_ING = set('bring sing ring string swing spring cling fling sting shed wed');
export const ACTIONS = set('work play study sleep walk talk drink cook watch live wait');
/** Their past is often made up: "buyed". */
export const IRREGULAR = set(
  'buy teach catch think speak run eat come make go take give feel keep write drink know bring find fall break sleep see spend lose hold build send sit stand understand forget begin choose drive fly sell grow throw wear hear leave',
);
export const SILENT_H = /^(hour|honest|honou?r|heir)/;
export const VOWEL_SOUND = /^(?!one|once|eu|ewe|uni[^mnd]|unanim|us[aeu]|ut[ei]|uri|uk)[aeiou]/;

export const NUMBERS = set('two three four five six seven eight nine ten many several these those');

export const kindsOf = (word: string) => lookUp(word)?.kinds ?? [];
export const isPlainVerb = (word: string) => {
  const entry = lookUp(word);
  const isForm = /[^e]ed$|ing$/.test(word) && !PLAIN_ING.has(word);
  return entry?.word === word && entry.kinds[0] === 'verb' && !entry.base && !AUXILIARIES.has(word) && !isForm;
};
export const isPureNoun = (word: string) => {
  const entry = lookUp(word);
  return entry?.word === word && entry.kinds.length === 1 && entry.kinds[0] === 'noun' && !entry.base;
};

/** These are the past of one verb and the plain form of another: "I can't lay it down". */
const OTHER_VERBS = set('lay fell wound bore ground bound needs');

/** Behind a number, "book" is a noun. */
export const isCountedNoun = (word: string) => {
  const entry = lookUp(word);
  return entry?.word === word && entry.kinds[0] === 'noun' && !entry.kinds.includes('adjective') && !entry.base;
};

/** Behind "he" or "we" no noun stands: "he mess up" has a verb in it. */
export const isVerbAfter = (subject: string, word: string) =>
  isPlainVerb(word) ||
  (/^(i|we|they|he|she)$/.test(subject) &&
    lookUp(word)?.word === word &&
    !lookUp(word)?.base &&
    !isPastForm(word) &&
    !AUXILIARIES.has(word) &&
    kindsOf(word).includes('verb') &&
    kindsOf(word).every((kind) => kind === 'verb' || kind === 'noun'));

/** "went", "wanted" and "goes" give their verb; a plain form gives nothing. */
export function plainFormOf(word: string): string | null {
  if (OTHER_VERBS.has(word)) return null;
  const entry = lookUp(word);
  if (entry?.formNote?.startsWith('گذشته') && entry.base) return entry.base;
  if (word === 'has') return 'have';
  if (!/(ed|s)$/.test(word)) return null;
  const base = toWordCandidates(word)
    .slice(1)
    .find((one) => lookUp(one)?.word === one);
  return base && kindsOf(base)[0] === 'verb' ? base : null;
}

export function thirdPerson(verb: string): string {
  if (verb === 'have') return 'has';
  if (/[^aeiou]y$/.test(verb)) return `${verb.slice(0, -1)}ies`;
  return /(s|x|z|ch|sh|o)$/.test(verb) ? `${verb}es` : `${verb}s`;
}

export function ingForm(verb: string): string {
  if (/[^eyo]e$/.test(verb)) return `${verb.slice(0, -1)}ing`;
  return /^[^aeiou]*[aeiou][bdgmnprt]$/.test(verb) ? `${verb + verb.slice(-1)}ing` : `${verb}ing`;
}
export const isPastForm = (word: string) =>
  /ed$/.test(word) || /^(گذشته|اسم مفعول|شکل سوم)/.test(lookUp(word)?.formNote ?? '');

export const UNCOUNTED = set('informations advices homeworks furnitures equipments luggages knowledges');
export const PAST_WANTED = 'از گذشته حرف می‌زنی، پس فعل هم گذشته میاد.';
/** The pronoun is a capital everywhere. */
export const written = (word: string) => word.replace(/^i(?=$|')/, 'I');

/** Here something else begins, which may have a time of its own: "I use the phone that he gave me last year". */
export const OTHER_CLAUSE = set(
  `${[...PRONOUNS].join(' ')} that who which where when what because but and so if since`,
);
