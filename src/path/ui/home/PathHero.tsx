/*
 * Brings the home's numbers and today's state together into the hero card with Nok on its stage.
 * One hook builds his hero state, a second builds on that for what the stage shows, and a third
 * watches for a level-up and calls back into the second. Points are also reported to the level
 * store once they are known.
 */
import { useRouter } from 'expo-router';
import { useEffect, useRef } from 'react';
import type { PathsHome } from '@/api/shapes/paths';
import { useAuthStore } from '@/core/session/authStore';
import { useNokLevel } from '@/mascot/data/useNokLevel';
import { useNokLevelUpMoment } from '@/mascot/ui/useNokLevelUpMoment';
import { useYesterdayGrammar } from '../../data/pathQueries';
import { firstNameOf } from '../../model/firstNameOf';
import { PATH_XP_HREF } from '../../model/pathHrefs';
import type { PathTodayState } from '../../model/pathToday';
import { flameOfStreak } from '../../model/streak';
import { NokHeroStage, type NokHeroStageHandle } from '../nok/NokHeroStage';
import { useHeroNok } from '../nok/useHeroNok';
import { useNokRelationship } from '../nok/useNokRelationship';
import { PathHeroCard } from './PathHeroCard';

interface PathHeroProps {
  /** Not there until it has loaded. */
  home: PathsHome | undefined;
  today: PathTodayState;
  /** Steps finished today on this device. */
  stepsToday: number;
  /** Whether the learner sees the tab. */
  active: boolean;
}

/** Streak, points and Nok, who lives on the path. His state is here, so that his glances redraw nothing else. */
export function PathHero({ home, today, stepsToday, active }: PathHeroProps) {
  const router = useRouter();
  // Touches on the card reach the stage through this handle, so following a finger sets no state
  // in this component.
  const stage = useRef<NokHeroStageHandle>(null);
  const userName = useAuthStore((state) => state.user?.name);
  const { day: todayDay, doneToday, finished, isDayModel } = today;
  const streak = home?.streak ?? null;
  const challenge = home?.activeChallenge ?? null;
  const challengeId = challenge?.id ?? null;
  // Tells a home still loading from one without a challenge, as both give a null challenge below.
  const ready = home !== undefined;

  // The last index counts from 0: 20 nodes give 19, and the floor keeps 0 nodes from giving -1.
  // The challenge id is passed only for the day model.
  const hero = useHeroNok({
    todayDay,
    doneToday,
    finished: finished && doneToday,
    streakAtRisk: streak?.atRisk === true,
    challengeId: isDayModel ? challengeId : null,
    lastDayIndex: challenge && Math.max(0, challenge.nodeCount - 1),
    ready,
    active,
  });
  // Yesterday's grammar is asked for with a null challenge once anything is finished today. Its
  // hook still runs on every render, as hooks must.
  const nok = useNokRelationship({
    hero,
    ready,
    active,
    challengeId,
    todayDay,
    doneToday,
    finished,
    streak,
    firstName: firstNameOf(userName),
    yesterdayGrammar: useYesterdayGrammar(doneToday || stepsToday > 0 ? null : challengeId, todayDay),
  });
  // Busy while the hero has a moment of his own.
  useNokLevelUpMoment({ ref: hero.ref, active, busy: hero.moment !== null, onFired: nok.celebrateLevelUp });
  const xpTotal = home?.xpTotal;
  // An unloaded total is not reported; the 0 that the card shows meanwhile is only a placeholder
  // and must not reach the level store as a real score.
  useEffect(() => {
    if (xpTotal !== undefined) useNokLevel.getState().reportXp(xpTotal);
  }, [xpTotal]);

  return (
    <PathHeroCard
      streak={streak?.currentCount ?? 0}
      fire={flameOfStreak(streak)}
      freezes={streak?.freezesAvailable}
      xpTotal={xpTotal ?? 0}
      onXpPress={() => router.push(PATH_XP_HREF)}
      onTouchPoint={(x, y, phase) => stage.current?.lookTowardPage(x, y, phase)}
    >
      <NokHeroStage ref={stage} nokRef={hero.ref} nok={nok} active={active} />
    </PathHeroCard>
  );
}
