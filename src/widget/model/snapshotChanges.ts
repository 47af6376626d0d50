import type { PathStreak } from '@/api/shapes/paths';
import { diffDays, isDay, shiftDay, tehranDayIso, type TehranDay } from './tehranDay';
import { WIDGET_SNAPSHOT_VERSION, type WidgetSnapshot, type WidgetTarget } from './widgetRecords';

export interface ServerReading {
  userId: string;
  streak: PathStreak;
  missionDoneToday: boolean;
  hasChallenge: boolean;
  target: WidgetTarget | null;
  /** The server's time of the answer. */
  asOfMs: number;
  clockOffsetMs: number;
  deviceNowMs: number;
}

export function snapshotFromServer(reading: ServerReading): WidgetSnapshot {
  const { userId, streak, hasChallenge, target, asOfMs, clockOffsetMs, deviceNowMs } = reading;
  const freezes = toCount(streak.freezesAvailable);
  return {
    v: WIDGET_SNAPSHOT_VERSION,
    userId,
    asOfMs,
    streak: toCount(streak.currentCount),
    freezes,
    localDoneDay: null,
    ...streakDays(reading, freezes),
    hasChallenge,
    target,
    clockOffsetMs,
    writtenAt: deviceNowMs,
  };
}

/** Older servers say only how long the streak is and whether today counts already. */
function streakDays(
  { streak, missionDoneToday, asOfMs }: ServerReading,
  freezes: number,
): Pick<WidgetSnapshot, 'lastActiveDate' | 'aliveUntil'> {
  if (streak.lastActiveDate !== undefined) {
    const lastActiveDate = isDay(streak.lastActiveDate) ? streak.lastActiveDate : null;
    if (isDay(streak.aliveUntil)) return { lastActiveDate, aliveUntil: streak.aliveUntil };
    return { lastActiveDate, aliveUntil: lastActiveDate && aliveFrom(lastActiveDate, freezes) };
  }
  const today = tehranDayIso(asOfMs);
  if (!missionDoneToday && !(streak.currentCount > 0)) return { lastActiveDate: null, aliveUntil: null };
  const lastActiveDate = missionDoneToday ? today : shiftDay(today, -1);
  return { lastActiveDate, aliveUntil: aliveFrom(lastActiveDate, freezes) };
}

/**
 * Server data replaces what is stored, but for older data, and but for a mission done offline that the server can't know
 * of yet: on its day and the next, the device's own streak stays.
 */
export function mergeServerSnapshot(stored: WidgetSnapshot | null, fresh: WidgetSnapshot): WidgetSnapshot {
  if (stored?.userId !== fresh.userId) return fresh;
  if (fresh.asOfMs < stored.asOfMs) return stored;
  const { streak, freezes, lastActiveDate, aliveUntil, localDoneDay } = stored;
  if (localDoneDay === null) return fresh;
  const isKnown = fresh.lastActiveDate !== null && diffDays(localDoneDay, fresh.lastActiveDate) >= 0;
  const age = diffDays(localDoneDay, tehranDayIso(fresh.asOfMs));
  if (isKnown || (age !== 0 && age !== 1)) return fresh;
  return { ...fresh, streak, freezes, lastActiveDate, aliveUntil, localDoneDay };
}

/** A mission was done on this day, and no server has counted it yet. */
export function applyLocalCompletion(
  stored: WidgetSnapshot | null,
  day: TehranDay,
  atMs: number,
): WidgetSnapshot | null {
  if (!stored) return null;
  const { lastActiveDate, aliveUntil } = stored;
  if (lastActiveDate !== null && diffDays(day, lastActiveDate) >= 0) return stored;
  const continues = lastActiveDate !== null && aliveUntil !== null && diffDays(day, aliveUntil) >= 0;
  const missedDays = continues ? Math.max(0, diffDays(lastActiveDate, day) - 1) : 0;
  const freezes = Math.max(0, stored.freezes - missedDays);
  return {
    ...stored,
    asOfMs: Math.max(stored.asOfMs, atMs),
    streak: continues ? stored.streak + 1 : 1,
    freezes,
    lastActiveDate: day,
    aliveUntil: aliveFrom(day, freezes),
    localDoneDay: day,
  };
}

/** The server has counted a mission of this day and says how the streak stands. */
export function applyServerCompletion(
  stored: WidgetSnapshot | null,
  streak: PathStreak,
  day: TehranDay,
  atMs: number,
): WidgetSnapshot | null {
  if (!stored) return null;
  const freezes = toCount(streak.freezesAvailable);
  const count = { streak: toCount(streak.currentCount), freezes, localDoneDay: null };
  let next: WidgetSnapshot;
  if (isDay(streak.lastActiveDate)) {
    const { lastActiveDate } = streak;
    const aliveUntil = isDay(streak.aliveUntil) ? streak.aliveUntil : aliveFrom(lastActiveDate, freezes);
    next = { ...stored, ...count, asOfMs: atMs, lastActiveDate, aliveUntil };
  } else {
    const base = applyLocalCompletion(stored, day, atMs) ?? stored;
    const aliveUntil = base.lastActiveDate === null ? base.aliveUntil : aliveFrom(base.lastActiveDate, freezes);
    next = { ...base, ...count, asOfMs: Math.max(base.asOfMs, atMs), aliveUntil };
  }
  return next.asOfMs < stored.asOfMs ? stored : next;
}

/** Also when nobody is signed in. */
export const snapshotBelongsElsewhere = (snapshotUser: string, signedInUser: string | null): boolean =>
  snapshotUser !== signedInUser;

/** A streak lives for the day after, and one more for each freeze. */
const aliveFrom = (lastActiveDate: TehranDay, freezes: number) => shiftDay(lastActiveDate, 1 + freezes);

const toCount = (value: number | undefined) => Math.max(0, Math.floor(value ?? 0)) || 0;
