import { create } from 'zustand';
import type { PathAttemptQueueItem } from '@/api/shapes/missions';
import type { DayItemCompletionRequest } from '@/api/shapes/paths';
import { createKeptList } from '@/core/sync/keptList';
import { tehranDay } from '@/core/text/dates';
import { waitingStep, type WaitingStep } from '../model/waitingSteps';

export interface WaitingLesson extends DayItemCompletionRequest {
  challengeId: string;
  dayIndex: number;
  itemId: string;
  queuedAt: string;
}

const todayNow = () => tehranDay(Date.now());

/** What the learner has finished and the backend does not have yet. Whoever reads the path sees it as done. */
export const useWaitingSteps = create<{ steps: WaitingStep[]; today: string }>()(() => ({
  steps: [],
  today: todayNow(),
}));

const held: Record<'missions' | 'lessons', WaitingStep[]> = { missions: [], lessons: [] };
function hold(kind: keyof typeof held, steps: WaitingStep[]): void {
  held[kind] = steps;
  useWaitingSteps.setState({ steps: [...held.missions, ...held.lessons], today: todayNow() });
}

export const waitingMissions = createKeptList<PathAttemptQueueItem>(
  'noka-path-attempt-sync-queue',
  ({ clientAttemptId }) => clientAttemptId,
  {
    timeOf: ({ startedAt }) => startedAt,
    onChange: (missions) => hold('missions', missions.map(stepOfMission)),
  },
);
export const waitingLessons = createKeptList<WaitingLesson>(
  'noka-path-grammar-complete-queue',
  ({ itemId }) => itemId,
  { timeOf: ({ queuedAt }) => queuedAt, onChange: (lessons) => hold('lessons', lessons.map(stepOfLesson)) },
);

export const stepOfMission = ({ nodeId, completedAt }: PathAttemptQueueItem) => waitingStep(nodeId, completedAt);
export const stepOfLesson = ({ itemId, queuedAt }: WaitingLesson) => waitingStep(itemId, queuedAt);

/** At the start, and where a learner comes or goes. */
export async function readWaitingSteps(): Promise<void> {
  await Promise.all([waitingMissions.read(), waitingLessons.read()]);
}

/** What was done yesterday is no work of today. */
export const turnWaitingSteps = () => useWaitingSteps.setState({ today: todayNow() });
