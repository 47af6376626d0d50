import type { TFunction } from 'i18next';

/** How dictionaries, the server and learners write each part of speech, in lower case and without full stops. */
const ALIASES = {
  noun: ['n', 'noun', 'pn', 'propn'],
  verb: ['v', 'vb', 'vt', 'vi', 'verb'],
  auxiliary: ['aux', 'auxiliary'],
  modal: ['modal'],
  adjective: ['adj', 'a', 'adjective'],
  adverb: ['adv', 'adverb'],
  pronoun: ['pron', 'pronoun'],
  preposition: ['prep', 'preposition', 'adp'],
  conjunction: ['conj', 'conjunction', 'cconj', 'sconj'],
  interjection: ['interj', 'int', 'intj', 'excl', 'exclam', 'interjection'],
  determiner: ['det', 'determiner'],
  article: ['art', 'article'],
  numeral: ['num', 'numeral'],
  plural: ['pl', 'plural'],
  particle: ['part', 'particle'],
  prefix: ['pref', 'prefix'],
  suffix: ['suf', 'suffix'],
  abbreviation: ['abbr', 'abbreviation'],
  phrase: ['phr', 'phrase', 'target vocab'],
  idiom: ['idiom'],
  nounPhrase: ['noun phrase', 'np'],
  verbPhrase: ['verb phrase', 'vp'],
  adjectivePhrase: ['adj phrase', 'adjective phrase', 'adjectival phrase', 'adjp'],
  adverbPhrase: ['adv phrase', 'adverb phrase', 'adverbial phrase', 'advp'],
  prepositionalPhrase: ['prep phrase', 'prepositional phrase'],
  phrasalVerb: ['phrasal verb', 'phrv'],
  collocation: ['collocation'],
} as const;

type PosKey = keyof typeof ALIASES;

const POS_ALIASES = new Map<string, PosKey>(
  (Object.keys(ALIASES) as PosKey[]).flatMap((key) => ALIASES[key].map((alias) => [alias, key] as const)),
);
/** Tags of punctuation and the like: they say nothing about a word. */
const IGNORED_POS_ALIASES = new Set(['punct', 'sym', 'space', 'x']);
const SPLIT_CHARACTERS = /[,/&;|+]+/;
const MAX_POS_LABELS = 3;

/** What a part of speech is called in the interface language; several are named in a row. Null when nothing is known. */
export function formatPartOfSpeechLabel(pos: string | null | undefined, t: TFunction): string | null {
  const labels = new Map<string, string>();
  for (const piece of (pos ?? '').split(SPLIT_CHARACTERS)) {
    const alias = normalizePosAlias(piece);
    if (alias === '' || IGNORED_POS_ALIASES.has(alias)) continue;
    const key = resolvePosKey(alias);
    if (!labels.has(key ?? alias)) labels.set(key ?? alias, key ? t(`word.pos.${key}`) : piece.trim().toUpperCase());
    if (labels.size === MAX_POS_LABELS) break;
  }
  return labels.size > 0 ? [...labels.values()].join(t('word.pos.separator')) : null;
}

const normalizePosAlias = (piece: string): string =>
  piece.replaceAll('.', '').replace(/[_-]+/g, ' ').trim().toLowerCase().replace(/\s+/g, ' ');

const resolvePosKey = (alias: string): PosKey | undefined =>
  POS_ALIASES.get(alias) ?? (alias.endsWith(' phrase') ? 'phrase' : undefined);
