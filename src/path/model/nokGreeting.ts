import type { ChallengeDay, PathStreak } from '@/api/shapes/paths';
import { localDateKey } from '@/core/text/dates';
import type { NokSituation } from '@/mascot/model/nokLines';
import type { NokMood, NokTrigger } from '@/mascot/model/nokMood';
import { dayProgress } from './dayRules';

/** What Nok knows about the learner's day when he meets them on the path tab. */
export interface NokFacts {
  now: Date;
  challengeId: string | null;
  todayDay: ChallengeDay | null;
  /** The whole challenge is done. */
  finished: boolean;
  dayDone: boolean;
  streak: PathStreak | null;
  /** The grammar lesson of the step before, if the learner did it. */
  yesterdayGrammar: { dayIndex: number; title: string } | null;
}

/** What he has said and celebrated before. */
export interface NokMemories {
  metNok: boolean;
  finishedChallenges: string[];
  milestoneKeys: string[];
  mentionedGrammarDay: Record<string, number>;
}

interface NokGreeting {
  situation: NokSituation;
  /** Shown for a while. */
  mood?: NokMood;
  /** What he does together with it. */
  trigger?: NokTrigger;
  /** What he must not say or celebrate again. */
  remember?: Partial<NokMemories>;
}

const STREAK_MILESTONES = [3, 7, 14, 30];
const TIME_OF_DAY_SHARE = 0.4;

/** How he greets when nothing special has just happened. */
export function greetingFor(
  facts: NokFacts,
  memories: NokMemories,
  { daysAway, random = Math.random }: { daysAway: number; random?: () => number },
): NokGreeting {
  const { now, challengeId, yesterdayGrammar } = facts;
  if (!memories.metNok) return { situation: 'firstMeet', mood: 'hello', remember: { metNok: true } };
  const finish = finishedGreeting(facts, memories);
  if (finish) return finish;
  const milestone = milestoneKey(facts);
  if (milestone && !memories.milestoneKeys.includes(milestone)) {
    const milestoneKeys = [...memories.milestoneKeys, milestone];
    return { situation: 'streakMilestone', mood: 'cool', remember: { milestoneKeys } };
  }
  if (daysAway === 2 && !isStarted(facts) && !facts.dayDone) return { situation: 'missedYesterday', mood: 'sad' };
  if (isLateNight(now.getHours())) return { situation: 'lateNight' };
  if (
    yesterdayGrammar &&
    challengeId &&
    !isStarted(facts) &&
    memories.mentionedGrammarDay[challengeId] !== yesterdayGrammar.dayIndex
  ) {
    const mentionedGrammarDay = { ...memories.mentionedGrammarDay, [challengeId]: yesterdayGrammar.dayIndex };
    return { situation: 'yesterdayGrammar', remember: { mentionedGrammarDay } };
  }
  const situation = currentSituation(facts);
  const greetsByTime = situation === 'notStartedToday' && random() < TIME_OF_DAY_SHARE;
  return { situation: greetsByTime ? timeOfDay(now.getHours()) : situation };
}

/** Once for each challenge that is done. */
export function finishedGreeting(
  { finished, challengeId }: Pick<NokFacts, 'finished' | 'challengeId'>,
  { finishedChallenges }: Pick<NokMemories, 'finishedChallenges'>,
): NokGreeting | null {
  if (!finished || !challengeId || finishedChallenges.includes(challengeId)) return null;
  return {
    situation: 'challengeFinished',
    mood: 'victory',
    trigger: 'spin',
    remember: { finishedChallenges: [...finishedChallenges, challengeId] },
  };
}

/** What he says when he is asked between two other reactions. */
export function currentSituation(facts: NokFacts): NokSituation {
  const hour = facts.now.getHours();
  if (isLateNight(hour)) return 'lateNight';
  if (facts.dayDone) return 'dayDone';
  if (!facts.challengeId) return timeOfDay(hour);
  if (isPartlyDone(facts)) return 'partlyDone';
  if (facts.streak?.atRisk && !isStarted(facts)) return 'streakAtRisk';
  // Once all is done, no clip waits for today.
  return facts.finished ? timeOfDay(hour) : 'notStartedToday';
}

const isStarted = ({ todayDay }: Pick<NokFacts, 'todayDay'>): boolean => (todayDay?.completedItemCount ?? 0) > 0;

export const isPartlyDone = ({ dayDone, todayDay }: Pick<NokFacts, 'dayDone' | 'todayDay'>): boolean =>
  !dayDone && dayProgress(todayDay) > 0;

export const isMilestoneToday = (streak: PathStreak | null): boolean =>
  streak?.advancedToday === true && STREAK_MILESTONES.includes(streak.currentCount);

/** Names a milestone by its length and the day on which the streak began, so that each streak has its own. */
function milestoneKey({ now, streak }: Pick<NokFacts, 'now' | 'streak'>): string | null {
  if (!streak || !isMilestoneToday(streak)) return null;
  const first = new Date(now.getFullYear(), now.getMonth(), now.getDate() - (streak.currentCount - 1));
  return `${streak.currentCount}@${localDateKey(first)}`;
}

export const isLateNight = (hour: number): boolean => hour >= 23 || hour < 5;

export function timeOfDay(hour: number): 'lateNight' | 'morning' | 'afternoon' | 'evening' {
  if (isLateNight(hour)) return 'lateNight';
  if (hour < 12) return 'morning';
  return hour < 17 ? 'afternoon' : 'evening';
}

/** How he takes it that the learner was away for some days. */
export function awayReaction(days: number): { mood: NokMood; situation: NokSituation } {
  if (days >= 8) return { mood: 'angry', situation: 'awayAngry' };
  if (days >= 5) return { mood: 'sulk', situation: 'awaySulk' };
  return { mood: 'longing', situation: 'awayLonging' };
}
