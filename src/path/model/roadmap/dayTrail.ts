import type { ChallengeDay } from '@/api/shapes/paths';
import { PATH_NODE_SIZES } from './trailNode';

export type Side = 'left' | 'right';

export interface DayPoint {
  /** The centre of the day's node. */
  x: number;
  y: number;
  /** On which side of the centre line the node stands: -1 is left, 1 is right. */
  swing: number;
}

interface DayTrail {
  width: number;
  /** By their index. */
  days: readonly ChallengeDay[];
  /** Of the whole challenge. */
  dayCount: number;
  /** Nok stands beside his day and speaks. */
  withNok: boolean;
}

const TOP = 12;
const BOTTOM = 24;
const SWINGS = [0, -1, 0, 1];
const LARGEST_SWING = 72;
/** What a caption needs beside a node that stands farthest out. */
const CAPTION_ROOM = 110;
const DAYS_A_WEEK = 7;
const WEEK_PILL = 44;
const ABOVE_NODE = 64;
const BELOW_NODE = 56;
const BELOW_NOK = 50;

/** Where everything stands on the winding trail of a challenge's days. From left to right in both directions. */
export function layoutDayTrail({ width, days, dayCount, withNok }: DayTrail) {
  const centre = width / 2;
  const amplitude = Math.min(LARGEST_SWING, Math.max(0, centre - CAPTION_ROOM));
  const currentIndex = days.findIndex(({ status }) => status === 'current');
  const completed = days.filter(({ status }) => status === 'completed').length;
  const lastIfFinished = completed === days.length ? days.length - 1 : -1;
  const nokIndex = currentIndex < 0 ? lastIfFinished : currentIndex;
  const points: DayPoint[] = [];
  const weeks: { y: number; week: number }[] = [];
  let y = TOP;
  for (const [position, { dayIndex }] of days.entries()) {
    if (dayCount > DAYS_A_WEEK && dayIndex % DAYS_A_WEEK === 0) {
      weeks.push({ y, week: dayIndex / DAYS_A_WEEK + 1 });
      y += WEEK_PILL;
    }
    const swing = SWINGS[position % SWINGS.length] ?? 0;
    points.push({ x: centre + amplitude * swing, y: y + ABOVE_NODE, swing });
    y += ABOVE_NODE + BELOW_NODE + (withNok && position === nokIndex ? BELOW_NOK : 0);
  }
  return {
    points,
    weeks,
    height: y + BOTTOM,
    currentIndex,
    /** The day beside which Nok stands; -1 when there is none. */
    nokIndex,
    /** Up to this day the trail is solid. */
    doneIndex: currentIndex < 0 ? completed - 1 : currentIndex,
  };
}

/** The curve through the points, up to the one at `last`. It leaves each node and comes to the next straight down. */
export function buildCurve(points: readonly DayPoint[], last: number): string {
  const [first] = points;
  if (last < 1 || !first) return '';
  let path = `M${first.x} ${first.y}`;
  for (const [index, to] of points.slice(1, last + 1).entries()) {
    const from = points[index] ?? first;
    const half = (to.y - from.y) / 2;
    path += ` C${from.x} ${from.y + half} ${to.x} ${to.y - half} ${to.x} ${to.y}`;
  }
  return path;
}

/** Nok stands outside of a node that swings out, and beside a centred one where the trail does not turn to. */
export function nokSide(points: readonly DayPoint[], nokIndex: number): Side {
  const swing = points[nokIndex]?.swing ?? 0;
  if (swing !== 0) return swing < 0 ? 'left' : 'right';
  return points[nokIndex + 1]?.swing === -1 ? 'right' : 'left';
}

const CAPTION_GAP = 14;
const CAPTION_MARGIN = 16;
const NARROWEST_CAPTION = 60;

/** The room for a caption beside a node. */
export function captionBox({
  x,
  side,
  isCurrent,
  width,
}: {
  x: number;
  side: Side;
  isCurrent: boolean;
  width: number;
}) {
  const reach = (isCurrent ? PATH_NODE_SIZES.current : PATH_NODE_SIZES.base) / 2 + CAPTION_GAP;
  if (side === 'left') return { left: CAPTION_MARGIN, width: Math.max(NARROWEST_CAPTION, x - reach - CAPTION_MARGIN) };
  return { left: x + reach, width: width - CAPTION_MARGIN - x - reach };
}
