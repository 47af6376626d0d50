/*
 * Checks how a streak is drawn: which places of the week are lit, how many days ago the last study
 * was, and which flame is shown.
 */
import { daysSinceStudy, flameOfStreak, isStreakDay, placeInWeek } from './streak';

const [SUNDAY, MONDAY, WEDNESDAY, FRIDAY, SATURDAY] = [0, 1, 3, 5, 6];

// On a Wednesday in English today is place 2. Studied yesterday, a streak of 5 ends at place 1 and
// lights 0 and 1; its other days fall in the week before.
it.each([
  ['fa', SATURDAY, 1, 0, '*......'],
  ['fa', FRIDAY, 1, 0, '......*'],
  ['en', WEDNESDAY, 5, 1, '**.....'],
  ['en', MONDAY, 10, 1, '.......'],
  ['en', SUNDAY, 30, 0, '*******'],
  ['en', FRIDAY, 3, 2, '***....'],
  ['en', SUNDAY, 0, 0, '.......'],
  ['en', SUNDAY, -2, 1, '.......'],
])('%s, weekday %d, a streak of %d, studied %d days ago: %s', (language, weekday, streak, daysAgo, week) => {
  const today = placeInWeek(weekday, language);
  const lit = [0, 1, 2, 3, 4, 5, 6].map((place) => (isStreakDay(place, today, streak, daysAgo) ? '*' : '.'));
  expect(lit.join('')).toBe(week);
});

// Without `advancedToday` the answer is at least 1, even when the last active date is today.
it.each([
  [{ advancedToday: true, lastActiveDate: '2027-01-07' }, 0],
  [{ advancedToday: false, lastActiveDate: '2027-01-06' }, 2],
  [{ advancedToday: false, lastActiveDate: '2027-01-08' }, 1],
  [{ advancedToday: false, lastActiveDate: null }, 1],
  [{ advancedToday: false }, 1],
])('finds the latest day of study on 2027-01-08 by %p', (study, daysAgo) => {
  expect(daysSinceStudy(study, '2027-01-08')).toBe(daysAgo);
});

// An empty streak wins over a freeze, and a freeze over today's progress.
it('shows a streak as out, frozen, burning or burning since today', () => {
  expect(flameOfStreak(null)).toBe('off');
  expect(flameOfStreak({ currentCount: 0, freezeConsumed: true, advancedToday: true })).toBe('off');
  expect(flameOfStreak({ currentCount: 5, freezeConsumed: true, advancedToday: true })).toBe('frozen');
  expect(flameOfStreak({ currentCount: 5, advancedToday: true })).toBe('bright');
  expect(flameOfStreak({ currentCount: 5 })).toBe('lit');
});
