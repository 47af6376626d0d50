/*
 * Holds the shape of the one mission try on the device and the pure rules that its steps, scores,
 * hints and charge follow. After the first questions, the node type and the backend's `nextStep`
 * decide together whether the try ends or goes on to practice. Hints drain Nok's charge and
 * practice refills it. Nothing here stores or changes state: each function returns a new value,
 * and the caller has to put it into the state.
 */
import type {
  HintBudget,
  MissionAnswer,
  MissionAttempt,
  MissionCompletion,
  MissionHint,
  MissionLearn,
  MissionQuestion,
  MissionQuestionResult,
  TrendPoint,
} from '@/api/shapes/missions';

/**
 * In the order of a full try; `MissionStep` is derived from this list, and `PHASES` must have a
 * row for each entry.
 */
export const MISSION_STEPS = [
  'idle',
  'pre_playing',
  'pre_answering',
  /** The answers could not be sent. */
  'pre_retry',
  'pre_result',
  'learn',
  'post_playing',
  'post_answering',
  'result',
] as const;
export type MissionStep = (typeof MISSION_STEPS)[number];

/** What Nok has given away of a question. */
interface QuestionHints {
  /**
   * Both can be set for one question, since `mergeHint` adds to what is there.
   */
  eliminatedOptionId?: string;
  replay?: { startMs: number; endMs: number };
}

/** The one try at a mission that the device holds. */
export interface MissionState {
  attemptId: string | null;
  clientAttemptId: string | null;
  nodeId: string | null;
  challengeId: string | null;
  dayIndex: number | null;
  nodeType: MissionAttempt['nodeType'] | null;
  contentVersion: MissionAttempt['contentVersion'] | null;
  step: MissionStep;
  playCount: number;
  maxPlayCount: number;
  preAnswers: MissionAnswer[];
  postAnswers: MissionAnswer[];
  attempt: MissionAttempt | null;
  preScore: number | null;
  preResults: MissionQuestionResult[];
  sceneContext: string | null;
  learn: MissionLearn | null;
  postQuestions: MissionQuestion[];
  completion: MissionCompletion | null;
  /** It waits to be uploaded. */
  pendingSync: boolean;
  /** The completion came by that upload. */
  completionFromSync: boolean;
  shadowingRecorded: boolean;
  startedAt: string | null;
  hintBudget: HintBudget | null;
  /** By question. */
  hints: Record<string, QuestionHints>;
  /**
   * Starts full at 100. `practiceCharged` lists the kinds of practice that have already refilled
   * it in this try.
   */
  nokCharge: number;
  practiceCharged: PracticeKind[];
}

export const MISSION_CHARGE_FULL = 100;
/**
 * A full charge pays for two hints: 100, 60, 20, and 20 is too little for a third.
 */
const HINT_CHARGE_COST = 40;
/** How much each kind of practice refills Nok, once in a try. */
const PRACTICE_CHARGE = { shadowing: 40, sentence: 30, word: 30 };
export type PracticeKind = keyof typeof PRACTICE_CHARGE;

/**
 * A shallow copy shares these arrays and `hints`, so they must be replaced and never changed in
 * place, or the next try would begin with leftovers.
 */
export const INITIAL_MISSION_STATE: MissionState = {
  attemptId: null,
  clientAttemptId: null,
  nodeId: null,
  challengeId: null,
  dayIndex: null,
  nodeType: null,
  contentVersion: null,
  step: 'idle',
  playCount: 0,
  maxPlayCount: 2,
  preAnswers: [],
  postAnswers: [],
  attempt: null,
  preScore: null,
  preResults: [],
  sceneContext: null,
  learn: null,
  postQuestions: [],
  completion: null,
  pendingSync: false,
  completionFromSync: false,
  shadowingRecorded: false,
  startedAt: null,
  hintBudget: null,
  hints: {},
  nokCharge: MISSION_CHARGE_FULL,
  practiceCharged: [],
};

const STALE_AFTER_MS = 86_400_000;

export function isMissionStale(startedAt: string | null, now = Date.now()): boolean {
  // A try without a start is not stale, but one whose start cannot be read is. Exactly 24 hours is
  // still fresh.
  if (!startedAt) return false;
  const start = Date.parse(startedAt);
  return Number.isNaN(start) || now - start > STALE_AFTER_MS;
}

/**
 * Shared by the two functions below, so that the step shown and the call to complete cannot
 * disagree: `pre_result` goes with a call, `result` with none.
 */
const endsWithPre = (nodeType: MissionState['nodeType'], nextStep: string): boolean =>
  nodeType === 'assessment' || nextStep === 'done';

export const nextStepAfterPre = (nodeType: MissionState['nodeType'], nextStep: string): MissionStep =>
  endsWithPre(nodeType, nextStep) ? 'result' : 'pre_result';

export const shouldCallComplete = (nodeType: MissionState['nodeType'], nextStep: string): boolean =>
  !endsWithPre(nodeType, nextStep);

/** What the result can show while the try waits to be uploaded: the first score only. */
export function pendingResultScores({
  completion,
  pendingSync,
  preScore,
}: Pick<MissionState, 'completion' | 'pendingSync' | 'preScore'>): {
  preScore: number | null;
  postScore: number | null;
} {
  // While the upload is pending, a score after practice is held back even if a completion is
  // there.
  if (!completion || pendingSync) return { preScore, postScore: null };
  return { preScore: completion.preScore ?? preScore, postScore: completion.postScore };
}

export function growthDelta(trend: TrendPoint[] | null | undefined): number | null {
  // With a single point both ends are the same object, which gives null: there is no growth to
  // tell yet. Scores of 40, 55 and 70 give 30, and two equal scores give 0, not null.
  const [first, last] = [trend?.[0], trend?.at(-1)];
  return first && last && first !== last ? last.preScore - first.preScore : null;
}

/**
 * A phase starts to fill only once the one before it is full. A failed sending stays at 0.7,
 * because the answers are not graded yet.
 */
const PHASES: Record<MissionStep, readonly [pre: number, learn: number, post: number]> = {
  idle: [0, 0, 0],
  pre_playing: [0.35, 0, 0],
  pre_answering: [0.7, 0, 0],
  pre_retry: [0.7, 0, 0],
  pre_result: [1, 0, 0],
  learn: [1, 0.5, 0],
  post_playing: [1, 1, 0.35],
  post_answering: [1, 1, 0.7],
  result: [1, 1, 1],
};

/** How full the bars of a mission's three phases are; `isOwn`: the try that the device holds belongs to it. */
export function missionPhaseProgress(step: MissionStep, isOwn = true): { pre: number; learn: number; post: number } {
  // The device may hold a step of another version of the app.
  const [pre, learn, post] = PHASES[isOwn && Object.hasOwn(PHASES, step) ? step : 'idle'];
  return { pre, learn, post };
}

/**
 * Never below 0, even if more hints were used than the budget allows; no budget means no hints.
 */
export const hintsLeft = (budget: HintBudget | null | undefined): number =>
  budget ? Math.max(0, budget.max - budget.used) : 0;

export function mergeHint(hints: MissionState['hints'], hint: MissionHint): MissionState['hints'] {
  const { questionId, hintType, eliminatedOptionId, replay } = hint;
  // Only the key of this kind is merged. With both, a replay would overwrite an earlier
  // `eliminatedOptionId` with undefined.
  const found = hintType === 'eliminate' ? { eliminatedOptionId } : { replay };
  return { ...hints, [questionId]: { ...hints[questionId], ...found } };
}

/**
 * The total counts graded results, so it is 0 for an empty list and callers must not divide by it
 * unchecked.
 */
export const correctOf = (results: readonly MissionQuestionResult[]): { correct: number; total: number } => ({
  correct: results.filter(({ isCorrect }) => isCorrect).length,
  total: results.length,
});

export const canAffordHint = (charge: number): boolean => charge >= HINT_CHARGE_COST;
export const chargeAfterHint = (charge: number): number => Math.max(0, charge - HINT_CHARGE_COST);

/**
 * Does not record the kind: the caller must add it to `charged`, or the same practice would refill
 * Nok again.
 */
export function chargeAfterPractice(
  before: number,
  kind: PracticeKind,
  charged: readonly PracticeKind[],
): { charge: number; gained: number } {
  if (charged.includes(kind)) return { charge: before, gained: 0 };
  const charge = Math.min(MISSION_CHARGE_FULL, before + PRACTICE_CHARGE[kind]);
  // What was really added, after the cap: from 80, shadowing reaches 100 and gains 20, not 40.
  return { charge, gained: charge - before };
}
