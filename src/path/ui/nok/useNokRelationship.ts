/*
 * Turns the state of the path, the stored memory and the learner's taps into Nok's mood, speech
 * and gaze. When the tab comes to the front he greets once, unless useHeroNok has noted a greater
 * moment in momentRef: then he responds to the absence, or leaves the word to the celebration of
 * the step. Reactions are timed through one useLater, so they are dropped when the component goes
 * away. Short moods lie over the lasting one, which is worked out anew at each render.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ChallengeDay, PathStreak } from '@/api/shapes/paths';
import { pickNokLine } from '@/mascot/data/pickNokLine';
import { useNokMemory, useNokMemoryHydrated } from '@/mascot/data/useNokMemory';
import type { NokSituation } from '@/mascot/model/nokLines';
import type { NokMood } from '@/mascot/model/nokMood';
import { CALM, tapNok, TICKLE_MS } from '@/mascot/model/petting';
import type { NokSpeech } from '@/mascot/ui/useTypedText';
import { isDayDone } from '../../model/dayRules';
import {
  awayReaction,
  currentSituation,
  finishedGreeting,
  greetingFor,
  isLateNight,
  isMilestoneToday,
  isPartlyDone,
  type NokFacts,
} from '../../model/nokGreeting';
import type { HeroNok } from './useHeroNok';
import { useLater } from './useLater';

interface NokRelationshipInput {
  hero: HeroNok;
  ready: boolean;
  active: boolean;
  challengeId: string | null;
  todayDay: ChallengeDay | null;
  doneToday: boolean;
  finished: boolean;
  streak: PathStreak | null;
  firstName: string | null;
  yesterdayGrammar: { dayIndex: number; title: string } | null;
}

/** What the stage shows of Nok, and what it tells him. */
export interface NokRelationship {
  mood: NokMood;
  charge: number;
  talking: boolean;
  look: { x: number; y: number };
  speech: NokSpeech | null;
  setTalking(isTalking: boolean): void;
  onSpeechDone(): void;
  onTapNok(): void;
  /** Both from -1 to 1, seen from his middle. */
  lookAt(x: number, y: number): void;
  celebrateLevelUp(): void;
}

const GREETING_MS = 1200;
const FLASH_MS = 6000;
const AHEAD = { x: 0, y: 0 };
/** At the cards below him. */
const DOWN = { x: 0, y: 1 };

/** Decides what Nok says and feels on the path tab: how he greets, celebrates, takes taps, and where he looks. */
export function useNokRelationship(input: NokRelationshipInput): NokRelationship {
  const { hero, ready, active, challengeId, todayDay, finished, streak, yesterdayGrammar } = input;
  const later = useLater();
  const [speech, setSpeech] = useState<NokSpeech | null>(null);
  const [talking, setTalking] = useState(false);
  const { flashMood, flash } = useFlashMood(later);
  const dayDone = input.doneToday || hero.closedDay !== null || isDayDone(todayDay);
  const { look, lookAt } = useGaze(active && !dayDone);
  const isNight = useIsLateNight(active);

  // A function rather than a value, so that the time is read when he greets or is tapped, not when
  // the tab was drawn.
  const facts = (): NokFacts => ({
    now: new Date(),
    challengeId,
    todayDay,
    finished,
    dayDone,
    streak,
    yesterdayGrammar,
  });
  // If no line is found, the speech that is showing stays.
  const say = (situation: NokSituation) => {
    const line = pickNokLine(situation, {
      name: input.firstName,
      count: String(streak?.currentCount ?? 0),
      title: yesterdayGrammar?.title,
    });
    // The time in the key makes the same line count as new speech when it is said again.
    if (line) setSpeech({ key: `${line.id}:${Date.now()}`, text: line.text });
  };

  /** He tells a returning learner how it was without them, then makes up. */
  const respondToAbsence = (days: number) => {
    const { mood, situation } = awayReaction(days);
    // Tuned to useHeroNok, which gives up its forced charge at 3700 ms. The mood set here lasts
    // until 9900, just before he makes up at 10000.
    later(3900, () => {
      flash(mood);
      say(situation);
    });
    later(10_000, () => {
      flash('happy');
      say('returnAfterAway');
    });
  };
  // Relies on useHeroNok's effect having run earlier in the same pass; that is why it reads the
  // refs and not hero.moment, which is set only later.
  const greet = useEffectEvent(() => {
    if (hero.momentRef.current === 'returning') {
      respondToAbsence(hero.awayRef.current);
      return;
    }
    // A step that has just been finished has a reaction of its own.
    if (hero.momentRef.current === 'dayClosed') return;
    const memory = useNokMemory.getState();
    const { situation, mood, trigger, remember } = greetingFor(facts(), memory, { daysAway: hero.awayRef.current });
    if (remember) memory.patch(remember);
    // Without a trigger the mood shows at once and the words follow. With one, the mood waits for
    // the movement, so that they start together.
    if (mood && !trigger) later(0, () => flash(mood));
    later(GREETING_MS, () => {
      if (trigger) {
        hero.ref.current?.fire(trigger);
        if (mood) flash(mood);
      }
      say(situation);
    });
  });
  // Reset only while the tab is inactive, so that a later change of ready or isHydrated does not
  // greet a second time in the same visit.
  const hasGreeted = useRef(false);
  const isHydrated = useNokMemoryHydrated();
  useEffect(() => {
    if (!active) hasGreeted.current = false;
    if (!active || !ready || !isHydrated || hasGreeted.current) return;
    hasGreeted.current = true;
    greet();
  }, [active, ready, isHydrated]);

  const celebrateStep = useEffectEvent(() => {
    // The celebration counts as the greeting of this visit.
    hasGreeted.current = true;
    const memory = useNokMemory.getState();
    const finish = finishedGreeting({ finished, challengeId }, memory);
    // Read before the patch below, because the delayed callback still needs the old answer.
    const isFirst = !memory.firstDayDoneShown;
    // Remembered at once, not after the delay, so it holds even if the component goes away before
    // he speaks.
    if (finish?.remember) memory.patch(finish.remember);
    else if (isFirst) memory.patch({ firstDayDoneShown: true });
    later(2300, () => {
      if (finish) {
        hero.ref.current?.fire('spin');
        flash('victory');
        say(finish.situation);
      } else if (isFirst) {
        flash('surprised');
        say('firstDayDone');
      } else say('dayDone');
    });
  });
  useEffect(() => {
    // Two steps closed in a row leave the moment at 'dayClosed'; the count in the dependencies is
    // what lets the second one celebrate too.
    if (hero.moment === 'dayClosed') celebrateStep();
  }, [hero.moment, hero.moments]);

  // A ref, so that quick taps each build on the state of the tap before without waiting for a
  // render.
  const petting = useRef(CALM);
  const onTapNok = () => {
    const { state, reaction } = tapNok(petting.current, Date.now());
    petting.current = state;
    switch (reaction.kind) {
      case 'pet':
        hero.ref.current?.pet(reaction.variant);
        say(reaction.speaks ? 'petting' : currentSituation(facts()));
        break;
      case 'tickle':
        flash('laugh', TICKLE_MS);
        say('tickled');
        break;
      case 'spin':
        hero.ref.current?.fire('spin');
        later(1900, () => hero.ref.current?.fire('dizzy'));
        later(6900, () => {
          // Speaks only if dizzyEnd is still set, and clears it, so a second timer from another
          // spin finds 0 and stays silent.
          if (petting.current.dizzyEnd === 0) return;
          petting.current = { ...petting.current, dizzyEnd: 0 };
          say('tooManyTaps');
        });
        break;
      case 'pout':
        hero.ref.current?.fire('pout');
        later(GREETING_MS, () => say('tooManyTaps'));
    }
  };

  // The first match wins: a passing mood, then the night, then a finished day, then a milestone,
  // then a day partly done. At night even the mood of a finished day gives way to sleepiness.
  const mood = (): NokMood => {
    if (flashMood) return flashMood;
    if (isNight) return 'sleepy';
    if (dayDone) return hero.baseMood;
    if (isMilestoneToday(streak)) return 'love';
    return isPartlyDone({ dayDone, todayDay }) ? 'happy' : 'idle';
  };
  return {
    mood: mood(),
    charge: hero.charge,
    talking,
    look,
    speech,
    setTalking,
    onSpeechDone: () => setSpeech(null),
    onTapNok,
    lookAt,
    celebrateLevelUp: () =>
      later(2400, () => {
        flash('surprised');
        say('levelUp');
      }),
  };
}

/** A mood that passes; a newer one is not cut short by the end of an older one. */
function useFlashMood(later: ReturnType<typeof useLater>) {
  const [flashMood, setFlashMood] = useState<NokMood | null>(null);
  const generation = useRef(0);
  const flash = (mood: NokMood, duration = FLASH_MS) => {
    // Each flash takes a number, and its timer clears the mood only if that number is still the
    // latest. With flashes of 6000 ms at 0 and at 4000, the timer at 6000 does nothing and the
    // mood ends at 10000.
    const own = ++generation.current;
    setFlashMood(mood);
    later(duration, () => {
      if (generation.current === own) setFlashMood(null);
    });
  };
  return { flashMood, flash };
}

/** His eyes follow touches, come back, and after a while rest on the cards while there is something to do. */
function useGaze(looksAtCards: boolean) {
  const [look, setLook] = useState(AHEAD);
  // State and not a ref, because its change has to cancel or restart the timer for looking down.
  const [followsTouch, setFollowsTouch] = useState(false);
  const back = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(back.current), []);
  useEffect(() => {
    if (!looksAtCards || followsTouch) return undefined;
    const timer = setTimeout(() => setLook(DOWN), 5000);
    return () => clearTimeout(timer);
  }, [looksAtCards, followsTouch]);
  const lookAt = (x: number, y: number) => {
    // Math.min and Math.max would pass NaN on, so such values are dropped before the limiting.
    if (!Number.isFinite(x) || !Number.isFinite(y)) return;
    setLook({ x: Math.min(1, Math.max(-1, x)), y: Math.min(1, Math.max(-1, y)) });
    setFollowsTouch(true);
    // Each touch restarts the wait, so during a drag the eyes come back 2500 ms after the last
    // move, and turn to the cards 5000 ms after that.
    clearTimeout(back.current);
    back.current = setTimeout(() => {
      setLook(AHEAD);
      setFollowsTouch(false);
    }, 2500);
  };
  return { look, lookAt };
}

/** Follows the clock while the tab is in front. */
function useIsLateNight(active: boolean): boolean {
  const [isNight, setNight] = useState(() => isLateNight(new Date().getHours()));
  useEffect(() => {
    if (!active) return undefined;
    const check = () => setNight(isLateNight(new Date().getHours()));
    // Checks right after the tab comes to the front; the interval alone would leave an old answer
    // standing for up to a minute.
    const first = setTimeout(check);
    const minutes = setInterval(check, 60_000);
    return () => {
      clearTimeout(first);
      clearInterval(minutes);
    };
  }, [active]);
  return isNight;
}
