/*
 * Works out a flame from a state and a time: a pose, a matrix for each group, and seven shapes
 * with their colours. The pose comes first and is handed on to the moves, while the shapes depend
 * on the state's value alone. All flicker, jumping and flying therefore lies in the matrices, and
 * the paths need not be drawn anew while the value stays. Nothing is remembered between calls;
 * passages and the celebration follow from `changedAt`, `from` and `actAt` in the state.
 */
import { clamp, place, wave, type FigureShape, type Matrix } from './drawing';
import type { Figure, FigureState, Reach } from './figure';

type Burning = 'off' | 'lit' | 'bright' | 'frozen';
type FlameValues = { state: Burning };

/** How the flame stands: its size, how lively it flickers, and how strong its glow is. */
interface FlamePose {
  /**
   * 1 is the size as drawn, measured from the foot.
   */
  size: number;
  /**
   * Multiplies every flicker; at 0 the flame stands still, apart from the jump of a celebration.
   */
  alive: number;
  /**
   * Size of the halo, where 0 hides it. Above 1 a celebration adds little to it.
   */
  glow: number;
}
type State = FigureState<FlameValues, FlamePose>;

/**
 * Each group holds one shape of the same name, so these keys are the shape ids as well.
 */
const GROUPS = { halo: null, outer: null, middle: null, core: null, spark1: null, spark2: null, spark3: null };
/**
 * In the coordinates of the paths, before any matrix. The outline runs from 44 to 156 and from 44
 * to 184, which leaves 4 units on every side.
 */
const DROP_REACH: Reach = [40, 40, 160, 188];
const SPARK_REACH: Reach = [-12, -12, 12, 12];
const REACH: Record<keyof typeof GROUPS, Reach> = {
  halo: DROP_REACH,
  outer: DROP_REACH,
  middle: DROP_REACH,
  core: DROP_REACH,
  spark1: SPARK_REACH,
  spark2: SPARK_REACH,
  spark3: SPARK_REACH,
};
/**
 * The sparks have shrunk to nothing after 1000 ms; the halo takes the whole time to settle.
 */
const CELEBRATE_MS = 1300;
const PASSAGE_MS = 320;

const POSES: Record<Burning, FlamePose> = {
  off: { size: 0.92, alive: 0, glow: 0 },
  lit: { size: 1, alive: 1, glow: 0 },
  bright: { size: 1.06, alive: 1.25, glow: 1.27 },
  frozen: { size: 1, alive: 0, glow: 0 },
};

const COLORS: Record<Burning, { halo: string; outer: string; middle: string; core: string; spark: string }> = {
  off: { halo: '#7C8CA3', outer: '#6B7C94', middle: '#8B9BB1', core: '#B4C0D0', spark: '#8B9BB1' },
  lit: { halo: '#FF9A4D', outer: '#FF8A3D', middle: '#FFC94D', core: '#FFF4D2', spark: '#FFC94D' },
  bright: { halo: '#FF9A4D', outer: '#FF6B35', middle: '#FFB92E', core: '#FFF8E2', spark: '#FFC94D' },
  frozen: { halo: '#8FB8E8', outer: '#5C9FE0', middle: '#A6D3FB', core: '#F0F8FF', spark: '#A6D3FB' },
};

const DROP = {
  outer:
    'M100 184C66 184 44 162 44 130C44 88 92 92 108 44C112 60 104 74 116 88C122 94 126 90 128 82C146 96 156 112 156 134C156 164 134 184 100 184Z',
  middle: 'M100 177C78 177 66 163 66 145C66 120 96 116 102 90C110 108 134 120 134 147C134 165 120 177 100 177Z',
  core: 'M100 172C88 172 80 163 80 153C80 139 96 137 100 122C106 134 120 140 120 155C120 165 112 172 100 172Z',
};
/** Ice is cut, not curved: flat facets over the same outline. */
const ICE = {
  middle: 'M103 66L106 98L88 124L60 140L58 122L78 98ZM92 176L100 138L122 150L116 178Z',
  core: 'M130 100L118 122L132 142L147 126Z',
};
/**
 * Drawn about 0, 0, so that it turns and grows in its own middle.
 */
const SPARK = 'M0 -9Q1.5 -1.5 9 0Q1.5 1.5 0 9Q-1.5 1.5 -9 0Q-1.5 -1.5 0 -9Z';

/** Stretched upwards from the flame's foot, and leaning by some degrees. */
function tongue(high: number, wide: number, lean: number): Matrix {
  'worklet';
  return place(100, 184, 0, 0, lean, wide, high);
}

/**
 * A celebration goes before whatever the state shows. Otherwise ice has sparks that stay in place
 * and change in size, a bright flame has rising ones, and the rest have none.
 */
function sparkPlace(state: State, time: number, i: number): Matrix {
  'worklet';
  const pick = (list: number[]) => list[i] ?? 0;
  const burning = state.values.state;
  const age = time - state.actAt;
  if (age >= 0 && age < CELEBRATE_MS) {
    const u = Math.min(1, age / 1000);
    // Negative angles point upwards, as y grows downwards: to the left, nearly straight up, and to
    // the right.
    const angle = pick([-2.5, -1.5, -0.6]);
    const x = 100 + Math.cos(angle) * (40 + 55 * u);
    const y = 112 + Math.sin(angle) * (44 + 48 * u);
    return place(0, 0, x, y, u * 120, Math.sin(Math.PI * u) * 1.7);
  }
  if (burning === 'frozen') {
    const size = pick([1.3, 1, 0.8]) * (1 + 0.25 * wave(time + i * 800, 2400));
    return place(0, 0, pick([38, 164, 152]), pick([84, 66, 168]), 0, size);
  }
  // A matrix of zeros shrinks the spark to a point, so it is not seen although its shape is still
  // there.
  if (burning !== 'bright') return [0, 0, 0, 0, 0, 0];
  // Each spark rises 48 units in 1500 ms and starts over. Its size is 0 at both ends, which hides
  // the leap back down. At time 0 the first has u = 0.45 and stands at 112 - 21.6 = 90.4.
  const u = (time / 1500 + pick([0.45, 0.7, 0.3])) % 1;
  const x = pick([44, 152, 70]) + wave(time + i * 400, 1100) * 4;
  return place(0, 0, x, pick([112, 92, 76]) - u * 48, 0, Math.sin(Math.PI * u) * pick([1.25, 1.1, 0.8]));
}

function flamePose(state: State, time: number): FlamePose {
  'worklet';
  const now = POSES[state.values.state];
  const share = clamp((time - state.changedAt) / PASSAGE_MS, 0, 1);
  // This hands out the shared record from `POSES`, so callers must not write into it.
  if (!state.from || share === 1) return now;
  // Fast at first, then slow. Halfway, at 160 ms, an eighth of the old pose is left: from off to
  // lit the size is 1 - 0.08 * 0.125 = 0.99.
  const rest = (1 - share) ** 3;
  return {
    size: now.size + (state.from.size - now.size) * rest,
    alive: now.alive + (state.from.alive - now.alive) * rest,
    glow: now.glow + (state.from.glow - now.glow) * rest,
  };
}

function flameMoves(state: State, pose: FlamePose, time: number): Record<string, Matrix> {
  'worklet';
  const { size, alive } = pose;
  const age = time - state.actAt;
  const celebrates = age >= 0 && age < CELEBRATE_MS;
  // A dying swing that begins at 0, since the first factor takes 70 ms to reach 1. It presses the
  // flame down by about 16 percent at 70 ms and turns into a stretch near 150 ms.
  const jump = celebrates ? -Math.min(1, age / 70) * Math.cos(age / 95) * Math.exp(-age / 330) * 0.26 : 0;
  // Lets even a flame without a glow light up its halo, most of all at 650 ms.
  const party = celebrates ? Math.sin((Math.PI * age) / CELEBRATE_MS) * (pose.glow > 1 ? 0.1 : 1.3) : 0;
  const glow = pose.glow * (1 + 0.03 * wave(time, 1700)) + party;
  // Inner tongues get a longer lag and a larger share, so they follow the outer one and sway more.
  // The width shrinks as the height grows, and the other way round.
  const flicker = (lag: number, share: number) =>
    tongue(
      size * (1 + alive * share * (0.04 * wave(time - lag, 830) + 0.02 * wave(time - lag, 410)) + jump),
      size * (1 - alive * share * 0.025 * wave(time - lag, 830) - jump * 0.6),
      alive * share * (2.9 * wave(time - lag, 1370) + 1.4 * wave(time - lag, 590)),
    );
  // The facets must move exactly with the outline, or the ice would come apart while it jumps or
  // is still freezing.
  const isIce = state.values.state === 'frozen';
  // The halo grows about 100, 130; with a glow of 0 it shrinks to that point.
  return {
    halo: [glow, 0, 0, glow, 100 - 100 * glow, 130 - 130 * glow],
    outer: flicker(0, 1),
    middle: isIce ? flicker(0, 1) : flicker(110, 1.3),
    core: isIce ? flicker(0, 1) : flicker(220, 1.7),
    spark1: sparkPlace(state, time, 0),
    spark2: sparkPlace(state, time, 1),
    spark3: sparkPlace(state, time, 2),
  };
}

function flameShapes(state: State): FigureShape[] {
  'worklet';
  const burning = state.values.state;
  // Colours and paths change at once with the state, while size and glow take the passage to
  // follow.
  const color = COLORS[burning];
  const isIce = burning === 'frozen';
  const shape = (id: keyof typeof GROUPS, d: string, fill: string, opacity = 1): FigureShape => ({
    id,
    group: id,
    d,
    fill,
    stroke: 'none',
    strokeWidth: 0,
    opacity,
  });
  // Number and order stay the same in every state, even for sparks that are not seen, because
  // `painted` compares by position.
  return [
    shape('halo', DROP.outer, color.halo, 0.22),
    shape('outer', DROP.outer, color.outer),
    shape('middle', isIce ? ICE.middle : DROP.middle, color.middle),
    shape('core', isIce ? ICE.core : DROP.core, color.core, isIce ? 0.85 : 1),
    shape('spark1', SPARK, color.spark),
    shape('spark2', SPARK, color.spark),
    shape('spark3', SPARK, color.spark),
  ];
}

/** The streak flame, drawn from numbers, on a board of 200 x 200 with its foot at 100, 184. */
export const flame: Figure<FlameValues, FlamePose> = {
  artboard: 'StreakFire',
  stateMachine: 'Fire',
  width: 200,
  height: 200,
  groups: GROUPS,
  reach: REACH,
  start: { state: 'off' },
  enums: { state: ['off', 'lit', 'bright', 'frozen'] },
  acts: { celebrate: CELEBRATE_MS },
  passage: PASSAGE_MS,
  structure: [],
  lively: [],
  looks: ['state'],
  pose: flamePose,
  moves: flameMoves,
  shapes: flameShapes,
};
