/*
 * Plays rows of taps into a single TapRule and compares which of them it calls stray. Fake timers
 * move both the clock and the drawing of frames, so each gap between touches is exact. The table
 * covers time, place and dragging with frames that come promptly; the two tests after it replace
 * the frames to play a slow phone.
 */
import { TapRule } from './tapRule';

beforeEach(() => jest.useFakeTimers());

/** Taps one after the other, each some time after the last: which of them are stray. A busy phone tells of them late. */
function tap(...taps: { on: string; after?: number; toldLate?: number; x?: number; dragsTo?: number }[]): boolean[] {
  const rule = new TapRule();
  return taps.map(({ on, after = 0, toldLate = 0, x = 100, dragsTo = x }) => {
    jest.advanceTimersByTime(after + toldLate);
    // The touch keeps its own time: told 500 ms late, one that came 250 ms after the last still
    // counts as quick.
    rule.begin(on, x, 300, Date.now() - toldLate);
    // The finger rests 50 ms, so touches lie `after` + 50 apart: 300 gives 350, which is quick,
    // and 400 gives 450, which no longer is.
    jest.advanceTimersByTime(50);
    rule.end(dragsTo, 300);
    return rule.isStray;
  });
}

test.each([
  ['what came in the place of a pressed button', [{ on: 'delete' }, { on: 'yes', after: 300 }], [false, true]],
  ['the same on a busy phone', [{ on: 'delete' }, { on: 'yes', after: 200, toldLate: 500 }], [false, true]],
  ['the same after a look at it', [{ on: 'delete' }, { on: 'yes', after: 400 }], [false, false]],
  [
    'one thing again and again',
    [{ on: 'nok' }, { on: 'nok', after: 90 }, { on: 'nok', after: 90 }],
    [false, false, false],
  ],
  [
    'all that comes up while a finger goes on tapping',
    [{ on: 'back' }, { on: 'list', after: 250 }, { on: 'back of the list', after: 250 }, { on: 'back', after: 250 }],
    [false, true, true, false],
  ],
  ['the next key', [{ on: 'a' }, { on: 'b', after: 90, x: 140 }], [false, false]],
  [
    'a button under a finger that has scrolled',
    [
      { on: 'list', dragsTo: 120 },
      { on: 'row', after: 90 },
    ],
    [false, false],
  ],
])('%s', (_, taps, strays) => expect(tap(...taps)).toEqual(strays));

it('waits for a slow phone to draw what the first tap has done', () => {
  const draw = jest.spyOn(global, 'requestAnimationFrame').mockReturnValue(0);
  // Only the first frame comes. The second never does, so the tap counts as still being drawn,
  // even 950 ms later.
  draw.mockImplementationOnce((begin) => {
    begin(0);
    return 0;
  });
  expect(tap({ on: 'grade' }, { on: 'card', after: 900 })).toEqual([false, true]);
  draw.mockRestore();
});

it('keeps up with a learner who answers twice a second on a slow phone', () => {
  const draw = jest.spyOn(global, 'requestAnimationFrame');
  // Two frames take 220 ms from the finger's lift, so the next touch comes 230 ms after the
  // drawing, just past the 200 ms of notice.
  draw.mockImplementation((begin) => Number(setTimeout(begin, 110)));
  expect(tap({ on: 'card' }, { on: 'grade', after: 450 }, { on: 'card', after: 450 })).toEqual([false, false, false]);
  draw.mockRestore();
});
