/*
 * Pins how genre names are matched: the poster key ignores separators and also looks for parts of
 * words, while the cover tint needs the whole genre and ignores only letter case.
 */
import { renderHook } from '@testing-library/react-native';
import { pathCoverTint, pathPosterKey, usePathTheme } from './pathTheme';

it.each([
  ['Sit-com', 'sitcom'],
  ['Slice of Life', 'daily'],
  ['Animated Movie', 'animation'],
  ['Daily Animation', 'daily'],
  ['Teen_Drama', 'default'],
  [null, 'default'],
])('the poster of %s is %s', (name, key) => {
  expect(pathPosterKey(name)).toBe(key);
});

it('tints a cover by the exact genre in any letter case', () => {
  const theme = renderHook(usePathTheme).result.current;
  expect(pathCoverTint(theme, 'Sitcom')).toBe(theme.coverTints.sitcom);
  expect(pathCoverTint(theme, 'Sit-com')).toBe(theme.coverTints.default);
});
