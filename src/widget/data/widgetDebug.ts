/*
 * Puts the widget and the launcher icon into a chosen state for trying them out. A preset or the
 * parameters of a link become a complete snapshot, which replaces the stored one before the widget
 * is drawn again. That order matters, since the drawing takes its content from the stored records.
 * Icons go another way: a timetable with a single entry, with a lock that keeps the regular sync
 * from replacing it.
 */
import { useAuthStore } from '@/core/session/authStore';
import { APP_ICON_NAMES, type AppIconName } from '../model/appIconSchedule';
import { shiftDay, tehranDayIso, tehranTime } from '../model/tehranDay';
import { WIDGET_SNAPSHOT_VERSION, type WidgetSnapshot } from '../model/widgetRecords';
import { setAppIconSchedule, setDebugIconLock } from './appIconSync';
import { refreshNokWidget } from './drawWidget';
import { setWidgetDevClock } from './widgetClock';
import { clearWidgetSnapshot, writeWidgetSnapshot } from './widgetStore';

/** Whose snapshot it is when nobody is signed in. */
const DEBUG_USER_ID = 'debug';

/**
 * Dates are given as distances from today in Tehran, so a preset does not age: -1 is yesterday on
 * whatever day it is applied.
 */
export interface WidgetDebugPreset {
  id: string;
  label: string;
  streak: number;
  /** Days from today. */
  lastOffsetDays: number | null;
  /**
   * Null leaves the snapshot without such a date; 0 would mean today.
   */
  aliveOffsetDays: number | null;
  fakeHourTehran?: number;
  /**
   * Takes precedence: the streak and both offsets are then not used.
   */
  clearSnapshot?: true;
}

/** The parameters of the link that opens the debug screen. */
export type WidgetDebugLink = Partial<
  Record<
    | 'icon'
    | 'now'
    | 'snapshot'
    | 'streak'
    | 'freezes'
    | 'last'
    | 'alive'
    | 'challenge'
    | 'challengeId'
    | 'dayIndex'
    | 'offset',
    string
  >
>;

export async function applyWidgetDebugPreset(preset: WidgetDebugPreset): Promise<void> {
  const today = tehranDayIso(Date.now());
  const { fakeHourTehran, lastOffsetDays, aliveOffsetDays, streak } = preset;
  await setWidgetDevClock(fakeHourTehran === undefined ? null : tehranTime(today, fakeHourTehran, 30));
  if (preset.clearSnapshot) await clearWidgetSnapshot();
  else
    await writeWidgetSnapshot(
      debugSnapshot({
        streak,
        lastActiveDate: lastOffsetDays === null ? null : shiftDay(today, lastOffsetDays),
        aliveUntil: aliveOffsetDays === null ? null : shiftDay(today, aliveOffsetDays),
      }),
    );
  await refreshNokWidget();
}

/** False when the link asks for nothing. */
export async function applyWidgetDebugLink(link: WidgetDebugLink): Promise<boolean> {
  // Details such as `freezes` or `challenge` do nothing alone; they count beside a `streak`. An
  // empty `streak` is still a request and is read as 0.
  if (!link.now && !link.snapshot && !link.icon && link.streak === undefined) return false;
  // An unknown name finds nothing and leaves the icon as it is.
  const icon = APP_ICON_NAMES.find((name) => name === link.icon);
  if (icon) forceAppIcon(icon);
  if (link.now) await applyClock(link.now);
  // "clear" wins when the link also brings a streak.
  if (link.snapshot === 'clear') await clearWidgetSnapshot();
  else if (link.streak !== undefined) await writeWidgetSnapshot(snapshotOfLink(link));
  await refreshNokWidget();
  return true;
}

/** The default icon gives the launcher back to the learner's streak. */
export function forceAppIcon(icon: AppIconName): void {
  // The lock comes before the timetable; 'default' releases it.
  setDebugIconLock(icon !== 'default');
  setAppIconSchedule([{ at: 0, icon }], true);
}

export async function resetWidgetDebug(): Promise<void> {
  setDebugIconLock(false);
  await setWidgetDevClock(null);
  await clearWidgetSnapshot();
  forceAppIcon('default');
  await refreshNokWidget();
}

/** Later than any time of the server, so that nothing which arrives replaces it. */
function debugSnapshot(changes: Partial<WidgetSnapshot>): WidgetSnapshot {
  // `changes` is spread last, so a given value replaces its default, even when it is null.
  return {
    v: WIDGET_SNAPSHOT_VERSION,
    userId: useAuthStore.getState().user?.id ?? DEBUG_USER_ID,
    asOfMs: Number.MAX_SAFE_INTEGER,
    streak: 0,
    freezes: 0,
    localDoneDay: null,
    lastActiveDate: null,
    aliveUntil: null,
    hasChallenge: true,
    target: { kind: 'day', challengeId: 'debug', dayIndex: 0 },
    clockOffsetMs: 0,
    writtenAt: Date.now(),
    ...changes,
  };
}

function snapshotOfLink(link: WidgetDebugLink): WidgetSnapshot {
  // Just "0" takes the challenge away; a link without the parameter keeps it.
  const hasChallenge = link.challenge !== '0';
  const dayIndex = Number(link.dayIndex ?? 0);
  return debugSnapshot({
    streak: Number(link.streak) || 0,
    freezes: Number(link.freezes) || 0,
    lastActiveDate: link.last || null,
    aliveUntil: link.alive || null,
    hasChallenge,
    target: hasChallenge ? { kind: 'day', challengeId: link.challengeId ?? 'debug', dayIndex } : null,
    clockOffsetMs: Number(link.offset) || 0,
  });
}

async function applyClock(text: string): Promise<void> {
  if (text === 'clear') return setWidgetDevClock(null);
  // A plus sign arrives as a blank.
  const ms = /^\d+$/.test(text) ? Number(text) : Date.parse(text.replace(' ', '+'));
  // Digits are read as milliseconds and other text as a date, where "10:00 03:30" becomes
  // "10:00+03:30" first. Text that gives no time is dropped.
  if (Number.isFinite(ms)) await setWidgetDevClock(ms);
}
