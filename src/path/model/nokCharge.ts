import type { ChallengeDay } from '@/api/shapes/paths';
import { dayProgress, isDayDone } from './dayRules';

export interface PathToday {
  /** Today's step, in a challenge that has steps. */
  todayDay: ChallengeDay | null;
  /** Today's work is done, and `todayDay` is the next step already. */
  doneToday: boolean;
  /** The whole challenge is done. */
  finished: boolean;
  streakAtRisk: boolean;
}

const NOT_STARTED = 50;
const AT_RISK = 25;
const FULL = 100;

/** How full Nok's battery is: the learner's clips and lessons of today charge it. */
export function todayCharge({ todayDay, doneToday, finished, streakAtRisk }: PathToday): number {
  if (finished || doneToday) return FULL;
  if (!todayDay) return NOT_STARTED;
  if (isDayDone(todayDay)) return FULL;
  const progress = dayProgress(todayDay);
  if (progress <= 0) return streakAtRisk ? AT_RISK : NOT_STARTED;
  return Math.round(NOT_STARTED + (FULL - NOT_STARTED) * progress);
}

/** The latest step that counts as finished, or null. */
export function closedDayIndex(
  { todayDay, doneToday, finished }: PathToday,
  lastDayIndex: number | null,
): number | null {
  if (finished) return lastDayIndex;
  if (!todayDay) return null;
  if (doneToday) return todayDay.dayIndex > 0 ? todayDay.dayIndex - 1 : null;
  return isDayDone(todayDay) ? todayDay.dayIndex : null;
}
