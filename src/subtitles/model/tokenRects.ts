// Runs on the display thread, so that a selection follows the finger whatever the app is doing.

interface TokenRect {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Where the tokens of a line stand, by their index; those not yet laid out are missing. */
export type TokenRects = Record<number, TokenRect>;

/** How far from the middle of a word a drag still finds it. */
const MAGNETIC_RADIUS_PX = 80;
/** How far outside a word a tap still hits it. */
const TOKEN_CHIP_HIT_SLOP = { x: 8, y: 10 };
/** Words whose tops differ by less stand on one line. */
const SAME_LINE_PX = 2;

/** The word under a dragging finger, else the nearest; -1 where none is near. */
export function findWordIndexAtPoint(rects: TokenRects, x: number, y: number, radius?: number): number {
  'worklet';
  let nearest = -1;
  let least = (radius ?? MAGNETIC_RADIUS_PX) ** 2;
  for (const key in rects) {
    const rect = rects[key];
    if (!rect) continue;
    if (x >= rect.x && x <= rect.x + rect.width && y >= rect.y && y <= rect.y + rect.height) return Number(key);
    const distance = (rect.x + rect.width / 2 - x) ** 2 + (rect.y + rect.height / 2 - y) ** 2;
    if (distance < least || (distance === least && nearest === -1)) {
      nearest = Number(key);
      least = distance;
    }
  }
  return nearest;
}

/** 0 between the start of something and its end. */
function distanceFrom(start: number, length: number, place: number): number {
  'worklet';
  return Math.max(start - place, place - start - length, 0);
}

/** How far above or below a line a finger that drags over a film still means it. */
const LANDSCAPE_DRAG_Y_SLACK_PX = 56;

/**
 * The word to which a drag that began at `anchor` has come. Over a film the finger hides the line and strays from it:
 * so it is the word beside the finger on the nearest line, and far from all lines on the one where the drag began.
 */
export function findDraggedWordIndex(rects: TokenRects, anchor: number, x: number, y: number): number {
  'worklet';
  let line = rects[anchor];
  if (!line) return anchor;
  let away = Math.min(distanceFrom(line.y, line.height, y), LANDSCAPE_DRAG_Y_SLACK_PX);
  for (const key in rects) {
    const rect = rects[key];
    if (!rect) continue;
    const distance = distanceFrom(rect.y, rect.height, y);
    if (distance >= away) continue;
    line = rect;
    away = distance;
  }

  let nearest = anchor;
  let least = Number.POSITIVE_INFINITY;
  for (const key in rects) {
    const rect = rects[key];
    if (!rect || Math.abs(rect.y - line.y) >= rect.height / 2) continue;
    const distance = distanceFrom(rect.x, rect.width, x);
    if (distance >= least) continue;
    nearest = Number(key);
    least = distance;
  }
  return nearest;
}

/** The word that a tap means: of those within reach the one whose middle is nearest; -1 for none. */
export function findWordIndexForTap(rects: TokenRects, x: number, y: number): number {
  'worklet';
  let nearest = -1;
  let least = Number.POSITIVE_INFINITY;
  for (const key in rects) {
    const rect = rects[key];
    if (!rect) continue;
    if (x < rect.x - TOKEN_CHIP_HIT_SLOP.x || x > rect.x + rect.width + TOKEN_CHIP_HIT_SLOP.x) continue;
    if (y < rect.y - TOKEN_CHIP_HIT_SLOP.y || y > rect.y + rect.height + TOKEN_CHIP_HIT_SLOP.y) continue;
    const distance = (rect.x + rect.width / 2 - x) ** 2 + (rect.y + rect.height / 2 - y) ** 2;
    if (distance < least) {
      nearest = Number(key);
      least = distance;
    }
  }
  return nearest;
}

/** Where the drawn lines of some words begin, from above. */
function topsOfLines(words: TokenRect[]): number[] {
  'worklet';
  const tops: number[] = [];
  for (const { y } of words) if (!tops.some((top) => Math.abs(top - y) < SAME_LINE_PX)) tops.push(y);
  return tops.sort((one, other) => one - other);
}

export function countDrawnLines(rects: TokenRects): number {
  'worklet';
  return topsOfLines(Object.values(rects)).length;
}

/** The box around the selected words of one drawn line (0, 1 …), null where there are none. */
export function getSelectionBand(rects: TokenRects, a: number, b: number, line: number): TokenRect | null {
  'worklet';
  if (a < 0 || b < 0) return null;
  const selected: TokenRect[] = [];
  for (let index = Math.min(a, b); index <= Math.max(a, b); index++) {
    const rect = rects[index];
    if (rect) selected.push(rect);
  }
  const top = topsOfLines(selected)[line];
  if (top === undefined) return null;

  let left = Number.POSITIVE_INFINITY;
  let right = 0;
  let height = 0;
  for (const rect of selected) {
    if (Math.abs(rect.y - top) >= SAME_LINE_PX) continue;
    left = Math.min(left, rect.x);
    right = Math.max(right, rect.x + rect.width);
    height = Math.max(height, rect.height);
  }
  return { x: left, y: top, width: right - left, height };
}
