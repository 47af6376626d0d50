/*
 * Works out the geometry of a zigzag trail of missions from a width and a list of items, and draws
 * nothing itself. computeLayout first places the nodes, then hands the rectangles they occupy to
 * the search for the mascot's place, and last builds two SVG paths, one for the whole trail and
 * one for its done part. The height comes after the mascot, because a mascot docked below the
 * trail makes it taller. captionPlace is separate and needs just one node's position.
 */
import { PATH_NODE_SIZES, type TrailNodeState } from './trailNode';

/** A mission or assessment as the trail shows it. */
export interface PathTrailItem {
  id: string;
  title: string;
  state: TrailNodeState;
  isAssessment: boolean;
  /** The second line of its caption. */
  detail?: string;
}

interface Point {
  x: number;
  y: number;
}

interface Rectangle {
  left: number;
  top: number;
  width: number;
  height: number;
}

interface LayoutOptions {
  withMascot: boolean;
  isRtl: boolean;
  hasAssessmentLabel: boolean;
}

const SWINGS = [0, 1, 0, -1];
const LARGEST_SWING = 71;
const EDGE = 44;
const STEP = 62;
const TOP = 40;
/** Leaves room for the start label. */
const TOP_OF_CURRENT = 66;
const BOTTOM = 50;
export const START_LABEL_HEIGHT = 28;
export const ASSESSMENT_LABEL = { gap: 10, width: 96, height: 28 };
export const MASCOT_BOX = { width: 116, height: 150 };
const MASCOT_EDGE = 2;
const MASCOT_SCAN = { above: 20, step: 16, clearance: 10 };
const DOCKED_OVERLAP = 12;
const BELOW_MASCOT = 8;

/** Where everything stands on the zigzag trail of missions. It is the same in both directions, but for the labels. */
export function computeLayout(width: number, items: readonly PathTrailItem[], options: LayoutOptions) {
  const cx = width / 2;
  // Keeps a swung-out node's centre at least 44 from the edge. A width of 360 gives the full 71,
  // so x runs 180, 251, 180, 109; a width of 200 gives 56, and at 88 or less the trail is a
  // straight column.
  const amplitude = Math.min(LARGEST_SWING, Math.max(0, cx - EDGE));
  const currentIndex = items.findIndex(({ state }) => state === 'available');
  const top = currentIndex === 0 ? TOP_OF_CURRENT : TOP;
  const points = items.map((_, index) => ({
    x: cx + amplitude * (SWINGS[index % SWINGS.length] ?? 0),
    y: top + STEP * index,
  }));
  const bottom = (points.at(-1)?.y ?? top) + BOTTOM;
  // Without a current stop the done part ends at the last completed one. That is -1 when nothing
  // is completed, for which buildTrail returns an empty path.
  const doneEnd = currentIndex < 0 ? items.findLastIndex(({ state }) => state === 'completed') : currentIndex;
  const mascot = options.withMascot
    ? placeMascot({
        taken: occupiedRects(points, items, currentIndex, options),
        width,
        bottom,
        points,
        currentIndex,
        isRtl: options.isRtl,
      })
    : null;
  const mascotEnd = mascot ? mascot.top + MASCOT_BOX.height : 0;
  return {
    points,
    cx,
    height: mascotEnd > bottom ? mascotEnd + BELOW_MASCOT : bottom,
    currentIndex,
    mascot,
    trackPath: buildTrail(points, cx, items.length - 1),
    donePath: buildTrail(points, cx, doneEnd),
  };
}

function occupiedRects(
  points: readonly Point[],
  items: readonly PathTrailItem[],
  currentIndex: number,
  { isRtl, hasAssessmentLabel }: LayoutOptions,
): Rectangle[] {
  return points.flatMap(({ x, y }, index) => {
    const isCurrent = index === currentIndex;
    const size = isCurrent ? PATH_NODE_SIZES.current : PATH_NODE_SIZES.base;
    const reach = size / 2 + PATH_NODE_SIZES.glowRing;
    const label = isCurrent ? START_LABEL_HEIGHT : 0;
    // The start label sits above the node, so the rectangle of the current one grows upwards and
    // its lower edge stays.
    const node = { left: x - reach, top: y - reach - label, width: 2 * reach, height: 2 * reach + label };
    if (!items[index]?.isAssessment || !hasAssessmentLabel) return [node];
    const { gap, width, height } = ASSESSMENT_LABEL;
    return [node, { left: isRtl ? x + reach + gap : x - reach - gap - width, top: y - height / 2, width, height }];
  });
}

interface MascotPlace {
  taken: readonly Rectangle[];
  width: number;
  bottom: number;
  points: readonly Point[];
  currentIndex: number;
  isRtl: boolean;
}

/** The first free place beside the trail, from the current node down; else below the trail. */
function placeMascot({ taken, width, bottom, points, currentIndex, isRtl }: MascotPlace) {
  const anchor = points[Math.max(0, currentIndex)]?.y ?? 0;
  const gutters = gutterOrder(points, width, isRtl);
  for (const left of gutters) {
    // One gutter is searched all the way down before the other, so a low place in the preferred
    // gutter beats a higher one across. With nine items and the third current, the anchor is 164
    // and the bottom 586: tops run 144, 160 and so on to 432, the last at which 150 still fits.
    for (let top = anchor - MASCOT_SCAN.above; top + MASCOT_BOX.height <= bottom; top += MASCOT_SCAN.step) {
      const box = { left, top: Math.max(0, top), ...MASCOT_BOX };
      if (!taken.some((other) => intersects(other, box, MASCOT_SCAN.clearance))) {
        return { left, top: box.top, docked: false };
      }
    }
  }
  // Docked, the box begins 12 above the bottom and ends 138 below it, which computeLayout adds to
  // the height.
  return { left: gutters[0], top: bottom - DOCKED_OVERLAP, docked: true };
}

/** The side with fewer nodes comes first. */
function gutterOrder(points: readonly Point[], width: number, isRtl: boolean): [number, number] {
  const middle = width / 2;
  const onLeft = points.filter(({ x }) => x < middle - 1).length;
  const onRight = points.filter(({ x }) => x > middle + 1).length;
  const [left, right] = [MASCOT_EDGE, Math.max(MASCOT_EDGE, width - MASCOT_BOX.width - MASCOT_EDGE)];
  // Nodes within 1 of the middle count for neither side. Nine items swing twice each way, and such
  // a tie puts the mascot on the right, or on the left in a right-to-left layout.
  const startsLeft = onLeft === onRight ? isRtl : onLeft < onRight;
  return startsLeft ? [left, right] : [right, left];
}

/** Closer than the margin both ways. */
const intersects = (a: Rectangle, b: Rectangle, margin: number): boolean =>
  a.left < b.left + b.width + margin &&
  a.left + a.width + margin > b.left &&
  a.top < b.top + b.height + margin &&
  a.top + a.height + margin > b.top;

function buildTrail(points: readonly Point[], cx: number, last: number): string {
  const [first] = points;
  if (last <= 0 || !first) return '';
  let path = `M${first.x} ${first.y}`;
  for (const [index, to] of points.slice(1, last + 1).entries()) {
    const from = points[index] ?? first;
    // The control point takes the x of the outer end, so the curve bends outwards both ways. From
    // (180, 40) to (251, 102) it is (251, 62.94); from there back to (180, 164) it is (251,
    // 142.3).
    const isNearer = Math.abs(to.x - cx) < Math.abs(from.x - cx);
    const controlY = from.y + (to.y - from.y) * (isNearer ? 0.65 : 0.37);
    path += ` Q${isNearer ? from.x : to.x} ${decimal(controlY)} ${to.x} ${to.y}`;
  }
  return path;
}

/** Without the noise of floating numbers. */
const decimal = (value: number) => Number(value.toFixed(4));

const CAPTION = { gap: 12, edge: 2, narrowest: 60, widest: 150 };

/** Where a caption stands: a node on the centre line has it on its left. */
export function captionPlace({ x, half, width }: { x: number; half: number; width: number }) {
  const isLeft = x >= width / 2;
  const room = (isLeft ? x - half : width - x - half) - CAPTION.gap - CAPTION.edge;
  // On a width of 360, a node at 180 with a half of 30 leaves 136, so the caption starts at 2. The
  // minimum of 60 holds even where the room is smaller.
  const captionWidth = Math.max(CAPTION.narrowest, Math.min(CAPTION.widest, room));
  return {
    side: isLeft ? ('left' as const) : ('right' as const),
    left: isLeft ? x - half - CAPTION.gap - captionWidth : x + half + CAPTION.gap,
    width: captionWidth,
  };
}
