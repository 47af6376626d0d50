/*
 * Checks what the word sheet gets for a selection, all against one line that has an idiom and five
 * collocations. A phrase that matches one of these is filled from the line and is not left
 * pending; other text goes to the stubbed definition lookup and stays pending when that returns
 * null.
 */
import type { CollocationEntry } from './cue';
import { entityOfSelection } from './selectedEntity';
import type { WordSelection } from './wordSelection';

const collocation = (phrase: string, type: CollocationEntry['type'], more: object = {}): CollocationEntry => ({
  phrase,
  meaning: `${phrase} in English`,
  explanation: '',
  type,
  ...more,
});
/**
 * "A piece of cake" stands here twice, as idiom and as collocation with different levels, so that
 * a test can tell which entry wins for each value.
 */
const cue: WordSelection['cue'] = {
  index: 3,
  startMs: 0,
  endMs: 1,
  text: 'Get up, it was a piece of cake!',
  vocabTokenIndices: [],
  enrichedData: {
    idioms: [{ term: 'A piece of cake', meaning_en: 'easy', meaning_fa: 'آسان', example: 'ex', level: 'B1' }],
    collocations: [
      collocation('get up', 'PHRASAL_VERB', { meaningFa: 'بلند شدن' }),
      collocation('a piece of cake', 'COLLOCATION', { level: 'A2' }),
      collocation('menu', 'TARGET_VOCAB'),
      collocation('in the end', 'COLLOCATION'),
      collocation('so be it', 'IDIOM'),
    ],
  },
};
const known = {
  word: 'run',
  pos: 'verb',
  phonetic: null,
  definition: 'to go fast',
  example: null,
  faTranslation: 'دو',
};

/**
 * The stub knows "running" alone, and `more` is spread last so that a row can replace the phrase,
 * the tokens or the cue.
 */
const pick = (phrase: string, more: Partial<WordSelection> = {}) =>
  entityOfSelection({ phrase, cue, tokenIndices: [0], ...more }, (word) => (word === 'running' ? known : null));

// The collocation's level goes before the idiom's, hence A2. "Get up" and "menu" lack a value of
// their own and borrow it from the first card, the idiom: level B1 and its Persian meaning. The
// type IDIOM on a collocation has no card type, so the group decides between collocation and word.
it.each([
  ['a piece of cake', {}, { originalText: 'A piece of cake', type: 'idiom', phraseType: 'IDIOM', phraseLevel: 'A2' }],
  ['Get up', {}, { originalText: 'get up', type: 'grammar', phraseType: 'PHRASAL_VERB', phraseLevel: 'B1' }],
  ['menu', {}, { type: 'word', phraseType: 'TARGET_VOCAB', mode: 'phrase', faTranslation: 'آسان' }],
  ['in the end', {}, { type: 'collocation' }],
  ['so be it', {}, { type: 'word', phraseType: 'IDIOM' }],
  ['so be it', { groupId: 'g' }, { type: 'collocation' }],
  ['', { openAllPhrases: true, tokenIndices: [] }, { originalText: 'A piece of cake', type: 'idiom' }],
])("shows the line's own phrase %j %j and looks nothing up", (phrase, more, expected) => {
  expect(pick(phrase, more)).toMatchObject({ ...expected, dictionaryLookupPending: false });
});

it('takes what is known of a word, and else leaves it to be looked up', () => {
  expect(pick('running')).toMatchObject({
    mode: 'word',
    definition: 'to go fast',
    dictionaryLookupPending: false,
    contextSentence: cue.text,
  });
  // No entry matches "was it", so it borrows nothing from the first card and its Persian stays
  // null, yet all six cards are still handed over.
  const unknown = pick('was it', { tokenIndices: [2, 3], groupId: 'g' });
  expect(unknown).toMatchObject({ mode: 'phrase', type: 'word', dictionaryLookupPending: true, faTranslation: null });
  expect(unknown?.phraseCards?.map(({ phrase }) => phrase)).toEqual([
    'A piece of cake',
    'get up',
    'a piece of cake',
    'menu',
    'in the end',
    'so be it',
  ]);
});

it('shows nothing for an empty selection in a line without phrases', () => {
  const plain = { ...cue, enrichedData: { idioms: [], collocations: [] } };
  expect(pick('', { cue: plain })).toBeNull();
});
