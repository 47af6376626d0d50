/*
 * Checks the pure rules for cards as tables of input and result: the step after a grade, the
 * reading of stored levels, the shortening of texts and the unit of scene times.
 */
import { cardSceneSeconds } from './cardSceneSeconds';
import { shortenText } from './cardTexts';
import type { LeitnerBucket } from './leitnerWord';
import { normalizeLeitnerBucket } from './levels';
import { deriveNextLevelAndDate } from './reviewLadder';

// Grades up to 2 ignore the level a card had, so a card in review falls to learning. From 3 on the
// level decides, and only 5 uses the longer steps.
it.each<[LeitnerBucket, number, LeitnerBucket, string]>([
  ['mastered', 0, 'new', '2026-05-01T10:00:00.000Z'],
  ['review', 2, 'learning', '2026-05-02T10:00:00.000Z'],
  ['new', 4, 'learning', '2026-05-03T10:00:00.000Z'],
  ['learning', 3, 'review', '2026-05-04T10:00:00.000Z'],
  ['review', 4, 'mastered', '2026-05-08T10:00:00.000Z'],
  ['mastered', 3, 'mastered', '2026-05-15T10:00:00.000Z'],
  ['new', 5, 'review', '2026-05-04T10:00:00.000Z'],
  ['learning', 5, 'review', '2026-05-06T10:00:00.000Z'],
  ['review', 5, 'mastered', '2026-05-22T10:00:00.000Z'],
])('%s with grade %i becomes %s, due at %s', (level, quality, nextLevel, nextReviewDate) => {
  expect(deriveNextLevelAndDate(level, quality, '2026-05-01T10:00:00.000Z')).toEqual({ nextLevel, nextReviewDate });
});

it.each<[unknown, LeitnerBucket]>([
  [' Review ', 'review'],
  ['3.0', 'learning'],
  ['', 'new'],
  [6, 'mastered'],
  [Number.NaN, 'new'],
  [null, 'new'],
  ['unknown', 'new'],
])('reads the stored level %p as %s', (value, level) => {
  expect(normalizeLeitnerBucket(value)).toBe(level);
});

// With 11, ten characters are kept for the text and one for the ellipsis. The blank in "a
// farawayblank" stands too early, at 1 where more than 4 is needed, so the word itself is cut. In
// the last row the cut falls inside an emoji, whose first half is dropped.
it.each([
  ['exactly ten', 11, 'exactly ten'],
  ['cut after a word', 11, 'cut after…'],
  ['withoutanyblank', 8, 'without…'],
  ['a farawayblank', 8, 'a faraw…'],
  ['smile 😀😀', 8, 'smile…'],
  ['smiles😀😀', 8, 'smiles…'],
])('shortens %j to %i characters: %j', (text, most, shortened) => {
  expect(shortenText(text, most)).toBe(shortened);
});

it('takes large times for milliseconds', () => {
  expect([21_600, 447_698, 12.5, Infinity, undefined].map(cardSceneSeconds)).toEqual([21_600, 447, 12.5, null, null]);
});
