import { useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react';
import { daysBetween, localDateKey } from '@/core/text/dates';
import { useNokMemory, useNokMemoryHydrated } from '@/mascot/data/useNokMemory';
import type { NokHandle, NokMood } from '@/mascot/model/nokMood';
import { closedDayIndex, todayCharge, type PathToday } from '../../model/nokCharge';
import { useLater } from './useLater';

interface HeroNokInput extends PathToday {
  challengeId: string | null;
  lastDayIndex: number | null;
  /** The path's home has loaded. */
  ready: boolean;
  /** The tab is in front of the learner. */
  active: boolean;
}

type HeroMoment = 'returning' | 'dayClosed';

export interface HeroNok {
  /** The placed Nok, for what he does. */
  ref: RefObject<NokHandle | null>;
  charge: number;
  baseMood: NokMood;
  /** The latest moment that began while the tab was open, and how many there were. */
  moment: HeroMoment | null;
  moments: number;
  /** What the latest look at the path found; read in the same change, before the next drawing. */
  momentRef: RefObject<HeroMoment | null>;
  awayRef: RefObject<number>;
  closedDay: number | null;
}

const RETURN_AFTER_DAYS = 3;

/** Nok's battery on the path tab, and his great moments: the learner comes back after days, or has finished a step. */
export function useHeroNok(input: HeroNokInput): HeroNok {
  const { challengeId, ready, active } = input;
  const later = useLater();
  const ref = useRef<NokHandle>(null);
  const momentRef = useRef<HeroMoment>(null);
  const awayRef = useRef(0);
  const [charge, setCharge] = useState<number | null>(null);
  const [phase, setPhase] = useState<'greet' | 'celebrate' | null>(null);
  const [{ moment, moments }, setMoment] = useState<{ moment: HeroMoment | null; moments: number }>({
    moment: null,
    moments: 0,
  });
  const closedDay = closedDayIndex(input, input.lastDayIndex);

  const begin = (next: HeroMoment, startCharge: number) => {
    momentRef.current = next;
    later(0, () => {
      setMoment((before) => ({ moment: next, moments: before.moments + 1 }));
      setCharge(startCharge);
    });
  };
  const lookAtThePath = useEffectEvent(() => {
    momentRef.current = null;
    const { lastSeenDate, lastCelebratedDay, markSeen, celebrateDay } = useNokMemory.getState();
    const today = localDateKey();
    awayRef.current = lastSeenDate ? daysBetween(lastSeenDate, today) : 0;
    markSeen(today);

    if (awayRef.current >= RETURN_AFTER_DAYS) {
      begin('returning', 0);
      later(1100, () => {
        setCharge(50);
        ref.current?.fire('bootUp');
      });
      later(3700, () => setCharge(null));
      if (challengeId && closedDay !== null) celebrateDay(challengeId, closedDay);
      return;
    }
    if (closedDay === null) return;
    if (challengeId && closedDay > (lastCelebratedDay[challengeId] ?? -1)) {
      celebrateDay(challengeId, closedDay);
      begin('dayClosed', 75);
      later(250, () => {
        ref.current?.fire('recharge');
        setCharge(null);
      });
      later(2050, () => setPhase('celebrate'));
      later(8050, () => setPhase(null));
      return;
    }
    later(0, () => setPhase('greet'));
    later(4000, () => setPhase(null));
  });
  const isHydrated = useNokMemoryHydrated();
  useEffect(() => {
    if (isHydrated && ready && active) lookAtThePath();
  }, [isHydrated, ready, active, challengeId, closedDay]);

  const phaseMood = phase === 'celebrate' ? 'victory' : phase === 'greet' ? 'happy' : 'idle';
  return {
    ref,
    charge: charge ?? todayCharge(input),
    baseMood: closedDay === null ? 'idle' : phaseMood,
    moment,
    moments,
    momentRef,
    awayRef,
    closedDay,
  };
}
