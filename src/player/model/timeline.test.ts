/*
 * Checks how player time maps onto slider seconds, with and without a clip, and that jumps stay
 * within one.
 */
import { jumpWithin, timelineAt } from './timeline';

const CLIP = { startMs: 60_000, endMs: 90_000 };

// A clip has its length even while the film's duration is 0. One without length counts as none, so
// 75 stays 75.
it.each([
  [75_000, 600_000, CLIP, 15, 30],
  [20_000, 600_000, CLIP, 0, 30],
  [95_000, 0, CLIP, 30, 30],
  [75_000, 600_000, null, 75, 600],
  [601_000, 600_000, null, 600, 600],
  [75_000, 600_000, { startMs: 5, endMs: 5 }, 75, 600],
  [3_000, 0, null, 0, 0],
])('shows %p ms of %p in %j as %p of %p seconds', (timeMs, durationMs, window, progressSeconds, maxSeconds) => {
  expect(timelineAt(timeMs, durationMs, window)).toEqual({ progressSeconds, maxSeconds });
});

it('keeps jumps inside a clip', () => {
  expect([
    jumpWithin(62_000, -10_000, CLIP),
    jumpWithin(85_000, 10_000, CLIP),
    jumpWithin(70_000, 10_000, CLIP),
  ]).toEqual([60_000, 90_000, 80_000]);
});
