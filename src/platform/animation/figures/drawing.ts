// Worklets are bound where they stand in a file: whatever one uses must stand above it.

/** a, b, c, d, e, f of an SVG matrix. */
export type Matrix = [number, number, number, number, number, number];

/** One path of a figure. It moves with its group; what does not show now keeps its place with opacity 0. */
export interface FigureShape {
  id: string;
  group: string;
  d: string;
  fill: string;
  stroke: string;
  strokeWidth: number;
  opacity: number;
}

export function clamp(v: number, low: number, high: number): number {
  'worklet';
  return v < low ? low : v > high ? high : v;
}

/** 0 before `from`, 1 after `to`, soft between. */
export function ramp(v: number, from: number, to: number): number {
  'worklet';
  const u = clamp((v - from) / (to - from), 0, 1);
  return u * u * (3 - 2 * u);
}

/** Up from a, held, and down to b: the shape of most gestures. */
export function bump(v: number, a: number, b: number, edge: number): number {
  'worklet';
  return ramp(v, a, a + edge) * (1 - ramp(v, b - edge, b));
}

export function wave(time: number, period: number): number {
  'worklet';
  return Math.sin((time / period) * 2 * Math.PI);
}

/** A fixed, random-looking number in 0..1 for a whole number. */
export function dice(n: number): number {
  'worklet';
  const v = Math.sin(n * 127.1 + 11.7) * 43758.5453;
  return v - Math.floor(v);
}

/** First n, then m. */
export function times(m: Matrix, n: Matrix): Matrix {
  'worklet';
  return [
    m[0] * n[0] + m[2] * n[1],
    m[1] * n[0] + m[3] * n[1],
    m[0] * n[2] + m[2] * n[3],
    m[1] * n[2] + m[3] * n[3],
    m[0] * n[4] + m[2] * n[5] + m[4],
    m[1] * n[4] + m[3] * n[5] + m[5],
  ];
}

/** Turned and scaled about the pivot px, py, then shifted by x, y. */
export function place(px: number, py: number, x: number, y: number, degrees = 0, sx = 1, sy = sx): Matrix {
  'worklet';
  const angle = (degrees * Math.PI) / 180;
  const c = Math.cos(angle);
  const s = Math.sin(angle);
  const m: Matrix = [c * sx, s * sx, -s * sy, c * sy, 0, 0];
  m[4] = px + x - m[0] * px - m[2] * py;
  m[5] = py + y - m[1] * px - m[3] * py;
  return m;
}

/** A coordinate as it stands in a path. */
export function at(v: number): string {
  'worklet';
  return String(Math.round(v * 10) / 10);
}

export function disc(x: number, y: number, rx: number, ry = rx): string {
  'worklet';
  return `M${at(x - rx)} ${at(y)}a${at(rx)} ${at(ry)} 0 1 0 ${at(rx * 2)} 0a${at(rx)} ${at(ry)} 0 1 0 ${at(-rx * 2)} 0Z`;
}
