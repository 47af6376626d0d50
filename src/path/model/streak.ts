import type { PathStreak } from '@/api/shapes/paths';
import { daysBetween } from '@/core/text/dates';

interface Streak {
  currentCount: number;
  freezeConsumed?: boolean;
  advancedToday?: boolean;
}

/** The flame of a streak: out, burning, burning since today's mission, or kept by a freeze. */
export function flameOfStreak(streak?: Streak | null): 'off' | 'lit' | 'bright' | 'frozen' {
  if (!streak || streak.currentCount <= 0) return 'off';
  if (streak.freezeConsumed) return 'frozen';
  return streak.advancedToday ? 'bright' : 'lit';
}

/** Where today stands in the week, from 0: Persian weeks begin on Saturday, others on Monday. `weekday` counts from Sunday. */
export const placeInWeek = (weekday: number, language: string): number => (weekday + (language === 'fa' ? 1 : 6)) % 7;

/** Whether a place of this week belongs to the learner's days in a row, of which the latest is `daysAgo`. */
export function isStreakDay(place: number, today: number, streak: number, daysAgo: number): boolean {
  const last = today - daysAgo;
  return place <= last && place > last - streak;
}

/** How long ago the learner studied last. A day that a freeze has bridged does not count; an old backend may not tell. */
export function daysSinceStudy(
  { advancedToday, lastActiveDate }: Pick<PathStreak, 'advancedToday' | 'lastActiveDate'>,
  today: string,
): number {
  if (advancedToday) return 0;
  return Math.max(1, lastActiveDate ? daysBetween(lastActiveDate, today) : 1);
}
