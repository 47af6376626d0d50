/*
 * Pins how a place in milliseconds reads: unknown or negative gives 00:00, and minutes run past
 * 59.
 */
import { formatClock } from './formatClock';

it.each([
  [-1, '00:00'],
  [Number.NaN, '00:00'],
  [Infinity, '00:00'],
  [999, '00:00'],
  [61_000, '01:01'],
  [3_599_999, '59:59'],
  [3_600_000, '60:00'],
  [6_000_000, '100:00'],
])('writes %p as %p', (ms, text) => expect(formatClock(ms)).toBe(text));
