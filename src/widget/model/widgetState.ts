import { diffDays, shiftDay, tehranDayIso, tehranHour, usableClockOffset, type TehranDay } from './tehranDay';
import type { WidgetSnapshot, WidgetTarget } from './widgetRecords';

export type NokPose = 'happy' | 'idle' | 'worried' | 'sad' | 'longing' | 'sulk' | 'angry' | 'off' | 'wink';

export type WidgetStateName = keyof typeof NOK_POSE;

export interface WidgetState {
  state: WidgetStateName;
  streak: number;
  today: TehranDay;
  target: WidgetTarget | null;
  /** The path has work left. */
  hasMission: boolean;
  /** Days since the streak died, 0 on the first day without it. */
  brokenDay?: number;
}

export const NOK_POSE = {
  DONE_TODAY: 'happy',
  PENDING: 'idle',
  FROZEN: 'wink',
  AT_RISK: 'worried',
  /** For the first day; `absenceStage` tells the later ones. */
  BROKEN: 'sad',
  NO_DATA: 'off',
  NO_CHALLENGE: 'wink',
} as const satisfies Record<string, NokPose>;

/** How Nok takes it when the learner stays away, from the first day without a streak. */
export const ABSENCE_STAGES = [
  { fromDay: 0, stage: 'sad' },
  { fromDay: 1, stage: 'longing' },
  { fromDay: 3, stage: 'sulk' },
  { fromDay: 6, stage: 'angry' },
  { fromDay: 13, stage: 'off' },
] as const;

type AbsenceStage = (typeof ABSENCE_STAGES)[number]['stage'];

/** The hour in Tehran from which a streak that ends today is in danger. */
export const AT_RISK_FROM_HOUR = 18;

/**
 * Whether a day was learnt on here of which the server had not heard when it told the streak. It may have kept it, and the
 * last count stays until the server says so.
 */
export function mayLiveOn(snapshot: WidgetSnapshot | null, lastReviewedAt: number | null): boolean {
  if (!snapshot) return false;
  const { localDoneDay, lastActiveDate, asOfMs, clockOffsetMs } = snapshot;
  const reviewedAt = (lastReviewedAt ?? 0) + usableClockOffset(clockOffsetMs);
  return localDoneDay !== null || (reviewedAt > asOfMs && tehranDayIso(reviewedAt) !== lastActiveDate);
}

/** How the learner's day stands at a moment of the device's clock. */
export function deriveWidgetState(snapshot: WidgetSnapshot | null, deviceNowMs: number, livesOn = false): WidgetState {
  const now = deviceNowMs + usableClockOffset(snapshot?.clockOffsetMs);
  const today = tehranDayIso(now);
  if (!snapshot) return { state: 'NO_DATA', streak: 0, today, target: null, hasMission: false };

  const { streak, lastActiveDate, hasChallenge: hasMission } = snapshot;
  const day = { today, target: hasMission ? snapshot.target : null, hasMission };
  if (lastActiveDate === null) return { ...day, state: 'NO_CHALLENGE', streak: 0, target: null };
  const daysAway = diffDays(lastActiveDate, today);
  if (daysAway <= 0) return { ...day, state: 'DONE_TODAY', streak };

  const daysLeft = diffDays(today, lastAliveDay(lastActiveDate, snapshot.aliveUntil));
  if (daysLeft < 0 && !livesOn) return { ...day, state: 'BROKEN', streak: 0, brokenDay: -daysLeft - 1 };
  if (daysLeft === 0 && tehranHour(now) >= AT_RISK_FROM_HOUR) return { ...day, state: 'AT_RISK', streak };
  return { ...day, state: daysAway >= 2 && !livesOn ? 'FROZEN' : 'PENDING', streak };
}

export const lastAliveDay = (lastActiveDate: TehranDay, aliveUntil: TehranDay | null): TehranDay =>
  aliveUntil ?? shiftDay(lastActiveDate, 1);

export function nokPose({ state, hasMission, brokenDay = 0 }: WidgetState): NokPose {
  // He sulks over missions that were missed, and only while there are any.
  if (state !== 'BROKEN' || !hasMission) return NOK_POSE[state];
  const stage = absenceStage(brokenDay);
  // Only the launcher icon fades away; on the widget he stays angry.
  return stage === 'off' ? 'angry' : stage;
}

const absenceStage = (days: number): AbsenceStage =>
  ABSENCE_STAGES.findLast(({ fromDay }) => fromDay <= days)?.stage ?? 'sad';
