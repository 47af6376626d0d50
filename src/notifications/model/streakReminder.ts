import { shiftDay, tehranDayIso, tehranTime, usableClockOffset } from '@/widget/model/tehranDay';
import type { WidgetSnapshot } from '@/widget/model/widgetRecords';
import { deriveWidgetState, lastAliveDay } from '@/widget/model/widgetState';

/** An hour before the streak ends. */
const STREAK_REMINDER_HOUR = 23;

/** When to warn a learner whose streak is about to end, in the device's time; null when there is nothing to lose. */
export function streakReminder(snapshot: WidgetSnapshot | null, nowMs: number): { at: number; streak: number } | null {
  if (!snapshot?.lastActiveDate || snapshot.streak <= 0) return null;
  const { state } = deriveWidgetState(snapshot, nowMs);
  if (state === 'NO_DATA' || state === 'NO_CHALLENGE' || state === 'BROKEN') return null;
  const offset = usableClockOffset(snapshot.clockOffsetMs);
  const serverNow = nowMs + offset;
  const today = tehranDayIso(serverNow);
  let lastDay = lastAliveDay(snapshot.lastActiveDate, snapshot.aliveUntil);
  // Who is done for today has tomorrow, too.
  if (state === 'DONE_TODAY' && lastDay <= today) lastDay = shiftDay(today, 1);
  const at = tehranTime(lastDay, STREAK_REMINDER_HOUR);
  return at > serverNow ? { at: at - offset, streak: snapshot.streak } : null;
}
