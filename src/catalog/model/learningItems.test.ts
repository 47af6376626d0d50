/*
 * Covers the way from marked and explained words in subtitle cues to the list of what a video
 * teaches. The first cases fix how marked token positions become phrases and when a word counts as
 * part of a known one. The later ones run whole cues through the extraction and check the seconds
 * of a clip.
 */
import type { SubtitleCue } from '@/subtitles/model/cue';
import { extractAllVideoLearningItems, extractVideoLearningItems, resolveSceneClipBounds } from './learningItems';
import { groupVocabSpans, isPartOfKnownPhrase } from './vocabSpans';

const cue = (startMs: number, text: string, rest: Partial<SubtitleCue> = {}): SubtitleCue => ({
  index: 0,
  startMs,
  endMs: startMs + 2000,
  text,
  vocabTokenIndices: [],
  enrichedData: { collocations: [], idioms: [] },
  ...rest,
});

const entry = (phrase: string, type: 'TARGET_VOCAB' | 'IDIOM' | 'COLLOCATION' | 'PHRASAL_VERB', meaning = 'm') => ({
  phrase,
  meaning,
  explanation: '',
  type,
});

// In the first case positions 4 to 6 are neighbours and join into one phrase; the repeated 6 and
// the impossible 9, -1 and 2.5 change nothing. A lone "The" yields nothing, yet "of the" stays as
// a run.
it.each([
  ['I really want to give up smoking.', [4, 5, 6, 6, 9, -1, 2.5], ['give up smoking']],
  ['The big deal', [0, 2], ['deal']],
  ['What? of the', [1, 2], ['of the']],
  ["— “goin'” —", [0, 1, 2], ["goin'"]],
  ['— …', [0, 1], []],
  ["Don't Don’t", [0], []],
  ["Don't Don’t", [1], ['Don’t']],
  ['cafe\u0301', [0], ['cafe']],
])('finds in "%s" at %j the words %j', (line, marked, phrases) => {
  expect(groupVocabSpans(line.split(' '), marked).map(({ phrase }) => phrase)).toEqual(phrases);
});

it('knows a word as part of a phrase only where it is a whole word', () => {
  expect(isPartOfKnownPhrase('Take', ['take off'])).toBe(true);
  expect(isPartOfKnownPhrase('take off', ['take'])).toBe(false);
  expect(isPartOfKnownPhrase('off', ['take office'])).toBe(false);
  expect(isPartOfKnownPhrase('…', ['…'])).toBe(false);
});

// The cues are out of order on purpose: "give up" at 9000 ms is read first and must give way to
// the one at 4000, whose spelling and meaning are kept.
it('lists each phrase once, as it is first said, and marked words that no phrase explains', () => {
  const cues = [
    cue(9000, 'later', { enrichedData: { collocations: [entry('give up', 'PHRASAL_VERB', 'stop')], idioms: [] } }),
    cue(4000, 'Give up the plane', {
      vocabTokenIndices: [0, 3],
      enrichedData: { collocations: [entry('Give up', 'PHRASAL_VERB', 'surrender')], idioms: [] },
    }),
    cue(6000, 'plane', { enrichedData: { collocations: [entry('plane', 'TARGET_VOCAB')], idioms: [] } }),
  ];
  const { phrasal_verb, target_vocab, idiom } = extractAllVideoLearningItems(cues);
  expect(phrasal_verb).toEqual([
    {
      id: 'phrasal_verb:give up',
      phrase: 'Give up',
      meaningEn: 'surrender',
      category: 'phrasal_verb',
      startMs: 4000,
      endMs: 6000,
      contextSentence: 'Give up the plane',
    },
  ]);
  // The bare mark at 4000 ms comes before the explained "plane" at 6000, so the item has no
  // meaning. "Give" is marked too, but belongs to "Give up".
  expect(target_vocab.map(({ phrase, meaningEn }) => [phrase, meaningEn])).toEqual([['plane', undefined]]);
  expect(idiom).toEqual([]);
});

// Blank text counts as missing, for the term as well as for its meanings; one meaning in either
// language is enough.
it('leaves out idioms that nobody has explained', () => {
  const idiom = (term: string, meaning_en: string) => ({ term, meaning_en, meaning_fa: '', example: '', level: '' });
  const idioms = [idiom('a piece of cake', 'easy'), idiom('by heart', ' '), idiom(' ', 'nothing')];
  const items = extractVideoLearningItems([cue(0, 'x', { enrichedData: { collocations: [], idioms } })], 'idiom');
  expect(items.map(({ phrase, meaningEn, meaningFa }) => [phrase, meaningEn, meaningFa])).toEqual([
    ['a piece of cake', 'easy', ''],
  ]);
});

// From 1500 to 2100 ms rounds outwards to 1 and 3, and the minimum of three seconds moves the end
// to 4. A negative start becomes 0.
it.each([
  [1500, 2100, 1, 4],
  [61_999, 70_001, 61, 71],
  [-500, 900, 0, 3],
])('plays a line from %d to %d ms from second %d to %d', (startMs, endMs, clipStartSec, clipEndSec) => {
  expect(resolveSceneClipBounds({ startMs, endMs })).toEqual({ clipStartSec, clipEndSec });
});
