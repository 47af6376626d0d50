/*
 * Turns a level and a grade into the next level and a number of days, then adds these days to the
 * time of the review.
 */
import type { LeitnerBucket } from './leitnerWord';

const DAY_MS = 86_400_000;

type Step = [next: LeitnerBucket, days: number];

const AFTER_GOOD: Record<LeitnerBucket, Step> = {
  new: ['learning', 2],
  learning: ['review', 3],
  review: ['mastered', 7],
  mastered: ['mastered', 14],
};

const AFTER_EASY: Record<LeitnerBucket, Step> = {
  new: ['review', 3],
  learning: ['review', 5],
  review: ['mastered', 21],
  mastered: ['mastered', 21],
};

/** Where a grade from 0 (forgotten) to 5 (easy) takes a card, and when it comes back. */
export function deriveNextLevelAndDate(level: LeitnerBucket, quality: number, reviewedAt: string) {
  const [nextLevel, days] = nextStep(level, quality);
  return { nextLevel, nextReviewDate: toIsoAfterDays(reviewedAt, days) };
}

function nextStep(level: LeitnerBucket, quality: number): Step {
  // Zero days make a forgotten card due at the very time of its review.
  if (quality <= 0) return ['new', 0];
  if (quality <= 2) return ['learning', 1];
  return quality < 5 ? AFTER_GOOD[level] : AFTER_EASY[level];
}

/**
 * Days are spans of 24 hours, so the time of day in UTC stays. `from` must be a readable date,
 * since `toISOString` throws on an invalid one.
 */
const toIsoAfterDays = (from: string, days: number) => new Date(Date.parse(from) + days * DAY_MS).toISOString();
