/*
 * Samples the drawn figures at fixed moments and checks the numbers they give, without a screen.
 * States are built up front from the start state with `withValue` and `withAct`; each test then
 * asks a figure for its pose at a time and passes that pose on to `moves` or `shapes`. The helpers
 * turn matrices and path strings into points on the artboard, so that limits can be checked in its
 * units. Later tests cover interrupted motion, which shapes change, what gets painted again, and
 * the path worked out for the web.
 */
import { isDeepStrictEqual } from 'node:util';
import type { Matrix } from './drawing';
import { startState, withAct, withValue, type Figure, type FigureState } from './figure';
import { flame } from './flame';
import { nok as drawnNok } from './nok/nok';
import { painted } from './native/layers';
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
  // A point goes to a * x + c * y + e and b * x + d * y + f, so [2, 0, 0, 2, 10, 0] takes 3, 4 to
  // 16, 8. A group without a matrix stays where it was drawn.
  const [a, b, c, d, e, f] = moves[group] ?? [1, 0, 0, 1, 0, 0];
  return [a * x + c * y + e, b * x + d * y + f];
}

it.each([...moods, ...acts])('stays on his artboard: $name', ({ state }) => {
  // Three seconds cover the longest act, which lasts 3000 ms.
  for (let time = 0; time < 3000; time += 50) {
    // Hands missing from the pose become NaN below, and NaN is not less than anything, so the test
    // fails instead of passing unnoticed.
    const { lx, ly, rx, ry } = nok.pose(state, time) as Record<string, number>;
    const moves = movesAt(nok, state, time);
    const outermost = [
      onBoard(moves, 'head', [74, 346]),
      onBoard(moves, 'head', [426, 346]),
      onBoard(moves, 'armL', [lx ?? NaN, ly ?? NaN]),
      onBoard(moves, 'armR', [rx ?? NaN, ry ?? NaN]),
    ];
    for (const [x, y] of outermost) {
      // On a board of 500 x 800 this leaves x between 10 and 490, and y between 100 and 700.
      expect(Math.abs(x - 250)).toBeLessThan(240);
      expect(Math.abs(y - 400)).toBeLessThan(300);
    }
  }
});

/** Points along a path, close to each other. */
function pointsOn(d: string): [number, number][] {
  const points: [number, number][] = [];
  let [x, y] = [0, 0];
  // Adds the points after the start, up to and including the end, which becomes the start of the
  // next command. The start itself is left out, since the command before has already added it.
  const go = (steps: number, at: (u: number) => [number, number]) => {
    for (let i = 1; i <= steps; i++) points.push(at(i / steps));
    [x, y] = points.at(-1) ?? [x, y];
  };
  // Splits at every letter, so numbers must have no exponent. Commands other than arcs must be
  // capitals, as their numbers are taken as places on the board, not as distances.
  for (const [, command = '', rest = ''] of d.matchAll(/([a-z])([^a-z]*)/gi)) {
    const all = rest.match(/-?[\d.]+/g)?.map(Number) ?? [];
    // How many numbers one use of a command takes. Twelve numbers after a C are thus two curves,
    // and Z has none, so it adds no point.
    const size = { M: 2, L: 2, H: 1, V: 1, Q: 4, C: 6, A: 7, Z: 0 }[command.toUpperCase()] ?? NaN;
    for (let i = 0; i < all.length; i += size) {
      const n = all.slice(i, i + size) as [number, number, number, number, number, number, number];
      const [startX, startY] = [x, y];
      if (command === 'H') go(1, () => [n[0], startY]);
      else if (command === 'V') go(1, () => [startX, n[0]]);
      else if (size === 2) go(1, () => [n[0], n[1]]);
      else if (size === 7) {
        // An ellipse about the middle between start and end, or further off if it is no half.
        const [rx, ry, , isLarge, isClockwise] = n;
        const [endX, endY] = command === 'a' ? [x + n[5], y + n[6]] : [n[5], n[6]];
        // Measured in radii, the ellipse becomes a circle of radius 1, and this is half the way
        // from start to end. A way of 12 on a radius of 10 gives 0.6.
        const [halfX, halfY] = [(endX - x) / 2 / rx, (endY - y) / 2 / ry];
        // Rounding can bring a half ellipse slightly above 1, where the root and the arcsine below
        // would be NaN.
        const half = Math.min(1, Math.hypot(halfX, halfY));
        // How far the middle lies from the chord, in half chords, and on which side. For 0.6 that
        // is 0.8 / 0.6 = 1.33; for a half ellipse it is 0, with the middle on the chord.
        const side = (isLarge === isClockwise ? -1 : 1) * Math.sqrt(1 / half ** 2 - 1);
        const from = Math.atan2(-halfY - side * halfX, -halfX + side * halfY);
        const sweep = 2 * Math.asin(half);
        // With 0.6 the short way round is about 74 degrees and the long way 286. Since y grows
        // downwards, a growing angle runs clockwise.
        const turn = (isLarge ? 2 * Math.PI - sweep : sweep) * (isClockwise ? 1 : -1);
        const [middleX, middleY] = [startX - rx * Math.cos(from), startY - ry * Math.sin(from)];
        go(16, (u) => [middleX + rx * Math.cos(from + u * turn), middleY + ry * Math.sin(from + u * turn)]);
      } else {
        const curve = [startX, startY, ...n];
        // Mixes each point with the next until one is left: a cubic goes from 8 numbers to 6, 4
        // and 2. Quadratic curves take the same way with one round less.
        const between = (list: number[], u: number): number[] =>
          list.length === 2
            ? list
            : between(
                list.slice(2).map((v, k) => (list[k] ?? 0) * (1 - u) + v * u),
                u,
              );
        go(12, (u) => between(curve, u) as [number, number]);
      }
    }
  }
  return points;
}

// The gag plays differently for each `think`, so these three are built apart; among the acts above
// `think` is still 'off'.
it.each([
  ...[...moods, ...acts].map(({ name, state }) => ({ name, state, figure: nok })),
  ...['lens', 'dig', 'book'].map((think) => ({
    name: think,
    state: withAct(nok, withValue(nok, start, 'think', think, 0, false), 'gag', 0),
    figure: nok,
  })),
  ...(flame.enums.state ?? []).map((name) => ({
    name: `flame ${name}`,
    state: withValue(flame as unknown as Figure, startState(flame as unknown as Figure), 'state', name, 0, false),
    figure: flame as unknown as Figure,
  })),
])('keeps each shape within the reach of its group, where a phone would cut it off: $name', ({ figure, state }) => {
  for (let time = 0; time < 3000; time += 100) {
    for (const { group, id, d, opacity, strokeWidth } of figure.shapes(state, figure.pose(state, time), time)) {
      // What is not seen may lie anywhere.
      if (opacity === 0) continue;
      const [left, top, right, bottom] = figure.reach[group] ?? [NaN, NaN, NaN, NaN];
      const edge = strokeWidth / 2;
      // Half the stroke lies outside the path and counts too. The condition is negated as a whole,
      // so that a NaN, as from a group without a reach, counts as outside.
      const outside = pointsOn(d).filter(
        ([x, y]) => !(x - edge >= left && y - edge >= top && x + edge <= right && y + edge <= bottom),
      );
      // The id and time are compared along with the points just so that a failure names them.
      expect({ id, time, outside }).toEqual({ id, time, outside: [] });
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
  // The spin and the pet are still running when the change comes, while the oops ended after 1100
  // ms, so the look starts from rest.
  const before = withAct(nok, start, act, 0);
  const after = change(before, time);
  const head = onBoard(movesAt(nok, before, time), 'head', [250, 176]);
  const sameHead = onBoard(movesAt(nok, after, time), 'head', [250, 176]);
  // About one frame later at 60 frames a second: the head may have moved on, but not jumped.
  const nextHead = onBoard(movesAt(nok, after, time + 17), 'head', [250, 176]);
  expect(sameHead[0]).toBeCloseTo(head[0]);
  expect(sameHead[1]).toBeCloseTo(head[1]);
  expect(Math.hypot(nextHead[0] - head[0], nextHead[1] - head[1])).toBeLessThan(12);
});

it.each([
  {
    figure: nok,
    settings: ['off', 'lens', 'dig', 'book'].map((think) => ({ think, headOnly: false, showPlatform: true })),
    states: [...moods, ...acts].map(({ state }) => ({ ...state, values: { ...state.values, charge: 10, level: 5 } })),
  },
  {
    figure: flame as unknown as Figure,
    settings: (flame.enums.state ?? []).map((state) => ({ state })),
    states: [withAct(flame as unknown as Figure, startState(flame as unknown as Figure), 'celebrate', 0)],
  },
])('names all shapes that a phone must keep drawing anew: $figure.artboard', ({ figure, settings, states }) => {
  const changed = new Set<string>();
  for (const values of settings) {
    const shapesOf = (state: FigureState, time: number) => figure.shapes(state, figure.pose(state, time), time);
    // Each setting has its own first picture to compare with, so a difference between two settings
    // does not count as a change.
    const atFirst = shapesOf(startState(figure, values), 0);
    for (const state of states) {
      for (let time = 0; time < 3000; time += 100) {
        // The setting is spread last, so it holds whatever the state brings along.
        const now = shapesOf({ ...state, values: { ...state.values, ...values } }, time);
        // Compared by position, so within one setting the shapes must keep their number and order.
        for (const [i, shape] of now.entries()) if (!isDeepStrictEqual(shape, atFirst[i])) changed.add(shape.id);
      }
    }
  }
  // Equal both ways: a changing shape that is not listed fails, and so does a listed one that
  // stays the same.
  expect([...changed].toSorted()).toEqual([...figure.lively].toSorted());
});

it('has a phone paint only what looks different, though the animation library writes into what it was told', () => {
  const shapesOf = (state: FigureState, time: number) => nok.shapes(state, nok.pose(state, time), time);
  const told = painted(shapesOf(start, 0), []);
  // Spoils each record as the library would. `painted` must compare the shapes and not these
  // props, or it would make new records here.
  for (const { props } of told) props.fill = '-1';
  expect(painted(shapesOf(start, 5000), told)).toEqual(told);

  const happy = painted(shapesOf(withValue(nok, start, 'mood', 'happy', 0, false), 0), told);
  // A record that was kept is the same object, so identity tells what was painted anew.
  const changed = happy.filter((paint, i) => paint !== told[i]).map(({ shape }) => shape.id);
  expect(changed).toEqual(expect.arrayContaining(['mouth', 'armL', 'antenna']));
  expect(changed).not.toContain('head');
  expect(changed.length).toBeLessThan(15);
});

it('puts the book right with a gag, and holds it upside down again the next time', () => {
  // A half turn makes the first entry negative. A missing prop counts as not upright.
  const upright = ([a]: Matrix | readonly [number] = [0]) => a > 0;
  const reading = withValue(nok, start, 'think', 'book', 0, false);
  const laughed = withAct(nok, reading, 'gag', 100);
  // Putting the book away and taking it out again must undo what the gag did; by 9000 the gag
  // itself is long over.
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
      // The first step at or after this time, but at least the second, so that there is one before
      // it to start from.
      const next = Math.max(
        1,
        steps.findIndex(({ offset }) => offset * length >= time),
      );
      const [a, b] = [steps[next - 1], steps[next]];
      if (!a || !b) throw new Error(`${group} has no path at ${time}`);
      // Offsets are shares of the whole length. At 900 of 6000 ms, between offsets 0.1 and 0.2,
      // the share is 0.5.
      const share = (time / length - a.offset) / (b.offset - a.offset);
      const between = a.matrix.map((v, i) => v + ((b.matrix[i] ?? 0) - v) * share) as Matrix;
      const [x, y] = onBoard({ group: between }, 'group', point);
      const [trueX, trueY] = onBoard(movesAt(figure, state, from + time), group, point);
      expect(Math.hypot(x - trueX, y - trueY)).toBeLessThan(5);
    }
  }
});
