/*
 * Checks which phrase each token of a line is assigned to, in two tables of cases. Both write a
 * line as one string, which `tokensOf` turns into tokens with their groups. The first table uses
 * the default word-key matching and compares kinds and ranges; the second goes through the
 * matching for the line over the film and compares kinds only.
 */
import type { CollocationEntry, CueToken, IdiomEntry } from './cue';
import { computeLandscapeTokenVisuals, computeTokenVisuals } from './tokenVisuals';

/** "give:1 up:1" are two tokens of group 1. */
const tokensOf = (line: string): CueToken[] =>
  line.split(' ').map((piece) => {
    // A piece without a colon leaves `groupId` undefined, so that token belongs to no group.
    const [text = '', groupId] = piece.split(':');
    return { text, groupId };
  });
const idiom = (term: string): IdiomEntry => ({ term, meaning_en: 'm', meaning_fa: '', example: '', level: '' });
const phrase = (text: string, type: CollocationEntry['type'] = 'COLLOCATION'): CollocationEntry => ({
  phrase: text,
  meaning: 'm',
  explanation: '',
  type,
});

/** Each token's kind and range, as in "idiom 0-2". */
function marks(line: string, data: { idioms?: IdiomEntry[]; collocations?: CollocationEntry[]; vocab?: number[] }) {
  const { idioms = [], collocations = [], vocab = [] } = data;
  const visuals = computeTokenVisuals(
    { enrichedData: { idioms, collocations }, vocabTokenIndices: vocab },
    tokensOf(line),
  );
  // A token that no phrase covers has a null range and shows its kind alone.
  return visuals.map(({ kind, phraseRange }) =>
    phraseRange ? `${kind} ${phraseRange.start}-${phraseRange.end}` : kind,
  );
}

// Each row holds a title, the line, its data and one mark per token. In "strong black coffee" both
// phrases cover "black": 0-1 is applied first, then 1-2 replaces it because an equal kind wins
// when it comes later, while "strong" keeps 0-1. In the "pick — up" row the group gives 0-2, and
// the word to learn at 2 takes over that kind but narrows its own range to 2-2. "Get — up" stays
// unmarked outside a group, since the dash is a token between the two words.
it.each<[string, string, Parameters<typeof marks>[1], string[]]>([
  ['nothing to mark', 'no phrase here', {}, ['default', 'default', 'default']],
  [
    'a group that is an idiom, with a word between its tokens',
    'Break:a the Ice!:a',
    { idioms: [idiom('break the ice')] },
    ['idiom 0-2', 'idiom 0-2', 'idiom 0-2'],
  ],
  ['a group without a phrase', 'make:a do:a', {}, ['collocation 0-1', 'collocation 0-1']],
  ['a word to learn, and one beyond the line', 'a menu', { vocab: [1, 2] }, ['default', 'collocation 1-1']],
  [
    'a word to learn inside a group that no text matches',
    'pick:a —:a up:a',
    { collocations: [phrase('pick up', 'PHRASAL_VERB')], vocab: [2] },
    ['phrasalVerb 0-2', 'phrasalVerb 0-2', 'phrasalVerb 2-2'],
  ],
  [
    'an idiom before a collocation over the same words',
    'piece of cake',
    { idioms: [idiom('piece of cake')], collocations: [phrase('piece of cake'), phrase('cake', 'TARGET_VOCAB')] },
    ['idiom 0-2', 'idiom 0-2', 'idiom 0-2'],
  ],
  [
    'of two equal kinds the later one',
    'strong black coffee',
    { collocations: [phrase('strong black'), phrase('black coffee')] },
    ['collocation 0-1', 'collocation 1-2', 'collocation 1-2'],
  ],
  [
    'every place where a phrase stands, whatever its punctuation',
    'Get up, get up. Get — up',
    { collocations: [phrase('get up', 'PHRASAL_VERB')] },
    ['phrasalVerb 0-1', 'phrasalVerb 0-1', 'phrasalVerb 2-3', 'phrasalVerb 2-3', 'default', 'default', 'default'],
  ],
])('marks %s', (_what, line, data, expected) => {
  expect(marks(line, data)).toEqual(expected);
});

// Group text and phrase are normalized differently here. The group "Well, well!" becomes "well
// well", which differs from the phrase "well, well", so the group alone would be a collocation;
// the word-by-word search then finds "well" twice in a row at 0, 1 and 2 and makes all four tokens
// an idiom. In "now, — then" the dash blocks that search, and the collocation stays.
it.each<[string, string, CollocationEntry[], string[]]>([
  ['a shortened name', 'the U.S. army', [phrase('us army')], ['default', 'collocation', 'collocation']],
  ['a typographic apostrophe', 'Don’t worry!', [phrase('dont worry', 'PHRASAL_VERB')], ['phrasalVerb', 'phrasalVerb']],
  [
    'a group by its own words only, a phrase with punctuation word by word',
    'Well,:a well!:a Well, well!',
    [phrase('well, well', 'IDIOM')],
    ['idiom', 'idiom', 'idiom', 'idiom'],
  ],
  ['a group whose phrase has a comma', 'now,:a — then:a', [phrase('now, then', 'IDIOM')], Array(3).fill('collocation')],
])('over the film, marks %s', (_what, line, collocations, kinds) => {
  const cue = {
    index: 0,
    startMs: 0,
    endMs: 1000,
    text: line,
    tokens: tokensOf(line),
    vocabTokenIndices: [],
    enrichedData: { collocations, idioms: [] },
  };
  expect(computeLandscapeTokenVisuals(cue).map(({ kind }) => kind)).toEqual(kinds);
});
