import type { Matrix } from './drawing';
import { startState, withAct, withValue, type Figure, type FigureState } from './figure';
import { flame } from './flame';
import { nok as drawnNok } from './nok/nok';
import { glides } from './web/glide';

const nok: Figure = drawnNok;
const start = startState(nok);
const moods = (nok.enums.mood ?? []).map((mood) => ({
  name: mood,
  state: withValue(nok, start, 'mood', mood, 0, false),
}));
const acts = Object.keys(nok.acts).map((act) => ({ name: act, state: withAct(nok, start, act, 0) }));

const movesAt = (figure: Figure, state: FigureState, time: number) =>
  figure.moves(state, figure.pose(state, time), time);

/** Where a point of a group lies on the artboard. */
function onBoard(moves: Record<string, Matrix>, group: string, [x, y]: readonly [number, number]): [number, number] {
  const [a, b, c, d, e, f] = moves[group] ?? [1, 0, 0, 1, 0, 0];
  return [a * x + c * y + e, b * x + d * y + f];
}

it.each([...moods, ...acts])('stays on his artboard: $name', ({ state }) => {
  for (let time = 0; time < 3000; time += 50) {
    const { lx, ly, rx, ry } = nok.pose(state, time) as Record<string, number>;
    const moves = movesAt(nok, state, time);
    const outermost = [
      onBoard(moves, 'head', [74, 346]),
      onBoard(moves, 'head', [426, 346]),
      onBoard(moves, 'armL', [lx ?? NaN, ly ?? NaN]),
      onBoard(moves, 'armR', [rx ?? NaN, ry ?? NaN]),
    ];
    for (const [x, y] of outermost) {
      expect(Math.abs(x - 250)).toBeLessThan(240);
      expect(Math.abs(y - 400)).toBeLessThan(300);
    }
  }
});

it.each([
  [
    'a mood during a spin',
    'spin',
    700,
    (state: FigureState, time: number) => withValue(nok, state, 'mood', 'sad', time, true),
  ],
  ['a pet during a pet', 'pet', 400, (state: FigureState, time: number) => withAct(nok, state, 'pet', time)],
  [
    'a look to the side',
    'oops',
    5000,
    (state: FigureState, time: number) => withValue(nok, state, 'lookX', 1, time, true),
  ],
])('lets %s grow out of the pose it interrupts', (_what, act, time, change) => {
  const before = withAct(nok, start, act, 0);
  const after = change(before, time);
  const head = onBoard(movesAt(nok, before, time), 'head', [250, 176]);
  const sameHead = onBoard(movesAt(nok, after, time), 'head', [250, 176]);
  const nextHead = onBoard(movesAt(nok, after, time + 17), 'head', [250, 176]);
  expect(sameHead[0]).toBeCloseTo(head[0]);
  expect(sameHead[1]).toBeCloseTo(head[1]);
  expect(Math.hypot(nextHead[0] - head[0], nextHead[1] - head[1])).toBeLessThan(12);
});

it('puts the book right with a gag, and holds it upside down again the next time', () => {
  const upright = ([a]: Matrix | readonly [number] = [0]) => a > 0;
  const reading = withValue(nok, start, 'think', 'book', 0, false);
  const laughed = withAct(nok, reading, 'gag', 100);
  const again = withValue(nok, withValue(nok, laughed, 'think', 'off', 5000, true), 'think', 'book', 6000, true);
  expect([reading, laughed, again].map((state) => upright(movesAt(nok, state, 9000).prop))).toEqual([
    false,
    true,
    false,
  ]);
});

it.each([
  ['Nok', nok, start, ['head', 'lamp', 'lidL', 'armR']],
  ['the flame', flame, withValue(flame, startState(flame), 'state', 'bright', 0, false), ['outer', 'core']],
] as const)('glides %s close to where he would be drawn', (_name, figure, state, groups) => {
  const from = 31_000;
  const length = 6000;
  const paths = new Map(glides(figure, state, from, length, 0.3).map(({ group, steps }) => [group, steps]));
  const point = [figure.width / 2, figure.height / 4] as const;
  for (const group of groups) {
    const steps = paths.get(group) ?? [];
    for (let time = 0; time < length; time += 24) {
      const next = Math.max(
        1,
        steps.findIndex(({ offset }) => offset * length >= time),
      );
      const [a, b] = [steps[next - 1], steps[next]];
      if (!a || !b) throw new Error(`${group} has no path at ${time}`);
      const share = (time / length - a.offset) / (b.offset - a.offset);
      const between = a.matrix.map((v, i) => v + ((b.matrix[i] ?? 0) - v) * share) as Matrix;
      const [x, y] = onBoard({ group: between }, 'group', point);
      const [trueX, trueY] = onBoard(movesAt(figure, state, from + time), group, point);
      expect(Math.hypot(x - trueX, y - trueY)).toBeLessThan(5);
    }
  }
});
