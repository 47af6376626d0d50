import type { PathsHome, PathStreak } from '@/api/shapes/paths';
import { tehranDay } from '@/core/text/dates';

/**
 * What a summary that was read at `readAt` says now. The learner's day begins at midnight in Tehran: from then on today's
 * work is open again, and the streak may have ended, unless something waits for its upload that may have kept it.
 */
export function homeOfEarlier(
  home: PathsHome,
  readAt: number,
  { hasWaitingStudy, now = Date.now() }: { hasWaitingStudy: boolean; now?: number },
): PathsHome {
  if (tehranDay(readAt) === tehranDay(now)) return home;
  const { streak } = home;
  const currentCount = hasStreakEnded(streak, now) && !hasWaitingStudy ? 0 : streak.currentCount;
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
