/*
 * Checks that a sentence is split into words, breaks and bare punctuation, and that a phrase is
 * put together again from word indexes.
 */
import { phraseBetween, tokenize } from './swipeTokens';

it('keeps punctuation with its word and out of what is reported, and counts the words across lines', () => {
  const tokens = tokenize('Don\'t go - the "boys\' room"!\nسلام again\n...');
  const words = tokens.flatMap((token) =>
    token.kind === 'word' ? [[token.before + token.text + token.after, token.clean, token.index]] : [],
  );
  expect(words.slice(1)).toEqual([
    ['go -', 'go', 1],
    ['the', 'the', 2],
    ['"boys\'', 'boys', 3],
    ['room"!', 'room', 4],
    ['سلام', 'سلام', 5],
    ['again', 'again', 6],
  ]);
  expect(tokens.filter(({ kind }) => kind !== 'word')).toEqual([
    { kind: 'break' },
    { kind: 'break' },
    { kind: 'punct', text: '...' },
  ]);
  // The ends are given backwards on purpose; the phrase still follows reading order and crosses
  // the line break.
  expect(phraseBetween(tokens, 6, 3)).toBe('boys room سلام again');
});
