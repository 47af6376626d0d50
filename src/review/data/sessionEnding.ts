import { logger } from '@/core/logger';
import { useAuthStore } from '@/core/session/authStore';
import { leitnerNokAnalytics } from '@/leitner/data/leitnerNokAnalytics';
import { getDueLeitnerWordsLocal, getLeitnerWordsLocal } from '@/leitner/data/leitnerReads';
import type { Db } from '@/platform/databaseTypes';
import type { FirstGradeTally } from '../model/grades';
import {
  leitnerMilestoneFacts,
  pickLeitnerMilestone,
  type LeitnerMilestone,
  type LeitnerMilestoneFacts,
  type LeitnerMilestoneKind,
} from '../model/milestones';
import { milestonesLoaded, useLeitnerMilestoneMemory } from './milestoneMemory';

/** What is known of a session after its last card. */
export interface SessionEnding {
  tally: FirstGradeTally | null;
  /** How many cards could follow right away. */
  moreSize: number | null;
  isMilestoneCheckDone: boolean;
  savedMilestone: LeitnerMilestone | null;
  masteredMilestone: LeitnerMilestone | null;
  facts: LeitnerMilestoneFacts | null;
}

export const NO_ENDING: SessionEnding = {
  tally: null,
  moreSize: null,
  isMilestoneCheckDone: false,
  savedMilestone: null,
  masteredMilestone: null,
  facts: null,
};

/** How many cards a further session of that size would have; null for none. */
export async function countMoreCards(db: Db, limit: number): Promise<number | null> {
  try {
    const due = await getDueLeitnerWordsLocal(db, new Date().toISOString());
    return Math.min(limit, due.length) || null;
  } catch {
    return null;
  }
}

/** Looks for a number of cards to celebrate. Who hears of one has heard of it for good, seen or not. */
export async function checkMilestones(db: Db, isCurrent: () => boolean): Promise<Partial<SessionEnding>> {
  const isMilestoneCheckDone = true;
  try {
    const rows = await getLeitnerWordsLocal(db);
    await milestonesLoaded;
    if (!isCurrent()) return {};
    const facts = leitnerMilestoneFacts(rows);
    const learner = useAuthStore.getState().user?.id ?? 'guest';
    const before = useLeitnerMilestoneMemory.getState().celebrated[learner];
    const pick = (kind: LeitnerMilestoneKind) => {
      const milestone = pickLeitnerMilestone(kind, facts[kind], before?.[kind] ?? 0);
      if (milestone) {
        useLeitnerMilestoneMemory.getState().markCelebrated(learner, kind, milestone.value);
        leitnerNokAnalytics.milestoneShown({ kind, milestone: milestone.value, count: milestone.count });
      }
      return milestone;
    };
    return { isMilestoneCheckDone, facts, savedMilestone: pick('saved'), masteredMilestone: pick('mastered') };
  } catch (error) {
    logger.warn('ReviewScreen', 'milestone count failed', error);
    return { isMilestoneCheckDone };
  }
}
