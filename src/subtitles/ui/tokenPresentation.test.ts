/*
 * Checks, without rendering anything, how a single token is styled and which words of a line count
 * as saved. `present` fills in a plain token, and a test names just what differs. Colours such as
 * 'base' and 'group' are markers that show which input a result came from.
 */
import { computeAddedTokenMatches, type AddedWordKeys } from '../model/savedWordMarks';
import { buildSubtitleTokenPresentation, SUBTITLE_TOKEN_SELECTION_BORDER } from './tokenPresentation';

/**
 * Taken from the function's parameter, because its input type is not exported.
 */
type Input = Parameters<typeof buildSubtitleTokenPresentation>[0];

const present = (input: Partial<Input>) =>
  buildSubtitleTokenPresentation({
    tokenIndex: 1,
    kind: 'default',
    phraseRange: null,
    phraseHighlightStyle: 'boxed',
    showTargetVocabHighlights: true,
    showLeitnerAddedHighlights: true,
    addedMatch: null,
    isSelectedGroup: false,
    baseTextColor: 'base',
    themeColors: { isDark: true, tokenGroupedBorderSelected: 'group' },
    inSelection: false,
    ...input,
  });
/**
 * The range includes both ends, 0 to 2. As `present` uses token 1 by default, a test that names no
 * index looks at the middle of the phrase.
 */
const range = (kind: Input['kind']) => ({ kind, phraseRange: { start: 0, end: 2, kind } });

it('draws the tokens of a phrase as one box', () => {
  const [start, middle, end] = [0, 1, 2].map(
    (tokenIndex) => present({ ...range('idiom'), tokenIndex, joinPhraseEdges: true }).containerStyle,
  );
  expect(start).toMatchObject({ borderTopLeftRadius: 6, borderTopRightRadius: 0, borderRightWidth: 0, marginEnd: 0 });
  // The outer edge gets no width of its own, so `borderWidth` still draws it.
  expect(start).not.toHaveProperty('borderLeftWidth');
  expect(middle).toMatchObject({ borderTopLeftRadius: 0, borderBottomRightRadius: 0, borderLeftWidth: 0 });
  expect(end).toMatchObject({ borderBottomLeftRadius: 0, borderTopRightRadius: 6, borderWidth: 1, marginEnd: 4 });
});

it('colours only the text of a phrase when the learner wants no boxes', () => {
  const { containerStyle, tokenTextColor } = present({ ...range('collocation'), phraseHighlightStyle: 'colorOnly' });
  expect(tokenTextColor).toBe('#FDE68A');
  // The gap to the next word closes even without a box, since token 1 is not the end of its
  // phrase.
  expect(containerStyle).toMatchObject({ backgroundColor: 'transparent', borderWidth: 0, marginEnd: 0 });
});

it('hides words to learn while their highlights are off, and leaves other phrases', () => {
  const off = { showTargetVocabHighlights: false };
  expect(present({ ...range('targetVocab'), ...off }).tokenTextColor).toBe('base');
  expect(present({ ...range('idiom'), ...off }).tokenTextColor).toBe('#FECDD3');
});

it('lets a selection win over a saved word, that over an open phrase, and that over a phrase', () => {
  const phrase = range('idiom');
  const open = { ...phrase, isSelectedGroup: true };
  const saved = { ...open, addedMatch: { flag: 2, type: 'word' } as const };
  // Each input adds one claim to those of the input before it, so the four borders show which
  // claim wins at each step.
  const borders = [phrase, open, saved, { ...saved, inSelection: true }].map(
    (input) => present(input).containerStyle.borderColor,
  );
  expect(borders).toEqual([
    'rgba(244, 63, 94, 0.45)',
    'group',
    'rgba(16, 185, 129, 0.62)',
    SUBTITLE_TOKEN_SELECTION_BORDER,
  ]);
  // Flag 2 marks the word as saved but brings no icon; that takes flag 1.
  expect(present(saved)).toMatchObject({ showAddedHighlight: true, showAddedIcon: false });
  expect(present({ ...saved, showLeitnerAddedHighlights: false })).toMatchObject({ showAddedHighlight: false });
});

// Each word of the expected text is a flag with its type, or '-' for no match; 'null' means that
// the whole line had none. The last word of a match has flag 1 and those before it 2. The longest
// saved phrase that fits wins: 'look forward to' does not fit 'so look forward', so 'look forward'
// is taken, ahead of 'forward'. Commas, quotes and curly apostrophes do not prevent a match, but
// 'there' is not found in 'nothing here'.
it.each<[string, AddedWordKeys, string]>([
  ['Take care, of it', new Map([['care', 'word']]), '- 1word - -'],
  [
    'look forward to it',
    new Map([
      ['look forward', 'collocation'],
      ['look forward to it', 'idiom'],
      ['look', 'word'],
    ]),
    '2idiom 2idiom 2idiom 1idiom',
  ],
  [
    'so look forward',
    new Map([
      ['look forward to', 'idiom'],
      ['look forward', 'collocation'],
      ['forward', 'word'],
    ]),
    '- 2collocation 1collocation',
  ],
  ['She’ll wait', new Map([["she'll", 'word']]), '1word -'],
  ['called ‘Home Alone’.', new Map([['alone', 'word']]), '- - 1word'],
  ['— nothing here', new Map([['there', 'word']]), 'null'],
])('marks what was saved in "%s"', (line, saved, expected) => {
  const tokens = line.split(' ').map((text) => ({ text }));
  const matches = computeAddedTokenMatches(tokens, saved);
  expect(matches?.map((match) => (match ? match.flag + match.type : '-')).join(' ') ?? 'null').toBe(expected);
});
