/*
 * Pins the hub's small decisions with fixed dates and a predictable `choose`, so that neither the
 * clock nor chance plays a part.
 */
import {
  dailyIndex,
  daysSince,
  emptyLineIndex,
  estimateReviewMinutes,
  leitnerHubMood,
  leitnerNokMoment,
  nokFace,
} from './hub';

// The first row is also long away and at a milestone, yet empty wins; in the last, being away wins
// over the streak of 7.
it.each([
  [{ dueCount: 0, daysAway: 9, streak: 7 }, 'empty', 'empty'],
  [{ dueCount: 40, daysAway: 2, streak: 8 }, 'start', null],
  [{ dueCount: 41, daysAway: null, streak: 14 }, 'backlog', 'streak'],
  [{ dueCount: 1, daysAway: 3, streak: 7 }, 'start', 'welcomeBack'],
])('%j is %s, with the moment %s', (facts, mood, moment) => {
  expect([leitnerHubMood(facts.dueCount), leitnerNokMoment(facts)]).toEqual([mood, moment]);
});

it('says another line each local day', () => {
  const lines = [20, 21, 22].map((day) => dailyIndex(7, new Date(2025, 2, day, 23, 59)));
  expect(lines).toEqual([0, 1, 2]);
  expect(nokFace('start', 1)).toBe('happy');
});

it('says that the box is empty to whoever has no cards, and to nobody else', () => {
  const days = [0, 1, 2, 3, 4, 5];
  // `choose` gets 5, not 6, and picks from 2 upwards move up by one to skip the line about the
  // empty box.
  const linesOf = (hasCards: boolean) => days.map((day) => emptyLineIndex(6, hasCards, (count) => day % count));
  expect(linesOf(true)).toEqual([0, 1, 3, 4, 5, 0]);
  expect(linesOf(false)).toEqual(days.map(() => 2));
});

it('counts days away and minutes ahead', () => {
  const now = new Date('2026-05-10T12:00:00Z');
  expect(
    ['2026-05-07T12:00:01Z', '2026-05-11T00:00:00Z', 'nonsense', null].map((time) => daysSince(time, now)),
  ).toEqual([2, 0, null, null]);
  // 30 cards take 750 seconds, 12.5 minutes, rounded to 13; one card would round to 0 and is
  // raised to 1.
  expect([1, 3, 30].map(estimateReviewMinutes)).toEqual([1, 1, 13]);
});
