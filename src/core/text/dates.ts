import { gregorianToJalali } from './jalali';
import { formatAppInteger } from './numbers';

const PERSIAN_MONTHS = [
  'فروردین',
  'اردیبهشت',
  'خرداد',
  'تیر',
  'مرداد',
  'شهریور',
  'مهر',
  'آبان',
  'آذر',
  'دی',
  'بهمن',
  'اسفند',
];

/** Iran has kept one offset all year round since 2022. */
export const TEHRAN_OFFSET_MS = 12_600_000;
const DAY_MS = 86_400_000;

/** Writes dates in one form, as they are in UTC. A phone makes a formatter slowly, so it is made once. */
export function dateWriter(locale: string, form: Intl.DateTimeFormatOptions): (date: Date) => string {
  let formatter: Intl.DateTimeFormat | undefined;
  return (date) => (formatter ??= new Intl.DateTimeFormat(locale, { ...form, timeZone: 'UTC' })).format(date);
}

const writeDay = dateWriter('en-US', { year: 'numeric', month: 'long', day: 'numeric' });
const writePersianDay = dateWriter('fa-IR-u-ca-persian', { year: 'numeric', month: 'long', day: 'numeric' });
const writeDayAndMonth = dateWriter('en-US', { month: 'long', day: 'numeric' });

/** Day, month and year, by the UTC day; what is no date comes back as it is. */
export function formatAppDate(input: string | number, language: string): string {
  if (language === 'fa') return formatJalaliDate(input);
  const date = new Date(input);
  if (Number.isNaN(date.getTime())) return String(input);
  return writeDay(date);
}

/** Day, month and year of the Persian solar calendar, by the UTC day; what is no date comes back as it is. */
export function formatJalaliDate(input: string | number): string {
  const date = new Date(input);
  if (Number.isNaN(date.getTime())) return String(input);
  return formatByPlatform(date) ?? formatByTable(date);
}

/** The day of a moment in Tehran, as "2025-03-05". */
export const tehranDay = (time: number): string => new Date(time + TEHRAN_OFFSET_MS).toISOString().slice(0, 10);

/** The device's own date as "2025-03-05". */
export function localDateKey(date = new Date()): string {
  const twoDigits = (value: number) => String(value).padStart(2, '0');
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
}

/** Whole days from one date key to another; 0 when either is none. */
export function daysBetween(from: string, to: string): number {
  const [start, end] = [dayTime(from), dayTime(to)];
  return start === null || end === null ? 0 : Math.round((end - start) / DAY_MS);
}

/** Day and month of a moment in Tehran; what is no date comes back as it is. */
export function formatTehranDayMonth(input: string, language: string): string {
  const time = new Date(input).getTime();
  if (Number.isNaN(time)) return input;
  const inTehran = new Date(time + TEHRAN_OFFSET_MS);
  if (language === 'fa') return dayAndMonth(toJalali(inTehran));
  return writeDayAndMonth(inTehran);
}

function dayTime(key: string): number | null {
  const [year, month, day] = key.split('-').map(Number);
  return year && month && day ? Date.UTC(year, month - 1, day) : null;
}

/** Null where the platform does not know the Persian calendar: then it throws, or writes a Gregorian year. */
function formatByPlatform(date: Date): string | null {
  try {
    const text = writePersianDay(date);
    const year = /[0-9٠-٩۰-۹]{4}/.exec(text)?.[0];
    return year && toNumber(year) <= 1700 ? text : null;
  } catch {
    return null;
  }
}

function formatByTable(date: Date): string {
  const jalali = toJalali(date);
  const year = formatAppInteger(jalali.jy, 'fa').replace(/[^0-9۰-۹]/g, '');
  return `${dayAndMonth(jalali)} ${year}`;
}

const toJalali = (date: Date) => gregorianToJalali(date.getUTCFullYear(), date.getUTCMonth() + 1, date.getUTCDate());

const dayAndMonth = ({ jm, jd }: { jm: number; jd: number }) =>
  `${formatAppInteger(jd, 'fa')} ${PERSIAN_MONTHS[jm - 1] ?? ''}`;

/** Persian, Arabic and plain digits end in their own value in the last four bits. */
const toNumber = (digits: string) => Number([...digits].map((digit) => digit.charCodeAt(0) & 0xf).join(''));
