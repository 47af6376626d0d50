import { phraseBetween, tokenize } from './swipeTokens';

it('keeps what clings to a word in its text only, and counts the words across lines', () => {
  const tokens = tokenize("Don't go - the boys' room!\nسلام again");
  const words = tokens.flatMap((token) => (token.kind === 'word' ? [[token.text, token.clean, token.index]] : []));
  expect(words.slice(3)).toEqual([
    ["boys'", 'boys', 3],
    ['room', 'room', 4],
    ['سلام', 'سلام', 5],
    ['again', 'again', 6],
  ]);
  expect(tokens.filter(({ kind }) => kind !== 'word')).toEqual([
    { kind: 'punct', text: '-' },
    { kind: 'punct', text: '!' },
    { kind: 'break' },
  ]);
  expect(phraseBetween(tokens, 6, 3)).toBe('boys room سلام again');
});
