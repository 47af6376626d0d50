import type { Matrix } from '../drawing';
import type { Figure, FigureState } from '../figure';

/** The places of one group over a stretch of time, as few as tell its path. */
interface Glide {
  group: string;
  /** Each with its share of the stretch, from 0 to 1. */
  steps: { offset: number; matrix: Matrix }[];
}

const STEP_MS = 24;
/** A small figure needs fewer steps to look smooth. */
const SMALL = 0.2;
const SMALL_STEP_MS = 40;
/** How far a step may lie beside the true path on screen; a turn or stretch counts at arm's length on the artboard. */
const TOLERANCE_PX = 0.15;
const ARM = 80;

/**
 * Where a figure that only idles will be for the next `length` ms, drawn with `scale` pixels for a unit of its
 * artboard. A browser's compositor can play this without the page's thread.
 */
export function glides(figure: Figure, state: FigureState, from: number, length: number, scale: number): Glide[] {
  const pose = figure.pose(state, from);
  const count = Math.ceil(length / (scale < SMALL ? SMALL_STEP_MS : STEP_MS));
  const paths = new Map<string, Matrix[]>(Object.keys(figure.groups).map((group) => [group, []]));
  for (let i = 0; i <= count; i++) {
    const moves = figure.moves(state, pose, from + (i * length) / count);
    for (const [group, path] of paths) path.push(moves[group] ?? [1, 0, 0, 1, 0, 0]);
  }
  return [...paths].map(([group, path]) => ({
    group,
    steps: cornersOf(path, TOLERANCE_PX / scale).map((i) => ({
      offset: i / count,
      matrix: path[i] ?? [1, 0, 0, 1, 0, 0],
    })),
  }));
}

/** The indexes between which straight lines stay close to the path. */
function cornersOf(path: readonly Matrix[], tolerance: number): number[] {
  const corners = [0];
  let anchor = 0;
  let low = new Float64Array(6).fill(-Infinity);
  let high = new Float64Array(6).fill(Infinity);
  for (let i = 1; i < path.length; i++) {
    if (!reaches(path, anchor, i, tolerance, low, high)) {
      anchor = i - 1;
      corners.push(anchor);
      low = low.fill(-Infinity);
      high = high.fill(Infinity);
      reaches(path, anchor, i, tolerance, low, high);
    }
  }
  // A group that stands still needs one place only.
  if (corners.length === 1 && !differs(path[0], path[path.length - 1])) return corners;
  corners.push(path.length - 1);
  return corners;
}

/** Whether a line from `anchor` to `i` passes every step between; narrows the slopes that later lines may take. */
function reaches(
  path: readonly Matrix[],
  anchor: number,
  i: number,
  tolerance: number,
  low: Float64Array,
  high: Float64Array,
): boolean {
  const a = path[anchor];
  const b = path[i];
  if (!a || !b) return false;
  const steps = i - anchor;
  for (let k = 0; k < 6; k++) {
    const slope = ((b[k] ?? 0) - (a[k] ?? 0)) / steps;
    if (slope < (low[k] ?? 0) || slope > (high[k] ?? 0)) return false;
  }
  for (let k = 0; k < 6; k++) {
    const slope = ((b[k] ?? 0) - (a[k] ?? 0)) / steps;
    const slack = (k < 4 ? tolerance / ARM : tolerance) / steps;
    low[k] = Math.max(low[k] ?? 0, slope - slack);
    high[k] = Math.min(high[k] ?? 0, slope + slack);
  }
  return true;
}

const differs = (a: Matrix | undefined, b: Matrix | undefined): boolean => !a || !b || a.some((v, k) => v !== b[k]);
