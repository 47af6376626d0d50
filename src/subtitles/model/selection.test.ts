/*
 * Checks the way from a finger to a selection: which word lies at a point, which tokens a tap or
 * drag then takes, and which band is drawn for them. The selecting half builds its lines from a
 * short notation and needs no layout; the other half works on hand-written rectangles alone, keyed
 * by token index.
 */
import type { CollocationEntry, SubtitleCue } from './cue';
import { getTokenGroupKey, getTokenVisuals, selectAllPhrases, selectTappedWord, selectWords } from './selectWords';
import {
  findDraggedWordIndex,
  findWordIndexAtPoint,
  findWordIndexForTap,
  getSelectionBand,
  type TokenRects,
} from './tokenRects';

/** "give:1 up:1" are two tokens of group 1. */
const lineOf = (line: string, phrases: [string, CollocationEntry['type']][] = []): SubtitleCue => ({
  index: 0,
  startMs: 0,
  endMs: 1000,
  text: line.replace(/:\w/g, ''),
  tokens: line.split(' ').map((piece) => {
    // A piece without a colon leaves `groupId` undefined, which makes it a token of no group.
    const [text = '', groupId] = piece.split(':');
    return { text, groupId };
  }),
  vocabTokenIndices: [],
  enrichedData: {
    collocations: phrases.map(([phrase, type]) => ({ phrase, type, meaning: '', explanation: '' })),
    idioms: [],
  },
});

// The two numbers are the ends of the range before it is widened: 2 to 2 in "we gave it up again"
// grows to 1 to 3. In the sixth row the dash is dropped after the tokens are joined, so the spaces
// on both sides of it remain. In the last row the closing quotation mark must not become a
// straight apostrophe, because `cleanPhrase` would keep that.
test.each([
  ['one word without its punctuation', "I can't, sorry!", 1, 1, "can't", [1], undefined],
  ['a group whole, also from its middle', 'we gave:a it:a up:a again', 2, 2, 'gave it up', [1, 2, 3], 'a'],
  [
    'the groups at both ends',
    'one:a two:a three four:b five:b',
    1,
    3,
    'one two three four five',
    [0, 1, 2, 3, 4],
    undefined,
  ],
  ['backwards', 'red green blue', 2, 1, 'green blue', [1, 2], undefined],
  ['only the neighbours of a group', 'so:a far so:a good', 2, 2, 'so', [2], 'a'],
  ['two spaces where a dash stood', 'wait — here', 0, 2, 'wait  here', [0, 1, 2], undefined],
  ['a word with the apostrophe of dictionaries', 'She’ll', 0, 0, "She'll", [0], undefined],
  ['a word without the end of its quotation', 'called ‘Home Alone’.', 2, 2, 'Alone', [2], undefined],
])('selects %s', (_what, line, a, b, phrase, tokenIndices, groupId) => {
  const cue = lineOf(line);
  const expected = { phrase, cue, tokenIndices, ...(groupId && { groupId }), selectionSource: 'pan' };
  expect(selectWords(cue, a, b, 'pan')).toEqual(expected);
});

// These tokens have no group, so the range comes from the phrase "give up" found in the text: a
// tap on token 2 takes 1 to 2, and both tokens share the key "mapped-1-2". A word outside a phrase
// gets its own index as both ends.
test('a tap takes the phrase around the word, and a dash alone is nothing', () => {
  const cue = lineOf('never give up — ever', [['give up', 'PHRASAL_VERB']]);
  expect(selectTappedWord(cue, 2)).toMatchObject({ phrase: 'give up', tokenIndices: [1, 2], selectionSource: 'tap' });
  expect(selectTappedWord(cue, 4)).toMatchObject({ phrase: 'ever', tokenIndices: [4] });
  expect(selectTappedWord(cue, 3)).toBeNull();
  expect(selectAllPhrases(cue)).toMatchObject({ phrase: 'give up', tokenIndices: [], openAllPhrases: true });
  expect(getTokenVisuals(cue).map(getTokenGroupKey)).toEqual([
    'mapped-0-0',
    'mapped-1-2',
    'mapped-1-2',
    'mapped-3-3',
    'mapped-4-4',
  ]);
});

describe('where the finger is', () => {
  // Two words on the first drawn line, a long one on the second; the fourth is not laid out yet.
  const rects: TokenRects = {
    0: { x: 0, y: 0, width: 40, height: 28 },
    1: { x: 44, y: 1, width: 20, height: 28 },
    2: { x: 0, y: 32, width: 200, height: 28 },
  };

  // The last two numbers are the results for a drag and for a tap. At x 42.5 the first word ends
  // 2.5 away and the second begins 1.5 away. At 120, 14 the long word below is 18 away and the
  // second word 56, so a drag takes the long one while a tap takes nothing. At 190, 69, which is 9
  // below the long word, it is the other way round.
  test.each([
    ['on a word', 10, 10, 0, 0],
    ['between two, nearer to the second', 42.5, 14, 1, 1],
    ['right of the line, nearest to the one below', 120, 14, 2, -1],
    ['far away', 400, 200, -1, -1],
    ['just under the last word', 190, 69, -1, 2],
  ])('%s', (_where, x, y, dragged, tapped) => {
    expect(findWordIndexAtPoint(rects, x, y)).toBe(dragged);
    expect(findWordIndexForTap(rects, x, y)).toBe(tapped);
  });

  // Below them a short line of two words.
  const threeLines: TokenRects = {
    ...rects,
    3: { x: 60, y: 64, width: 30, height: 28 },
    4: { x: 94, y: 64, width: 30, height: 28 },
  };

  // Here distance does not decide: 190, 80 is only 20 below the long word but 66 right of word 4,
  // and still gives 4, the end of the row at that height.
  test.each([
    ['on a word of the next line', 0, 10, 40, 2],
    ['beyond the end of the line', 0, 900, 10, 1],
    ['beyond the end of a shorter line', 3, 190, 70, 4],
    ['below that line', 3, 190, 110, 4],
    ['beyond the end of another line', 0, 190, 80, 4],
    ['far above the line', 0, 50, -300, 1],
    ['back where it began', 0, 20, 14, 0],
  ])('a drag over a film that is %s is told by its place', (_where, anchor, x, y, index) =>
    expect(findDraggedWordIndex(threeLines, anchor, x, y)).toBe(index),
  );

  // The ends may come in either order. On the first row 0 to 3 spans x 0 to 64, gap included;
  // token 3 has no rectangle, so there is no third band.
  test('a selection is drawn as one band for each line', () => {
    expect(getSelectionBand(rects, 2, 1, 0)).toEqual({ x: 44, y: 1, width: 20, height: 28 });
    expect(getSelectionBand(rects, 0, 3, 0)).toEqual({ x: 0, y: 0, width: 64, height: 28 });
    expect(getSelectionBand(rects, 0, 3, 1)).toEqual({ x: 0, y: 32, width: 200, height: 28 });
    expect(getSelectionBand(rects, 0, 3, 2)).toBeNull();
    expect(getSelectionBand(rects, -1, -1, 0)).toBeNull();
  });
});
