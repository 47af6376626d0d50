import { flameOfStreak, isStreakDay, placeInWeek } from './streak';

const [SUNDAY, MONDAY, WEDNESDAY, FRIDAY, SATURDAY] = [0, 1, 3, 5, 6];

it.each([
  ['fa', SATURDAY, 1, true, '*......'],
  ['fa', FRIDAY, 1, true, '......*'],
  ['en', WEDNESDAY, 5, false, '**.....'],
  ['en', MONDAY, 10, false, '.......'],
  ['en', SUNDAY, 30, true, '*******'],
  ['en', SUNDAY, 0, true, '.......'],
  ['en', SUNDAY, -2, false, '.......'],
])('%s, weekday %d, a streak of %d, today %s: %s', (language, weekday, streak, advancedToday, week) => {
  const today = placeInWeek(weekday, language);
  const lit = [0, 1, 2, 3, 4, 5, 6].map((place) => (isStreakDay(place, today, streak, advancedToday) ? '*' : '.'));
  expect(lit.join('')).toBe(week);
});

it('shows a streak as out, frozen, burning or burning since today', () => {
  expect(flameOfStreak(null)).toBe('off');
  expect(flameOfStreak({ currentCount: 0, freezeConsumed: true, advancedToday: true })).toBe('off');
  expect(flameOfStreak({ currentCount: 5, freezeConsumed: true, advancedToday: true })).toBe('frozen');
  expect(flameOfStreak({ currentCount: 5, advancedToday: true })).toBe('bright');
  expect(flameOfStreak({ currentCount: 5 })).toBe('lit');
});
