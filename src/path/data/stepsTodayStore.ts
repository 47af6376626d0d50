import { create } from 'zustand';
import { logger } from '@/core/logger';
import { persistFields } from '@/core/persistFields';
import { localDateKey } from '@/core/text/dates';

interface StepsToday {
  /** The device's day that `closed` belongs to. */
  date: string;
  /** By challenge, the indexes of the steps that were finished on that day. */
  closed: Record<string, number[]>;
  markStepClosed(challengeId: string, dayIndex: number): void;
}

/** How many steps the learner finished today on this device. */
export const useStepsTodayStore = create<StepsToday>()((set, get) => ({
  date: localDateKey(),
  closed: {},
  markStepClosed(challengeId, dayIndex) {
    const today = localDateKey();
    const { date, closed: before } = get();
    const closed = date === today ? before : {};
    const own = closed[challengeId] ?? [];
    if (own.includes(dayIndex)) return;
    set({ date: today, closed: { ...closed, [challengeId]: [...own, dayIndex] } });
  },
}));

export const stepsTodayRecord = persistFields(useStepsTodayStore, {
  key: 'noka-path-steps-today',
  fields: ['date', 'closed'],
  onLoaded(failure) {
    if (failure) logger.warn('path', 'the steps of today could not be read', failure.error);
  },
});

/** Counts a step that the learner has just finished, once it is known which others they finished today. */
export async function countStepToday(challengeId: string, dayIndex: number): Promise<void> {
  await stepsTodayRecord.loaded;
  useStepsTodayStore.getState().markStepClosed(challengeId, dayIndex);
}

export const useStepsClosedToday = (challengeId: string | null): number =>
  useStepsTodayStore(({ date, closed }) =>
    challengeId && date === localDateKey() ? (closed[challengeId]?.length ?? 0) : 0,
  );
