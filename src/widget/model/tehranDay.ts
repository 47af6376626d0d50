import { tehranDay, TEHRAN_OFFSET_MS } from '@/core/text/dates';

/** A day of Tehran's calendar as YYYY-MM-DD. The learner's streak is counted in these, wherever the phone is. */
export type TehranDay = string;

const DAY_MS = 86_400_000;
/** A difference of more than a week is no wrong clock but a wrong answer. */
const MAX_CLOCK_OFFSET_MS = 7 * DAY_MS;
const DAY = /^\d{4}-\d{2}-\d{2}$/;

export const isDay = (value: unknown): value is TehranDay => typeof value === 'string' && DAY.test(value);

export const tehranDayIso: (ms: number) => TehranDay = tehranDay;

export const tehranHour = (ms: number): number => new Date(ms + TEHRAN_OFFSET_MS).getUTCHours();

/** Days since 1970; NaN for what is no day. */
export const daysSince1970 = (day: string): number =>
  isDay(day) ? Math.round(Date.parse(`${day}T00:00:00Z`) / DAY_MS) : NaN;

/** Positive when `to` is the later one. */
export const diffDays = (from: TehranDay, to: TehranDay): number => daysSince1970(to) - daysSince1970(from);

export const shiftDay = (day: TehranDay, days: number): TehranDay => toIsoDay((daysSince1970(day) + days) * DAY_MS);

/** The moment at which clocks in Tehran show this day, hour and minute. */
export const tehranTime = (day: TehranDay, hour: number, minute = 0): number =>
  daysSince1970(day) * DAY_MS + (hour * 60 + minute) * 60_000 - TEHRAN_OFFSET_MS;

/** How far the server's clock is ahead of the device's, or 0 where that can't be true. */
export const usableClockOffset = (offset: number | undefined): number =>
  offset !== undefined && Math.abs(offset) <= MAX_CLOCK_OFFSET_MS ? offset : 0;

const toIsoDay = (ms: number) => new Date(ms).toISOString().slice(0, 10);
