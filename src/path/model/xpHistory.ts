import type { XpLedgerItem } from '@/api/shapes/paths';
import { localDateKey } from '@/core/text/dates';

/** The entries of one day, as the list shows them. */
interface XpSection {
  /** The day as the device counts it. */
  day: string;
  /** That calendar day at noon in UTC, for the formatters, which take dates by the UTC day. */
  date: number;
  data: XpLedgerItem[];
}

export interface XpDay {
  day: string;
  /** From Sunday, 0. */
  weekday: number;
  amount: number;
}

const DAYS_SHOWN = 7;

/**
 * The history by local days, newest first, and what each of the last seven days has brought. Entries of one day that
 * come apart stay apart: the backend's order holds.
 */
export function groupXp(entries: readonly XpLedgerItem[], now: Date) {
  const amounts = new Map<string, number>();
  const sections: XpSection[] = [];
  for (const entry of entries) {
    const time = new Date(entry.createdAt);
    const day = localDateKey(time);
    amounts.set(day, (amounts.get(day) ?? 0) + entry.amount);
    const section = sections.at(-1);
    if (section?.day === day) section.data.push(entry);
    else sections.push({ day, date: noon(time), data: [entry] });
  }
  const week = Array.from({ length: DAYS_SHOWN }, (_, index): XpDay => {
    const date = daysBefore(now, DAYS_SHOWN - 1 - index);
    const day = localDateKey(date);
    return { day, weekday: date.getDay(), amount: amounts.get(day) ?? 0 };
  });
  return { sections, week, today: localDateKey(now), yesterday: localDateKey(daysBefore(now, 1)) };
}

/** Heights of the week's bars; the highest fills its slot. */
export function barHeights(week: readonly XpDay[], slot: number): number[] {
  const most = Math.max(1, ...week.map(({ amount }) => amount));
  return week.map(({ amount }) => (amount > 0 ? Math.max(LOWEST_BAR, (amount / most) * slot) : EMPTY_BAR));
}

const LOWEST_BAR = 6;
const EMPTY_BAR = 4;

const noon = (time: Date) => Date.UTC(time.getFullYear(), time.getMonth(), time.getDate(), 12);
const daysBefore = (time: Date, days: number) =>
  new Date(time.getFullYear(), time.getMonth(), time.getDate() - days, 12);
