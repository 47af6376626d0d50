/*
 * Checks how a question is chosen for a film line, how its options are filtered and ordered, and
 * how questions are made from a concept's own lines. The expected orders are exact results of the
 * seeded shuffle, so a change to the hash or to the generator's constants can break them.
 */
import type { GrammarConceptDetail, GrammarConceptExample, GrammarQuizItem } from '@/api/shapes/grammar';
import {
  buildFallbackGrammarQuizItems,
  mapQuizItemToQuizData,
  pickQuizForExampleId,
  pickQuizForScene,
  seededShuffle,
} from './quizCards';

const item = (id: string, rest: Partial<GrammarQuizItem> = {}): GrammarQuizItem => ({
  id,
  type: 'cloze',
  prompt_en: 'It ___ so',
  answer_en: 'zzz',
  distractors_en: [],
  explanation_fa: '',
  difficulty: 'A1',
  ...rest,
});

it('offers the answer among three wrong options, always in the same order', () => {
  // The blank entry and the answer itself are dropped, then the first three of the remaining four
  // are kept.
  const distractors_en = ['have', '', 'has', 'had', 'having', 'is'];
  const card = mapQuizItemToQuizData(item('abc', { answer_en: 'has', distractors_en }));
  expect(card.distractorsEn).toEqual(['have', 'had', 'having']);
  expect(card.options).toEqual(['has', 'having', 'had', 'have']);
  // A seed of 0 runs as 1. The first state is 1015568748, which leaves 0 when divided by 4, so the
  // 1 at the front changes places with the 4 at the end.
  expect(seededShuffle([1, 2, 3, 4], 0)).toEqual([2, 3, 4, 1]);
});

describe('the question for a film line', () => {
  const items = [
    item('exact', { prompt_en: 'She ___ gone  home.', answer_en: 'has' }),
    item('answer', { answer_en: 'been waiting' }),
    item('part', { prompt_en: '___ for the bus today', answer_en: 'qqq' }),
    item('own', { source_example_id: 'line-7' }),
  ];
  // One line for each rule in turn: the filled prompt equals the line apart from case and spacing,
  // the answer occurs in it, or a long enough part of the prompt does.
  it.each([
    ['she has GONE home.', 'exact'],
    ["I've been waiting all day", 'answer'],
    ['Look for the bus today!', 'part'],
  ])('%s', (sentence, id) => expect(pickQuizForScene(items, sentence, 'key')?.id).toBe(id));

  it('is the one written for it, whatever else fits', () => {
    expect(pickQuizForExampleId(items, 'line-7', 'She has gone home.', 'key')?.id).toBe('own');
    // An empty list gives an index of NaN, which finds nothing and becomes null.
    expect(pickQuizForExampleId([], 'line-7', 'She has gone home.', 'key')).toBeNull();
  });

  it('stays the same where none fits', () => {
    const strangers = ['a', 'b', 'c', 'd'].map((id) => item(id));
    const picks = [1, 2, 3].map(() => pickQuizForScene(strangers, 'Hello there', 'key')?.id);
    expect(new Set(picks).size).toBe(1);
    expect(picks[0]).toMatch(/[a-d]/);
  });
});

describe('questions made on the device', () => {
  const make = (sentences: [string, string?][], rest: Partial<GrammarConceptDetail> = {}) =>
    buildFallbackGrammarQuizItems({
      concept_key: 'tense',
      description_fa: ' ',
      structure_en: 'have + been',
      examples: sentences.map(
        ([example_sentence, note_fa], index) =>
          ({ id: String(index), example_sentence, note_fa }) as GrammarConceptExample,
      ),
      ...rest,
    } as GrammarConceptDetail);

  // The Persian note does not occur in the English line, so the second-to-last word is blanked.
  // "Hi" has no such word: the gap goes at the end and the answer is "is".
  it.each([
    ['She has lived here for years.', undefined, 'She has lived ___', 'here', ['are', 'was', 'were']],
    ['She has lived here for years.', 'یادداشت', 'She has lived here ___ years.', 'for', ['are', 'was', 'were']],
    ['Hi', undefined, '___', 'Hi', ['are', 'was', 'were']],
    ['Hi', 'یادداشت', 'Hi ___', 'is', ['are', 'was', 'were']],
    ['He was', 'یادداشت', '___ was', 'He', ['are', 'was', 'were']],
    ['Yes, it was $5 then', undefined, 'Yes, it ___', 'was', ['are', 'were', 'have']],
  ])('%s (%s)', (sentence, note, prompt_en, answer_en, distractors_en) =>
    expect(make([[sentence, note]])[0]).toMatchObject({ prompt_en, answer_en, distractors_en }),
  );

  it('come from the three shortest lines and explain themselves', () => {
    // By length the order is 3, 2, 1, 0, 4. The blank description leaves the explanation to the
    // note, and then to the structure.
    const made = make([['a b c d e'], ['a b c d'], ['a b c', 'note'], ['a b'], ['a b c d e f']]);
    expect(made.map(({ id }) => id)).toEqual(['fallback-tense-3', 'fallback-tense-2', 'fallback-tense-1']);
    expect(made.map(({ explanation_fa }) => explanation_fa)).toEqual(['have + been', 'note', 'have + been']);
    expect(buildFallbackGrammarQuizItems(undefined)).toEqual([]);
  });
});
