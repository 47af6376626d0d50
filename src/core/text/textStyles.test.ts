/*
 * These cases pin how Persian script is found, how a fragment is wrapped in marks of direction,
 * and which text and style a block ends up with.
 */
import { forcePersianBidi, isPersianScript } from './script';
import { enContentText, faContentText, pickGrammarDescription, rtlPersianTextStyle } from './textStyles';

// One Persian character makes a mixed sentence count as Persian. Presentation forms lie outside
// the ranges of the pattern.
it.each([
  ['an English sentence with one Persian word', 'The word کتاب means book', true],
  ['Persian digits', 'Lesson ۱۲', true],
  ['Arabic presentation forms', 'ﻛﺘﺎﺏ', false],
  ['English', 'Lesson 12', false],
  ['no text', undefined, false],
])('finds Persian script in %s: %s', (_, text, expected) => {
  expect(isPersianScript(text)).toBe(expected);
});

// Only a text with both marks stays as it is; with the opening mark alone it gets a second one.
it.each([
  [' سلام ', '\u2067سلام\u2069'],
  [' \u2067سلام\u2069 ', '\u2067سلام\u2069'],
  ['\u2067سلام', '\u2067\u2067سلام\u2069'],
  [' \n', ''],
  [null, ''],
])('isolates %j as %j', (text, isolated) => {
  expect(forcePersianBidi(text)).toBe(isolated);
});

it('shows a grammar description in the other language when the preferred one is blank', () => {
  const english = { text: 'Use it for habits', style: enContentText };
  expect(pickGrammarDescription(true, '  ', ' Use it for habits ')).toEqual(english);
  expect(pickGrammarDescription(true, 'عادت', 'Use it for habits')).toEqual({ text: 'عادت', style: faContentText });
  expect(pickGrammarDescription(false, 'عادت', 'Use it for habits')).toEqual(english);
  expect(pickGrammarDescription(false, null, '')).toBeUndefined();
});

it('lets an override win over the style of a Persian block', () => {
  // The overrides are spread last, so `textAlign` changes while `writingDirection` stays.
  expect(rtlPersianTextStyle({ textAlign: 'center' })).toMatchObject({ textAlign: 'center', writingDirection: 'rtl' });
});
