import { logger } from '@/core/logger';
import { getAppState, onAppStateChange } from '@/platform/appState';
import { launcherIcon } from '@/platform/launcherIcon';
import { appIconSchedule, type AppIconSchedule } from '../model/appIconSchedule';
import { usableClockOffset } from '../model/tehranDay';
import { reviewedOnDay } from '../model/widgetContent';
import { deriveWidgetState } from '../model/widgetState';
import { widgetAnalytics } from './widgetAnalytics';
import { readWidgetLeitner, readWidgetSnapshot } from './widgetStore';

/** Gives the launcher icon Nok's mood for the time that the learner is away; returns the stop function. */
export function startAppIconSync(): () => void {
  reportOpen();
  void syncAppIcon(false);
  let previous = getAppState();
  return onAppStateChange((state) => {
    if (state === 'background') void syncAppIcon(true);
    if (state === 'active' && previous === 'background') reportOpen();
    previous = state;
  });
}

let isLocked = false;

/** While it is on, only the widget's debug screen sets the icon. */
export function setDebugIconLock(isOn: boolean): void {
  isLocked = isOn;
}

/** Replaces the whole timetable; null in a build whose icon never changes. */
export function setAppIconSchedule(schedule: AppIconSchedule, isInBackground: boolean): unknown {
  try {
    return launcherIcon?.setSchedule(JSON.stringify(schedule), isInBackground) ?? null;
  } catch {
    return null;
  }
}

export function currentAppIcon(): string | null {
  try {
    return launcherIcon?.currentIcon() || null;
  } catch {
    return null;
  }
}

async function syncAppIcon(isInBackground: boolean): Promise<void> {
  if (isLocked) return;
  try {
    const [snapshot, cards] = await Promise.all([readWidgetSnapshot(), readWidgetLeitner()]);
    const now = Date.now();
    const offset = usableClockOffset(snapshot?.clockOffsetMs);
    const { today } = deriveWidgetState(snapshot, now);
    const reviewedToday = reviewedOnDay(cards, snapshot?.userId ?? null, today, offset);
    setAppIconSchedule(appIconSchedule(snapshot, now, reviewedToday), isInBackground);
  } catch (error) {
    logger.warn('AppIcon', 'schedule failed', error);
  }
}

function reportOpen(): void {
  const icon = currentAppIcon();
  if (icon && icon !== 'default') widgetAnalytics.appIconOpened({ icon });
}
