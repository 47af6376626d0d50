import { create } from 'zustand';
import { persistFields } from '@/core/persistFields';
import type { LeitnerMilestoneKind } from '../model/milestones';

type Celebrated = Partial<Record<LeitnerMilestoneKind, number>>;

interface LeitnerMilestoneMemory {
  /** The highest number celebrated of each kind, by the learner's id or "guest". Signing out keeps it. */
  celebrated: Record<string, Celebrated>;
  markCelebrated(learner: string, kind: LeitnerMilestoneKind, value: number): void;
}

export const useLeitnerMilestoneMemory = create<LeitnerMilestoneMemory>()((set) => ({
  celebrated: {},
  markCelebrated: (learner, kind, value) =>
    set(({ celebrated }) => {
      const before = celebrated[learner];
      return { celebrated: { ...celebrated, [learner]: { ...before, [kind]: Math.max(value, before?.[kind] ?? 0) } } };
    }),
}));

/** Before it resolves, nothing is known of what was celebrated. */
export const milestonesLoaded = persistFields(useLeitnerMilestoneMemory, {
  key: 'noka-leitner-milestones',
  fields: ['celebrated'],
  restore: ({ celebrated }) => (celebrated && typeof celebrated === 'object' ? { celebrated } : {}),
  onLoaded: () => undefined,
}).loaded;
