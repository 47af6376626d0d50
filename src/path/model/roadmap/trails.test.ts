/*
 * Pins two trail layouts to exact coordinates, so a change in spacing, swing or curve shows up as
 * a changed number. The days come from `buildDayScenario` and go through `layoutDayTrail`; its
 * points and indexes then feed the curve and Nok's side. The missions are written as a string with
 * a letter for each node, which `trail` turns into items for `computeLayout`.
 */
import type { ChallengeDay } from '@/api/shapes/paths';
import { buildDayScenario } from '../preview/dayScenarios';
import { buildCurve, captionBox, layoutDayTrail, nokSide } from './dayTrail';
import { captionPlace, computeLayout, type PathTrailItem } from './nodeTrail';

describe('the trail of days', () => {
  // The days count from 0, so `daysOf(10, 2)` has its third day open.
  const daysOf = (dayCount: number, currentDayIndex: number, finished = false): ChallengeDay[] =>
    buildDayScenario({ track: 10, dayCount, currentDayIndex, doneToday: 0, finished }).days.days;
  const layout = (days: ChallengeDay[], withNok = true) =>
    layoutDayTrail({ width: 390, days, dayCount: days.length, withNok });

  // Days stand 120 apart and swing 72 to either side of the middle, 195. The open third day is
  // followed by a gap of 170, and the second week's pill widens another to 164. The solid curve
  // ends at the open day, and the caption ends at 245 + 129 = 374, within the width of 390.
  test('swings from day to day, with a pill before each week and room for Nok', () => {
    const { points, weeks, height, doneIndex, nokIndex } = layout(daysOf(10, 2));
    expect(points.map(({ x, y }) => [x, y])).toEqual([
      [195, 120],
      [123, 240],
      [195, 360],
      [267, 530],
      [195, 650],
      [123, 770],
      [195, 890],
      [267, 1054],
      [195, 1174],
      [123, 1294],
    ]);
    expect(weeks).toEqual([
      { y: 12, week: 1 },
      { y: 946, week: 2 },
    ]);
    expect(height).toBe(1374);
    expect(buildCurve(points, doneIndex)).toBe('M195 120 C195 180 123 180 123 240 C123 300 195 300 195 360');
    expect(nokSide(points, nokIndex)).toBe('left');
    expect(captionBox({ x: 195, side: 'right', isCurrent: true, width: 390 })).toEqual({ left: 245, width: 129 });
  });

  // `doneIndex` is where the solid line ends: at the open day if there is one, else at the last
  // finished day. An index of -1 means that there is no such day.
  test.each([
    ['every day done', daysOf(8, 7, true), { currentIndex: -1, nokIndex: 7, doneIndex: 7 }],
    ['the first day open', daysOf(8, 0), { currentIndex: 0, nokIndex: 0, doneIndex: 0 }],
    [
      'none open',
      daysOf(8, 3).filter(({ dayIndex }) => dayIndex !== 3),
      { currentIndex: -1, nokIndex: -1, doneIndex: 2 },
    ],
    ['no days', [], { currentIndex: -1, nokIndex: -1, doneIndex: -1 }],
  ])('%s', (_state, days, expected) => {
    expect(layout(days)).toMatchObject(expected);
  });

  // Swings go by the place in the list. Going by `dayIndex`, the days 0, 2, 3 and 4 would start
  // with 0, 0, 1, 0.
  test('a missing day moves the swings and no pill; a week alone has none', () => {
    const days = daysOf(9, 2).filter(({ dayIndex }) => dayIndex !== 1);
    const { points, weeks } = layoutDayTrail({ width: 390, days, dayCount: 9, withNok: false });
    expect(points.map(({ swing }) => swing).slice(0, 4)).toEqual([0, -1, 0, 1]);
    expect(weeks).toHaveLength(2);
    expect(layout(daysOf(7, 2)).weeks).toEqual([]);
  });
});

describe('the trail of missions', () => {
  // The options are spread last, so a case can override the flags set here.
  const trail = (states: string, width = 358, options = {}) => {
    const names = { c: 'completed', a: 'available', l: 'locked_progress' } as const;
    const items = [...states].map(
      (state, index): PathTrailItem => ({
        id: String(index),
        title: '',
        state: names[state as keyof typeof names],
        isAssessment: false,
      }),
    );
    return computeLayout(width, items, { withMascot: false, isRtl: false, hasAssessmentLabel: false, ...options });
  };

  test('runs through all missions, and solid to the current one', () => {
    const { points, height, trackPath, donePath } = trail('ccall');
    expect(points.map(({ x, y }) => [x, y])).toEqual([
      [179, 40],
      [250, 102],
      [179, 164],
      [108, 226],
      [179, 288],
    ]);
    expect(height).toBe(338);
    expect(trackPath).toBe('M179 40 Q250 62.94 250 102 Q250 142.3 179 164 Q108 186.94 108 226 Q108 266.3 179 288');
    expect(donePath).toBe('M179 40 Q250 62.94 250 102 Q250 142.3 179 164');
  });

  // The solid path has one `Q` for each step between nodes: six finished missions make five.
  test.each([
    ['the first one is current', 'all', { firstY: 66, done: 0 }],
    ['none is current', 'ccccccl', { firstY: 40, done: 5 }],
    ['nothing is done', 'lll', { firstY: 40, done: 0 }],
    ['only one', 'c', { firstY: 40, done: 0 }],
  ])('%s', (_state, states, { firstY, done }) => {
    const { points, donePath } = trail(states);
    expect(points[0]?.y).toBe(firstY);
    expect(donePath.match(/Q/g) ?? []).toHaveLength(done);
  });

  // Beside the trail Nok leaves the height at 338, whereas a docked Nok has to be given room
  // below.
  test.each([
    ['in a free place beside the trail', 'ccall', true, { left: 240, top: 160, docked: false }, 338],
    ['from either side', 'ccall', false, { left: 240, top: 160, docked: false }, 338],
    ['below a trail that is too short', 'al', true, { left: 2, top: 166, docked: true }, 324],
  ])('Nok stands %s', (_place, states, isRtl, mascot, height) => {
    expect(trail(states, 358, { withMascot: true, isRtl })).toMatchObject({ mascot, height });
  });

  // From x 179 both sides offer 137, and the left wins the tie. From 108 the right has more room
  // than the 150 a caption may take. The last case has no room at all and still gets 60.
  test('a caption stands where there is room', () => {
    expect(captionPlace({ x: 179, half: 28, width: 358 })).toEqual({ side: 'left', left: 2, width: 137 });
    expect(captionPlace({ x: 108, half: 28, width: 358 })).toEqual({ side: 'right', left: 148, width: 150 });
    expect(captionPlace({ x: 40, half: 28, width: 80 }).width).toBe(60);
  });
});
