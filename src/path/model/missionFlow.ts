import type { MissionAnswer, MissionLearn } from '@/api/shapes/missions';
import type { NokMood } from '@/mascot/model/nokMood';
import type { MissionBeat } from './missionLines';
import { canAffordHint, chargeAfterHint, type correctOf, type MissionStep } from './missionRules';

/** Where a mission was opened from. */
export interface MissionPlace {
  nodeId: string;
  /** Empty outside any challenge. */
  challengeId: string;
  /** The step of the challenge, counted from 0. */
  dayIndex: number | null;
}

type RouteValue = string | string[] | undefined;

/** Links and notifications can set anything. */
export function readMissionPlace(params: Record<string, RouteValue>): MissionPlace {
  const textOf = (value: RouteValue) => (typeof value === 'string' ? value : '');
  const day = textOf(params.dayIndex).trim();
  const dayIndex = day === '' ? NaN : Number(day);
  return {
    nodeId: textOf(params.nodeId),
    challengeId: textOf(params.challengeId),
    dayIndex: Number.isInteger(dayIndex) && dayIndex >= 0 ? dayIndex : null,
  };
}

/** The latest answer to a question takes the place of an earlier one. */
export const withAnswer = (answers: readonly MissionAnswer[], answer: MissionAnswer): MissionAnswer[] => [
  ...answers.filter(({ questionId }) => questionId !== answer.questionId),
  answer,
];

/** Which of the three phases a mission is in, and how much of it is done. */
export function missionPhase(
  step: MissionStep,
  { answered, total }: { answered: number; total: number },
): { current: number; fraction: number } {
  const fraction = answered / Math.max(1, total);
  switch (step) {
    case 'idle':
    case 'pre_playing':
      return { current: 0, fraction: 0 };
    case 'pre_answering':
      return { current: 0, fraction };
    case 'pre_retry':
    case 'pre_result':
      return { current: 0, fraction: 1 };
    case 'learn':
      return { current: 1, fraction: 0.5 };
    case 'post_playing':
      return { current: 2, fraction: 0 };
    case 'post_answering':
      return { current: 2, fraction };
    case 'result':
      return { current: 3, fraction: 1 };
  }
}

export type HintKind = 'eliminate' | 'replay';

interface HintSituation {
  /** Hints that the backend still gives. */
  left: number;
  charge: number;
  phase: 'pre' | 'post';
  /** What Nok has just given away of this question. */
  justGave: HintKind | null;
}

export function hintBeat({ left, charge, phase, justGave }: HintSituation): MissionBeat {
  if (justGave) return justGave === 'eliminate' ? 'hintEliminate' : 'hintReplay';
  if (!canAffordHint(charge)) return phase === 'post' ? 'hintTiredPost' : 'hintTired';
  if (left <= 0) return 'hintOut';
  return left === 1 || !canAffordHint(chargeAfterHint(charge)) ? 'hintOfferLast' : 'hintOffer';
}

type Counts = ReturnType<typeof correctOf>;
const ratio = ({ correct, total }: Counts) => (total > 0 ? correct / total : 0);
const isPerfect = ({ correct, total }: Counts) => total > 0 && correct === total;

const RESULT_LINES = {
  guessOnly: 'path.noka.resultGuessOnly',
  pending: 'path.noka.resultPending',
  perfect: 'path.noka.resultPerfect',
  jump: 'path.noka.resultJump',
  same: 'path.noka.resultSame',
  harder: 'path.noka.resultHarder',
} as const;

/** What Nok says of the answers before and after practice; `after` is null while nothing is graded. */
export function resultNote(
  isAssessment: boolean,
  before: Counts,
  after: Counts | null,
): { textKey: (typeof RESULT_LINES)[keyof typeof RESULT_LINES]; mood: NokMood } {
  const note = (line: keyof typeof RESULT_LINES, mood: NokMood = 'happy') => ({ textKey: RESULT_LINES[line], mood });
  if (!after) return note('pending');
  if (isAssessment) return note('guessOnly');
  if (isPerfect(after)) return note('perfect', 'cool');
  if (ratio(after) > ratio(before)) return note('jump', before.total > 0 ? 'victory' : 'happy');
  return note(ratio(after) === ratio(before) ? 'same' : 'harder');
}

interface TimeWindow {
  startMs: number;
  endMs: number;
}

const LEAD_MS = 200;
const TAIL_MS = 450;
const LONGEST_RUN = 3;

/** The part of the clip in which the line to practise is said, with some room around it. */
export function resolveSentenceWindow(
  learn: MissionLearn | null,
  clip: Partial<TimeWindow> | null | undefined,
): TimeWindow | null {
  if (!learn) return null;
  const widened = (start: number, end: number): TimeWindow | null => {
    const startMs = Math.max(start - LEAD_MS, clip?.startMs ?? 0);
    const endMs = Math.min(end + TAIL_MS, clip?.endMs ?? Infinity);
    return endMs > startMs ? { startMs, endMs } : null;
  };
  const { cues, targetPhrase, targetPhraseStartMs: start, targetPhraseEndMs: end } = learn;
  if (typeof start === 'number' && typeof end === 'number' && end > start) return widened(start, end);

  const phrase = plainWords(targetPhrase);
  for (let length = 1; phrase !== '' && length <= LONGEST_RUN; length++) {
    for (let first = 0; first + length <= cues.length; first++) {
      const run = cues.slice(first, first + length);
      const [from, to] = [run[0], run.at(-1)];
      if (from && to && plainWords(run.map(({ text }) => text).join(' ')).includes(phrase)) {
        return widened(from.startMs, to.endMs);
      }
    }
  }
  const [cue] = cues;
  return cue ? widened(cue.startMs, cue.endMs) : null;
}

const plainWords = (text: string | null | undefined): string =>
  (text ?? '')
    .toLowerCase()
    .replace(/[^a-z0-9' ]+/g, ' ')
    .replace(/\s+/g, ' ')
    .trim();
