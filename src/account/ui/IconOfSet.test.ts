/*
 * Checks that icon names in various spellings find their key, and that empty, unknown or inherited
 * names give HelpCircle.
 */
import { resolveLucideExportKey } from './IconOfSet';

it.each([
  ['Flame', 'Flame'],
  ['flame', 'Flame'],
  [' ZAP ', 'Zap'],
  ['zapIcon', 'ZapIcon'],
  ['HelpCircle', 'HelpCircle'],
  ['', 'HelpCircle'],
  ['no such icon', 'HelpCircle'],
  ['constructor', 'HelpCircle'],
])('finds "%s" in the set as %s', (name, key) => {
  expect(resolveLucideExportKey(name)).toBe(key);
});
