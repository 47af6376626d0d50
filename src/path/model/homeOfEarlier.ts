import type { PathsHome } from '@/api/shapes/paths';
import { tehranDay } from '@/core/text/dates';

/**
 * What a summary that was read at `readAt` says now. The learner's day begins at midnight in Tehran: from then on today's
 * work is open again, and the streak may have ended.
 */
export function homeOfEarlier(home: PathsHome, readAt: number, now = Date.now()): PathsHome {
  const today = tehranDay(now);
  if (tehranDay(readAt) === today) return home;
  const { streak } = home;
  const hasEnded = Boolean(streak.aliveUntil && streak.aliveUntil < today);
  const currentCount = hasEnded ? 0 : streak.currentCount;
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
