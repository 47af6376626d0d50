import type {
  ChallengeDay,
  ChallengeDayItem,
  ChallengeDayList,
  ChallengeDayReply,
  ChallengeRoadmap,
  ChallengeSummary,
  PathsHome,
} from '@/api/shapes/paths';
import { tehranDay } from '@/core/text/dates';
import { isDayDone } from './dayRules';

// What a learner has finished is done for them at once, although the backend may get it much later. So its answers are
// read as it will give them then. Points and days in a row stay its own.

/** A finished mission or lesson that waits for its upload. */
export interface WaitingStep {
  /** Of a mission its own, of a lesson that of its item in the day. */
  id: string;
  /** The day in Tehran on which it was finished. */
  doneOn: string;
}

/** What another version of the app has stored may lack the time. */
export const waitingStep = (id: string, doneAt: string): WaitingStep => ({
  id,
  doneOn: tehranDay(Date.parse(doneAt) || 0),
});

export const isStepOf = ({ id }: WaitingStep, item: ChallengeDayItem): boolean => id === item.id || id === item.nodeId;

export function dayWithSteps(day: ChallengeDay, steps: readonly WaitingStep[]): ChallengeDay {
  const items = day.items.map((item) => {
    const isDone = item.completed || steps.some((step) => isStepOf(step, item));
    return isDone === item.completed ? item : { ...item, completed: isDone };
  });
  const newCount = items.filter((item, index) => item !== day.items[index]).length;
  if (newCount === 0) return day;
  const counted = { ...day, items, completedItemCount: Math.min(day.itemCount, day.completedItemCount + newCount) };
  return isDayDone(counted) ? { ...counted, status: 'completed' } : counted;
}

export const dayReplyWithSteps = (reply: ChallengeDayReply, steps: readonly WaitingStep[]): ChallengeDayReply => ({
  ...reply,
  day: dayWithSteps(reply.day, steps),
});

/** A day that is finished opens the next one. */
export function daysWithSteps(list: ChallengeDayList, steps: readonly WaitingStep[]): ChallengeDayList {
  const days = list.days.map((day) => dayWithSteps(day, steps));
  if (days.every((day, index) => day === list.days[index])) return list;
  const open = days.filter((day) => !isDayDone(day)).sort((a, b) => a.dayIndex - b.dayIndex)[0];
  return {
    ...list,
    days: days.map((day) => (day === open ? { ...day, status: 'current', lockedBy: null } : day)),
    currentDayIndex: open?.dayIndex ?? list.dayCount,
    completed: !open,
  };
}

export function roadmapWithSteps(roadmap: ChallengeRoadmap, steps: readonly WaitingStep[]): ChallengeRoadmap {
  const isNew = ({ id, lockState }: ChallengeRoadmap['nodes'][number]) =>
    lockState !== 'completed' && steps.some((step) => step.id === id);
  const newCount = roadmap.nodes.filter(isNew).length;
  if (newCount === 0) return roadmap;
  const nodes = roadmap.nodes.map((node) => (isNew(node) ? { ...node, lockState: 'completed' as const } : node));
  const next = nodes.find(({ lockState }) => lockState !== 'completed');
  return {
    challenge: roadmap.challenge && withMoreDone(roadmap.challenge, newCount),
    nodes: nodes.map((node) => (node === next ? { ...node, lockState: 'available' } : node)),
    currentNodeId: next?.id ?? null,
  };
}

/** What comes after today's work is not known from here: a next day has no items yet, and a next mission is missing. */
export function homeWithSteps(home: PathsHome, steps: readonly WaitingStep[], today: string): PathsHome {
  const { activeChallenge, todayDay, todayNode } = home;
  const day = todayDay && dayWithSteps(todayDay, steps);
  if (day === todayDay && !steps.some(({ id }) => id === todayNode?.id)) return home;
  const missionDoneToday = home.missionDoneToday === true || steps.some(({ doneOn }) => doneOn === today);
  if (day && !isDayDone(day)) return { ...home, missionDoneToday, todayDay: day };
  const challenge = activeChallenge && withMoreDone(activeChallenge, 1);
  const isOver = challenge !== null && challenge.completedNodeCount >= challenge.nodeCount;
  return {
    ...home,
    missionDoneToday,
    activeChallenge: challenge,
    todayDay: day && !isOver ? dayAfter(day) : null,
    todayNode: null,
  };
}

const dayAfter = (day: ChallengeDay): ChallengeDay => ({
  dayIndex: day.dayIndex + 1,
  estMinutes: 0,
  items: [],
  status: 'current',
  lockedBy: null,
  itemCount: 0,
  completedItemCount: 0,
});

function withMoreDone(challenge: ChallengeSummary, count: number): ChallengeSummary {
  const { nodeCount } = challenge;
  const completedNodeCount = Math.min(nodeCount, challenge.completedNodeCount + count);
  return { ...challenge, completedNodeCount, progressPercent: Math.round((100 * completedNodeCount) / nodeCount) };
}
