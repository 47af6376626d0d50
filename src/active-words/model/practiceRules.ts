import type { ActiveWordCheck } from '@/api/shapes/ai';

/** Mastered words that a learner needs before the practice opens. */
export const ACTIVE_UNLOCK_MASTERED = 20;
/** Words in one session. */
export const ACTIVE_SESSION_SIZE = 5;
/** The stage from which on a word counts as active. */
export const ACTIVE_STAGE_DONE = 3;

const DAY_MS = 86_400_000;
/** Days until a word comes back after a pass, by the stage before it. */
const LADDER = [1, 3, 21, 45] as const;
const DAYS_AFTER_FAIL = 1;

/** Typing the word from its Persian meaning, making a sentence with it, answering aloud. */
export type ActiveTask = 'recall' | 'sentence' | 'speak';
export type ActiveVerdict = ActiveWordCheck['verdict'];

export interface ActiveNextState {
  stage: number;
  nextDue: string;
  /** This answer made the word active. */
  activatedNow: boolean;
}

/** How many words the next session has. */
export const sessionWordCount = (due: number, fresh: number, size = ACTIVE_SESSION_SIZE): number =>
  Math.max(0, Math.min(size, due + fresh));

/** How many words today has: all that are due, and the new ones that fit beside them into one session. */
export const todayWordCount = (due: number, fresh: number, size = ACTIVE_SESSION_SIZE): number =>
  Math.max(0, due) + Math.min(Math.max(0, fresh), Math.max(0, size - due));

export function taskForStage(stage: number): ActiveTask {
  if (stage <= 0) return 'recall';
  return stage === 2 ? 'speak' : 'sentence';
}

export const isPassingVerdict = (verdict: ActiveVerdict): boolean => verdict === 'great' || verdict === 'good';

/** Where an answer leads from a stage. */
export function nextActiveState(stage: number, passed: boolean, now = new Date()): ActiveNextState {
  const after = (days: number) => new Date(now.getTime() + days * DAY_MS).toISOString();
  if (!passed) return { stage, nextDue: after(DAYS_AFTER_FAIL), activatedNow: false };
  const next = Math.min(stage + 1, ACTIVE_STAGE_DONE);
  return {
    stage: next,
    nextDue: after(LADDER[stage] ?? LADDER[3]),
    activatedNow: stage < ACTIVE_STAGE_DONE && next === ACTIVE_STAGE_DONE,
  };
}

/** Whole days until a time; 0 when it has passed or cannot be read. */
export function daysUntil(iso: string, now = new Date()): number {
  const days = Math.round((Date.parse(iso) - now.getTime()) / DAY_MS);
  return Number.isNaN(days) ? 0 : Math.max(0, days);
}
