import { daysBetween, tehranDay } from '@/core/text/dates';

// When a grammar concept comes back: one rung up the ladder for a right answer, tomorrow for a wrong one.

export const DAY_MS = 86_400_000;

/** Days between the reviews of a concept that is always answered right. */
export const SRS_INTERVAL_LADDER = [1, 3, 7, 14, 30] as const;
export const SRS_MAX_INTERVAL_DAYS = 30;

export const SMART_GRAMMAR_STAGES = ['new', 'learning', 'review', 'mastered'] as const;
export type SmartGrammarStage = (typeof SMART_GRAMMAR_STAGES)[number];

/** A concept in the learner's queue, as it is stored. */
export interface SmartGrammarRow {
  concept_key: string;
  /** Like all times here: ISO text in UTC with milliseconds, so that the order of texts is the order of times. */
  next_review_date: string;
  interval_days: number;
  /** Reserved. */
  ease_factor: number | null;
  /** "new" until it is answered in a review. */
  last_result: 'new' | 'correct' | 'wrong';
  /** 1 while the backend does not know the latest result. */
  pending_sync: 0 | 1;
  created_at: string;
  updated_at: string;
}

export interface SrsNextState {
  interval_days: number;
  next_review_date: string;
}

export function mapIntervalDaysToStage(intervalDays: number): SmartGrammarStage {
  if (intervalDays >= SRS_MAX_INTERVAL_DAYS) return 'mastered';
  if (intervalDays >= 14) return 'review';
  return intervalDays >= 3 ? 'learning' : 'new';
}

interface Answer {
  /** The interval that has just ended. */
  intervalDays: number;
  isCorrect: boolean;
  now?: Date;
}

export function computeNextSrsState({ intervalDays, isCorrect, now = new Date() }: Answer): SrsNextState {
  if (!isCorrect) {
    // A mastered concept stays mastered: it only has to prove itself tomorrow.
    const kept = intervalDays >= SRS_MAX_INTERVAL_DAYS ? SRS_MAX_INTERVAL_DAYS : SRS_INTERVAL_LADDER[0];
    return { interval_days: kept, next_review_date: toIsoAfterDays(now, 1) };
  }
  const next = SRS_INTERVAL_LADDER[ladderIndexForInterval(intervalDays) + 1] ?? SRS_MAX_INTERVAL_DAYS;
  return { interval_days: next, next_review_date: toIsoAfterDays(now, next) };
}

const ladderIndexForInterval = (days: number) =>
  Math.max(
    0,
    SRS_INTERVAL_LADDER.findIndex((rung) => rung === days),
  );

export const toIsoAfterDays = (from: Date, days: number): string =>
  new Date(from.getTime() + days * DAY_MS).toISOString();

/** Whoever comes back tomorrow finds it due, at some hour. */
export const isDueByTomorrow = (isoTime: string, now: number): boolean =>
  daysBetween(tehranDay(now), tehranDay(Date.parse(isoTime))) <= 1;

/** Whole days from now until a time, rounded up: five hours are one day. */
export const daysUntilRoundedUp = (isoTime: string, now: number): number =>
  Math.ceil((Date.parse(isoTime) - now) / DAY_MS);
