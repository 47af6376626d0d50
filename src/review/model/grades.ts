import type { LeitnerBucket, LeitnerWordRow } from '@/leitner/model/leitnerWord';
import { deriveNextLevelAndDate } from '@/leitner/model/reviewLadder';

/** How well a word came back, in the order of the buttons. */
export const REVIEW_GRADES = ['again', 'hard', 'good', 'easy'] as const;
export type ReviewGrade = (typeof REVIEW_GRADES)[number];

const QUALITIES: Record<string, number> = { again: 0, hard: 2, good: 4, easy: 5 };

/** The grade as the Leitner ladder and the backend count it. */
export const reviewGradeToQuality = (grade: string): number => QUALITIES[grade] ?? 3;

export const isKnown = (grade: ReviewGrade): boolean => grade === 'good' || grade === 'easy';

const ANY_TIME = '2000-01-01T00:00:00.000Z';
const DAY_MS = 86_400_000;

/** In how many days a card comes back after a grade. */
function reviewIntervalDays(level: LeitnerBucket, grade: ReviewGrade): number {
  const { nextReviewDate } = deriveNextLevelAndDate(level, reviewGradeToQuality(grade), ANY_TIME);
  return Math.round((Date.parse(nextReviewDate) - Date.parse(ANY_TIME)) / DAY_MS);
}

export function reviewIntervalLabel(level: LeitnerBucket, grade: ReviewGrade) {
  const days = reviewIntervalDays(level, grade);
  const i18nKey = days === 0 ? 'now' : days === 1 ? 'day' : 'days';
  return { i18nKey: `review.intervals.${i18nKey}`, days } as const;
}

/** What a session has brought so far. */
interface ReviewSessionStats {
  /** All grades given; a card that came back counts each time. */
  grades: number;
  correct: number;
  wrong: number;
  /** The time of the first grade, 0 before it. */
  startedAtMs: number;
  uniqueIds: Set<string>;
  /** The levels that the cards came from, in the order in which they were met. */
  boxes: Set<LeitnerBucket>;
  /** What each card was given first, by its id. */
  firstGrades: Map<string, ReviewGrade>;
}

export const createReviewSessionStats = (): ReviewSessionStats => ({
  grades: 0,
  correct: 0,
  wrong: 0,
  startedAtMs: 0,
  uniqueIds: new Set(),
  boxes: new Set(),
  firstGrades: new Map(),
});

export function countGrade(
  stats: ReviewSessionStats,
  card: Pick<LeitnerWordRow, 'id' | 'level'>,
  grade: ReviewGrade,
  nowMs: number,
): void {
  if (stats.grades === 0) stats.startedAtMs = nowMs;
  stats.grades += 1;
  stats.uniqueIds.add(card.id);
  stats.boxes.add(card.level);
  if (!stats.firstGrades.has(card.id)) stats.firstGrades.set(card.id, grade);
  if (reviewGradeToQuality(grade) > 0) stats.correct += 1;
  else stats.wrong += 1;
}

/** How the cards of a session went, each by its first grade. */
export interface FirstGradeTally {
  total: number;
  known: number;
  hard: number;
  again: number;
}

export function tallyFirstGrades({ firstGrades }: Pick<ReviewSessionStats, 'firstGrades'>): FirstGradeTally {
  const tally = { total: 0, known: 0, hard: 0, again: 0 };
  for (const grade of firstGrades.values()) {
    tally.total += 1;
    tally[isKnown(grade) ? 'known' : grade === 'hard' ? 'hard' : 'again'] += 1;
  }
  return tally;
}
