/*
 * Checks the streak rules against a fixed today, so the results don't depend on the clock, and
 * checks where one Tehran day ends and the next begins.
 */
import { addDays, streakOf, tehranDay } from './studyDays';

const TODAY = '2026-03-20';
/** Study days as so many days before today. */
const days = (...ago: number[]) => ago.sort((a, b) => b - a).map((count) => addDays(TODAY, -count));
/**
 * Takes the older end first: inARow(7, 1) is the seven days up to yesterday.
 */
const inARow = (from: number, to: number) => days(...Array.from({ length: from - to + 1 }, (_, index) => to + index));

// Only the fields named in a row are compared. In days(0, 2, 4) the first gap uses the single
// freeze, the second finds none left, and the count restarts at 1.
test.each([
  ['nobody has studied yet', [], { currentCount: 0, longestCount: 0, aliveUntil: null }],
  ['today counts', days(0, 1, 2), { currentCount: 3, advancedToday: true, atRisk: false }],
  ['yesterday keeps it alive', days(1, 2), { currentCount: 2, advancedToday: false, atRisk: false }],
  ['a freeze covers one missed day', days(2, 3), { currentCount: 2, freezesAvailable: 0, freezeConsumed: true }],
  ['without a freeze it is at risk', days(2, 3), { atRisk: true, aliveUntil: TODAY }],
  ['two missed days end it', days(3, 4), { currentCount: 0, longestCount: 2, atRisk: false }],
  ['a gap in the middle takes the freeze', days(0, 2, 4), { currentCount: 1, longestCount: 2 }],
  ['a week earns a freeze', inARow(7, 1), { currentCount: 7, freezesAvailable: 2 }],
])('streak: %s', (_name, studied, expected) => {
  expect(streakOf(studied, TODAY)).toMatchObject(expected);
});

// Tehran is three and a half hours ahead of UTC, so its midnight falls at 20:30 UTC.
test('a day ends at midnight in Tehran', () => {
  expect(tehranDay(new Date('2026-03-20T20:29:59Z'))).toBe('2026-03-20');
  expect(tehranDay(new Date('2026-03-20T20:30:00Z'))).toBe('2026-03-21');
});
