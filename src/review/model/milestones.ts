import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import { aggregateLeitnerRowsByBucket } from '@/leitner/model/levels';
import type { NokMood } from '@/mascot/model/nokMood';

/** Numbers of cards that are celebrated once for each learner. */
const LEITNER_MILESTONES = {
  saved: [50, 100, 250, 500, 1000],
  mastered: [10, 25, 50, 100, 250, 500],
} as const;
export type LeitnerMilestoneKind = keyof typeof LEITNER_MILESTONES;

/** Nok's face for each number of saved cards. */
export const LEITNER_MILESTONE_MOODS: readonly NokMood[] = ['happy', 'surprised', 'victory', 'cool', 'victory'];

export interface LeitnerMilestone {
  kind: LeitnerMilestoneKind;
  /** The number that was reached. */
  value: number;
  /** Its place among those of its kind, from 0. */
  tier: number;
  /** The one after it; null after the last. */
  next: number | null;
  /** How many cards there are now. */
  count: number;
}

/** The highest number reached, unless it or a higher one has been celebrated. */
export function pickLeitnerMilestone(
  kind: LeitnerMilestoneKind,
  count: number,
  celebrated: number,
): LeitnerMilestone | null {
  const steps: readonly number[] = LEITNER_MILESTONES[kind];
  const tier = steps.findLastIndex((step) => step <= count);
  const value = steps[tier];
  if (value === undefined || value <= celebrated) return null;
  return { kind, value, tier, next: steps[tier + 1] ?? null, count };
}

/** What a celebration tells about the learner's cards. */
export interface LeitnerMilestoneFacts {
  saved: number;
  mastered: number;
  /** Films and episodes that the cards come from. */
  videos: number;
  /** Words reviewed lately. */
  sampleWords: string[];
}

const LONGEST_SAMPLE = 16;
const SAMPLES = 3;

export function leitnerMilestoneFacts(rows: readonly LeitnerWordRow[]): LeitnerMilestoneFacts {
  return {
    saved: rows.length,
    mastered: aggregateLeitnerRowsByBucket([...rows]).mastered,
    videos: new Set(rows.map((row) => row.video_id).filter(Boolean)).size,
    sampleWords: rows
      .filter((row) => row.last_reviewed_at && row.word.trim() !== '' && row.word.length <= LONGEST_SAMPLE)
      .sort((one, other) => compareTexts(other.last_reviewed_at ?? '', one.last_reviewed_at ?? ''))
      .slice(0, SAMPLES)
      .map((row) => row.word.trim()),
  };
}

const compareTexts = (one: string, other: string) => (one < other ? -1 : one > other ? 1 : 0);
