/*
 * Checks that points are grouped by the device's calendar days and turned into bar heights for a
 * week.
 */
import { barHeights, groupXp } from './xpHistory';

/**
 * Months count from 0, so this is 27 September, forty minutes after local midnight. Entries a few
 * hours apart therefore fall on different days.
 */
const NOW = new Date(2026, 8, 27, 0, 40);
let count = 0;
/** An entry of so many days ago, at an hour of the device's own clock. */
const earned = (daysAgo: number, hour: number, amount = 10) => ({
  id: String(count++),
  amount,
  reason: 'day_completed',
  sourceId: '',
  createdAt: new Date(2026, 8, 27 - daysAgo, hour, 5).toISOString(),
});

test('points are grouped by the days of the device, also around midnight', () => {
  const entries = [earned(0, 0, 30), earned(1, 23), earned(1, 0, 5), earned(3, 1), earned(9, 12)];
  const { sections, week, today, yesterday } = groupXp(entries, NOW);
  expect(sections.map(({ day, data }) => [day, data.length])).toEqual([
    [today, 1],
    [yesterday, 2],
    ['2026-09-24', 1],
    ['2026-09-18', 1],
  ]);
  // The formatters read the UTC day, which must be the device's.
  expect(new Date(sections[2]!.date).toISOString()).toBe('2026-09-24T12:00:00.000Z');
  // The week runs from the 21st to the 27th: 23 and 0 o'clock of the 26th add up to 15, and the
  // entry of nine days ago is left out.
  expect(week.map(({ amount }) => amount)).toEqual([0, 0, 0, 10, 0, 15, 30]);
  expect(week.map(({ weekday }) => weekday)).toEqual([1, 2, 3, 4, 5, 6, 0]);
});

test('entries of one day that come apart stay apart', () => {
  expect(groupXp([earned(1, 9), earned(2, 9), earned(1, 8)], NOW).sections).toHaveLength(3);
});

test('a little is still seen beside much, and a day without points is a line', () => {
  const week = [500, 1, 0].map((amount) => ({ day: '', weekday: 0, amount }));
  // One point of 500 would be 0.1 high and is raised to 6.
  expect(barHeights(week, 52)).toEqual([52, 6, 4]);
  expect(barHeights(week.slice(2), 52)).toEqual([4]);
});
