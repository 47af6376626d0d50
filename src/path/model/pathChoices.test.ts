/*
 * Checks the choices and figures shown around a learner's path: which plan is offered first, what
 * today's state is, how lengths and genres are labelled, where the points of a score line fall,
 * and what a stored streak is worth later. The fixtures carry just the fields that matter and are
 * cast to the full types. Expected values sit mostly at limits, where a change of rounding or of
 * order would show.
 */
import type { TFunction } from 'i18next';
import type { ChallengeTrack, PathsHome } from '@/api/shapes/paths';
import { genreLabel, missionDurationLabel } from './missionLabels';
import { homeOfEarlier } from './homeOfEarlier';
import { pathTodayState } from './pathToday';
import { sparklinePoints } from './sparkline';
import { firstPick, trackSheetHeight } from './tracks';

/**
 * An open plan that the learner has not joined; rows change just what sets a plan apart.
 */
const track = (trackMinutes: number, rest: Partial<ChallengeTrack> = {}): ChallengeTrack => ({
  trackMinutes,
  active: false,
  available: true,
  challengeId: null,
  dayCount: 0,
  enrolled: false,
  status: null,
  currentDayIndex: null,
  completedDays: 0,
  progressPercent: 0,
  ...rest,
});

// The order of preference is the current plan, then one already begun, then the first available.
// Being enrolled is not enough without a `challengeId`, as the last row shows.
it.each([
  ['the plan under way', [track(10), track(20)], 20, 20],
  ['one that was begun', [track(10), track(30, { available: false, enrolled: true, challengeId: 'c' })], null, 30],
  ['the first that is open', [track(10, { available: false }), track(20)], null, 20],
  ['nothing when none is open', [track(10, { available: false, enrolled: true })], null, null],
])('first picks %s', (_what, tracks, current, pick) => expect(firstPick(tracks, current)).toBe(pick));

it('never makes the sheet of plans higher than nine tenths of the screen', () => {
  // Nine tenths of 800 is 720, so the limit applies here; the next case stays below it at 488.
  expect(trackSheetHeight(4, { height: 800, fontScale: 1.3, bottom: 0 })).toBe(720);
  expect(trackSheetHeight(2, { height: 800, fontScale: 0.8, bottom: 20 })).toBe(488);
});

describe('what today holds', () => {
  // The default `trackMinutes` keeps this a challenge of steps even when `todayDay` is null, as it
  // is after the last step.
  const home = (missionDoneToday: boolean, todayDay: object | null, challenge: object = { trackMinutes: 10 }) =>
    ({ missionDoneToday, todayDay, activeChallenge: { id: 'c', ...challenge } }) as unknown as PathsHome;
  const day = (dayIndex: number, completedItemCount: number) => ({ dayIndex, completedItemCount });
  // Null minutes and no `todayDay` make `pathTodayState` treat the challenge as a trail of
  // missions.
  const trail = (progressPercent: number) => ({ trackMinutes: null, progressPercent });
  // Progress is at 100 percent, yet an assessment as today's node must keep the path from counting
  // as finished.
  const assessment = { ...home(false, null, trail(100)), todayNode: { nodeType: 'assessment' } } as PathsHome;
  // With work done today, an untouched day 3 means that step 2 was just finished. One completed
  // item makes day 3 itself the step under way, and day 0 has no step before it that could have
  // been done.
  it.each([
    ['a step after one that was finished today', home(true, day(3, 0)), { doneToday: true, stepIndex: 2 }],
    ['a further step under way', home(true, day(3, 1)), { doneToday: false, stepIndex: 3 }],
    ['the very first step', home(true, day(0, 0)), { doneToday: false, finished: false }],
    ['all steps done, the last one today', home(true, null), { doneToday: true, finished: true }],
    ['all steps done before', home(false, null), { isDayModel: true, doneToday: false, finished: true }],
    ['a trail of missions', home(true, null, trail(67)), { isDayModel: false, doneToday: true, finished: false }],
    ['its last mission done today', home(true, null, trail(100)), { doneToday: true, finished: true }],
    ['all missions done before', home(false, null, trail(100)), { doneToday: false, finished: true }],
    ['only the assessment left', assessment, { finished: false }],
  ])('%s', (_case, given, expected) => expect(pathTodayState(given)).toMatchObject(expected));
});

/** Gives the name of a text and what is put into it. */
const t = ((key: string, values?: { value: string }) => [key, values?.value].filter(Boolean).join(' ')) as TFunction;

// The unit changes where the rounded seconds reach 90: 89,499 ms is still 89 seconds, while 89,500
// ms becomes 1.5 minutes, shown as 2.
it.each([
  [45_000, 'path.seconds 45'],
  [89_499, 'path.seconds 89'],
  [89_500, 'path.minutes 2'],
  [150_000, 'path.minutes 3'],
  [0, null],
  [Number.NaN, null],
])('names a length of %d ms "%s"', (durationMs, label) => {
  expect(missionDurationLabel(t, durationMs)).toBe(label);
});

// The lower-case genre finds its label, an unknown one comes back unchanged, and a missing one
// gets the label for all.
it('shows a genre that it does not know as it is written', () => {
  const labels = ['sitcom', 'Western', undefined].map((genre) => genreLabel(t, genre));
  expect(labels).toEqual(['path.categorySitcom', 'Western', 'path.categoryAll']);
});

it('draws the last six scores within the canvas, in the direction of reading', () => {
  // Scores outside 0 to 100 are held at the edges, so -5 lies at the bottom (y 50) and 120 at the
  // top (y 6). With `true` the first score stands on the right.
  expect(sparklinePoints([-5, 120], true)).toEqual([
    { x: 114, y: 50 },
    { x: 6, y: 6 },
  ]);
  expect(sparklinePoints([1, 2, 3, 4, 5, 6, 7, 100], false).at(-1)).toEqual({ x: 114, y: 6 });
  expect(sparklinePoints([1, 2, 3, 4, 5, 6, 7, 100], false)).toHaveLength(6);
});

// Read on the third at 20:00 in Tehran, after the day's work.
it.each([
  ['later that day', '03T20:29Z', { missionDoneToday: true, streak: { currentCount: 5, advancedToday: true } }],
  ['after midnight there', '03T20:31Z', { missionDoneToday: false, streak: { currentCount: 5, advancedToday: false } }],
  ['on its last day', '05T10:00Z', { streak: { currentCount: 5, atRisk: true } }],
  ['once it has ended', '05T20:31Z', { streak: { currentCount: 0, atRisk: false } }],
  ['when later work still waits for its upload', '08T10:00Z', { streak: { currentCount: 5 } }, true],
])('tells what a stored streak is worth %s', (_when, now, expected, hasWaitingStudy = false) => {
  // `aliveUntil` is a calendar day in Tehran, three and a half hours ahead of UTC. That day ends
  // at 20:30Z on the 5th, so a minute later the count is 0.
  const streak = { currentCount: 5, freezesAvailable: 0, advancedToday: true, atRisk: false, aliveUntil: '2027-01-05' };
  const home = { missionDoneToday: true, streak } as PathsHome;
  const read = Date.parse('2027-01-03T16:30Z');
  // Study that waits for its upload keeps the count at 5 even on the 8th, since it may still
  // extend the streak.
  expect(homeOfEarlier(home, read, { hasWaitingStudy, now: Date.parse(`2027-01-${now}`) })).toMatchObject(expected);
});
