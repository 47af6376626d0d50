/*
 * Checks the plain phrase search and the gap search with its fallbacks, one table for each.
 */
import { findHighlightInSentence, resolveExampleHighlight } from './highlight';

it.each([
  ['I have been there', ' HAVE BEEN ', 'have been'],
  ['The hero', 'he', 'he'],
  ['İstanbul is big', 'IS BIG', 'is big'],
  ['I was there', 'were', ''],
  ['I was there', ' ', ''],
])('finds in "%s" the phrase "%s"', (sentence, phrase, found) =>
  expect(resolveExampleHighlight(sentence, phrase)).toBe(found),
);

it.each([
  ['I have been waiting.', 'x', 'have been', 'have been'],
  ['She always goes to school.', 'She ___ to school.', 'went', 'always goes'],
  ['She ran away', 'She ___', 'went', 'ran away'],
  ['Honestly, she has gone home.', 'She ___ gone home.', 'had', 'has'],
  ['They were running late.', 'no gap', 'was running', 'running'],
  ['They were going late.', 'no gap', 'a (going)', 'going'],
  ['They left.', 'She ___ home.', 'went', ''],
  ['', 'She ___ home.', 'went', ''],
])('finds in "%s" what fills "%s" (%s)', (sentence, prompt, answer, found) =>
  expect(findHighlightInSentence(sentence, prompt, answer)).toBe(found),
);
