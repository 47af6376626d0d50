import { shiftDay, tehranTime, usableClockOffset } from './tehranDay';
import type { WidgetSnapshot } from './widgetRecords';
import { ABSENCE_STAGES, AT_RISK_FROM_HOUR, deriveWidgetState, lastAliveDay } from './widgetState';

export const APP_ICON_NAMES = ['default', 'worried', ...ABSENCE_STAGES.map(({ stage }) => stage)] as const;
export type AppIconName = (typeof APP_ICON_NAMES)[number];

/** In ascending time of the device's clock; 0 means at once. */
export type AppIconSchedule = { at: number; icon: AppIconName }[];

/** Half a minute late, so that the day has turned for certain. */
const LATE_MS = 30_000;

/** Nok's mood on the launcher from now on, for a learner who does not come back. */
export function appIconSchedule(
  snapshot: WidgetSnapshot | null,
  deviceNowMs: number,
  reviewedToday = false,
): AppIconSchedule {
  const offset = usableClockOffset(snapshot?.clockOffsetMs);
  const { state, today } = deriveWidgetState(snapshot, deviceNowMs);
  const onDevice = (ms: number) => ms - offset + LATE_MS;
  const schedule: AppIconSchedule = [{ at: 0, icon: state === 'AT_RISK' && !reviewedToday ? 'worried' : 'default' }];

  let absentFrom = shiftDay(today, 2);
  const isAlive = state === 'DONE_TODAY' || state === 'PENDING' || state === 'FROZEN' || state === 'AT_RISK';
  if (isAlive && snapshot?.lastActiveDate) {
    const lastDay = lastAliveDay(snapshot.lastActiveDate, snapshot.aliveUntil);
    const worriedAt = tehranTime(lastDay, AT_RISK_FROM_HOUR);
    const isReassured = reviewedToday && lastDay === today;
    if (worriedAt > deviceNowMs + offset && !isReassured) schedule.push({ at: onDevice(worriedAt), icon: 'worried' });
    absentFrom = shiftDay(lastDay, 1);
  }
  for (const { fromDay, stage } of ABSENCE_STAGES)
    schedule.push({ at: onDevice(tehranTime(shiftDay(absentFrom, fromDay), 0)), icon: stage });
  return schedule;
}
