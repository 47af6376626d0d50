/*
 * Checks the words a learner can press, and that the pieces of a line always join back into that
 * line.
 */
import { sentenceWords, splitIntoWords, tokenizeSentenceLine } from './sentenceWords';

// "é" is outside the accepted letters and cuts the word short, while the Persian comma lies in the
// Arabic block and stays attached.
it.each([
  ["Don't rock-and-roll in the 1990s!", ["Don't", 'rock-and-roll', 'in', 'the', '1990s']],
  ["Goin' home- \u2019Cause", ['Goin', 'home', 'Cause']],
  ['She’ll wait', ["She'll", 'wait']],
  ['U.S.A.', ['U', 'S', 'A']],
  ['café', ['caf']],
  ['می\u200Cروم، خانه', ['می', 'روم،', 'خانه']],
  ['one\n\ntwo', ['one', 'two']],
  ['… —', []],
  ['', []],
])('finds the words of %j', (text, words) => {
  expect(sentenceWords(text)).toEqual(words);
  for (const line of text.split('\n')) expect(tokenizeSentenceLine(line).join('')).toBe(line);
});

// The lone dash has a blank after it, so it clings to "that"; the quotation mark before "you" has
// none and moves on to it.
it('lets no row begin with what ends a word or with a blank', () => {
  const line = '“Well,” he said, “you can’t touch that - caf\u00e9!”';
  const parts = splitIntoWords(line).map(({ before, word, after }) => before + word + after);
  expect(parts).toEqual(['“Well,” ', 'he ', 'said, ', '“you ', 'can’t ', 'touch ', 'that - ', 'caf\u00e9!”']);
});
