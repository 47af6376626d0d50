/*
 * Starts a timer when the stored level is above the celebrated one, and on its end fires the
 * celebration, records it and reports it.
 */
import { useEffect, useEffectEvent, type RefObject } from 'react';
import { analytics } from '@/core/analytics/analytics';
import { useNokLevel, useNokLevelHydrated } from '../data/useNokLevel';
import type { NokHandle } from '../model/nokMood';

const DELAY_MS = 1200;
const BUSY_DELAY_MS = 4500;

interface LevelUpMoment {
  ref: RefObject<NokHandle | null>;
  active: boolean;
  /** Nok has begun a moment of another kind. */
  busy: boolean;
  onFired?(): void;
}

/** Lets Nok celebrate a new level once, while the screen that places him is in front. */
export function useNokLevelUpMoment({ ref, active, busy, onFired }: LevelUpMoment): void {
  const level = useNokLevel((state) => state.level);
  const celebratedLevel = useNokLevel((state) => state.celebratedLevel);
  // A celebratedLevel of null means there is nothing to compare with, so nothing is due.
  const isDue = useNokLevelHydrated() && active && celebratedLevel !== null && level > celebratedLevel;

  const announce = useEffectEvent(() => onFired?.());
  useEffect(() => {
    if (!isDue) return;
    const timer = setTimeout(
      () => {
        ref.current?.fire('levelUp');
        announce();
        const { markCelebrated, xp } = useNokLevel.getState();
        // Raises celebratedLevel to this level, which ends isDue. From 2 to 4 there is one
        // celebration, for level 4.
        markCelebrated(level);
        analytics.capture('nok_level_up', { level, xp_total: xp });
      },
      busy ? BUSY_DELAY_MS : DELAY_MS,
    );
    // Leaving the front or a change of busy drops the running timer, and the wait starts from
    // zero.
    return () => clearTimeout(timer);
  }, [isDue, busy, celebratedLevel, level, ref]);
}
