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

const CHARGE_NOT_STARTED = 50;
const CHARGE_AT_RISK = 25;
const CHARGE_FULL = 100;

/** How full Nok's battery is: the learner's clips and lessons of today charge it. */
export function todayCharge({ todayDay, doneToday, finished, streakAtRisk }: PathToday): number {
  if (finished || doneToday) return CHARGE_FULL;
  if (!todayDay) return CHARGE_NOT_STARTED;
  if (isDayDone(todayDay)) return CHARGE_FULL;
  const progress = dayProgress(todayDay);
  if (progress <= 0) return streakAtRisk ? CHARGE_AT_RISK : CHARGE_NOT_STARTED;
  return Math.round(CHARGE_NOT_STARTED + (CHARGE_FULL - CHARGE_NOT_STARTED) * progress);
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
