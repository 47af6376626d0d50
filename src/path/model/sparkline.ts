const SHOWN = 6;
const WIDTH = 120;
const EDGE = 6;

/** Where the last scores stand on a canvas of 120 by 56. */
export function sparklinePoints(values: readonly number[], isRtl: boolean): { x: number; y: number }[] {
  const shown = values.slice(-SHOWN);
  return shown.map((value, index) => {
    const x = EDGE + (index * (WIDTH - 2 * EDGE)) / Math.max(1, shown.length - 1);
    return { x: isRtl ? WIDTH - x : x, y: 50 - (Math.min(100, Math.max(0, value)) / 100) * 44 };
  });
}
