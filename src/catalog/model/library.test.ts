/*
 * Checks that remaining time rounds up, 61 seconds giving 2 minutes, and that finished or unknown
 * lengths give null.
 */
import { minutesLeft } from './library';

it.each([
  [600, 570, 1],
  [600, 539, 2],
  [600, 600, null],
  [600, 700, null],
  [0, 0, null],
])('of %d seconds, after %d, %s minutes are left', (duration_seconds, watched_seconds, minutes) => {
  const item = { id: 'v', title: 'v', progress_percentage: 0, duration_seconds, watched_seconds };
  expect(minutesLeft(item)).toBe(minutes);
});
