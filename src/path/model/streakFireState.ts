/** The picture of a streak: out, burning, burning since today's mission, or kept by a freeze. */
export type FlameState = 'off' | 'lit' | 'bright' | 'frozen';

interface Streak {
  currentCount: number;
  freezeConsumed?: boolean;
  advancedToday?: boolean;
}

export function streakFireState(streak?: Streak | null): FlameState {
  if (!streak || streak.currentCount <= 0) return 'off';
  if (streak.freezeConsumed) return 'frozen';
  return streak.advancedToday ? 'bright' : 'lit';
}
