/*
 * Two tables set the strict key against the gentler tidying of typed text: the key lowercases and
 * turns foreign signs into blanks, while tidying keeps inner signs such as the slash in 24/7.
 */
import { normalizeWordKey, tidyTypedWords } from './wordKey';

it.each([
  [' Hello,   World! ', 'hello world'],
  ["Don't", "don't"],
  ['Don’t', 'don t'],
  ['e-mail', 'e-mail'],
  ['e–mail', 'e mail'],
  ['U.S.A.', 'u s a'],
  ['½ Ⅳ 2nd', '½ ⅳ 2nd'],
  ['take\t\u00A0off\n', 'take off'],
  ['می\u200Cروم', 'می روم'],
  ['cafe\u0301', 'cafe'],
  ['cafe\u0301s', 'cafe s'],
  ['café', 'café'],
  ['𝐀🙂b', '𝐀 b'],
  ['a\uD83D', 'a'],
  ['İ', 'i\u0307'],
  ['?! …', ''],
  [undefined, ''],
  [42, ''],
])('%j has the key %j', (written, key) => {
  expect(normalizeWordKey(written)).toBe(key);
});

// A closing apostrophe alone survives, as in goin', but a pair around the whole comes off as
// quotation marks.
it.each([
  ['Don’t', "Don't"],
  ['i`m', "i'm"],
  ['run. ', 'run'],
  ['give \u00a0up ', 'give up'],
  ['“run”', 'run'],
  ['‘it’s’', "it's"],
  ["'run'", 'run'],
  ["'cause", "'cause"],
  ["goin'", "goin'"],
  ['24/7', '24/7'],
  ['\u2068ru\u00adn\u2069\u200c', 'run'],
  ['می\u200cروم', 'می\u200cروم'],
  ['cafe\u0301', 'cafe\u0301'],
  [' … ', ''],
])('%j was typed for %j', (typed, words) => {
  expect(tidyTypedWords(typed)).toBe(words);
});
