import type { PathsHome, PathStreak } from '@/api/shapes/paths';
import { tehranDay } from '@/core/text/dates';

/**
 * What a summary that was read at `readAt` says now. The learner's day begins at midnight in Tehran: from then on today's
 * work is open again, and the streak may have ended.
 */
export function homeOfEarlier(home: PathsHome, readAt: number, now = Date.now()): PathsHome {
  if (tehranDay(readAt) === tehranDay(now)) return home;
  const { streak } = home;
  const currentCount = hasStreakEnded(streak, now) ? 0 : streak.currentCount;
  return {
    ...home,
    missionDoneToday: false,
    streak: {
      ...streak,
      currentCount,
      advancedToday: false,
      atRisk: currentCount > 0 && streak.freezesAvailable === 0,
    },
  };
}

export const hasStreakEnded = ({ aliveUntil }: PathStreak, now = Date.now()): boolean =>
  Boolean(aliveUntil && aliveUntil < tehranDay(now));
