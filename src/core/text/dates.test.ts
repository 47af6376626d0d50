/*
 * Holds the date and number writers to fixed texts, whatever the engine can do. Some tests put a
 * spy over Intl and load the module afresh, so that its fallback has to write the text.
 */
import { daysBetween, formatAppDate, formatJalaliDate, formatTehranDayMonth, localDateKey } from './dates';
import { gregorianToJalali } from './jalali';
import { formatAppInteger } from './numbers';

afterEach(() => jest.restoreAllMocks());

// For 20 March 2025, k is -1, and since 1403 was a leap year it becomes 179: month 7 + 5, day 29 +
// 1.
it.each([
  [2026, 3, 20, '1404-12-29'],
  [2026, 3, 21, '1405-1-1'],
  [2025, 3, 20, '1403-12-30'],
  [2025, 3, 21, '1404-1-1'],
  [2024, 3, 19, '1402-12-29'],
  [1979, 2, 11, '1357-11-22'],
  [2026, 9, 22, '1405-6-31'],
  [2026, 9, 23, '1405-7-1'],
])('%i-%i-%i is %s', (year, month, day, jalali) => {
  const { jy, jm, jd } = gregorianToJalali(year, month, day);
  expect(`${jy}-${jm}-${jd}`).toBe(jalali);
});

it('refuses years beyond the calendar’s table', () => {
  // 3799 - 621 is 3178, the table's last entry, which is itself excluded.
  expect(() => gregorianToJalali(3799, 6, 1)).toThrow('Invalid Jalaali year 3178');
});

/**
 * Kept before a spy takes its place; otherwise the Gregorian engine below would call itself
 * without end.
 */
const { DateTimeFormat } = Intl;

it.each<[string, ((...asked: ConstructorParameters<typeof DateTimeFormat>) => Intl.DateTimeFormat) | null]>([
  ['knows the Persian calendar', null],
  ['writes Gregorian years', (_locale, form) => new DateTimeFormat('fa-IR-u-ca-gregory', form)],
  [
    'knows no such locale',
    () => {
      throw new RangeError('Incorrect locale information provided');
    },
  ],
])('a Persian date reads the same on a phone whose engine %s', (_, engine) => {
  // A writer keeps its formatter once made, so only a fresh copy of the module meets the engine
  // put in place here.
  jest.resetModules();
  if (engine) jest.spyOn(Intl, 'DateTimeFormat').mockImplementation(engine);
  const dates = jest.requireActual<typeof import('./dates')>('./dates');
  expect(dates.formatAppDate('2026-03-20T12:00:00Z', 'fa')).toBe('۲۹ اسفند ۱۴۰۴');
  expect(dates.formatJalaliDate(Date.UTC(2026, 2, 21))).toBe('۱ فروردین ۱۴۰۵');
});

it('takes the day from UTC for dates, and from Tehran for days of the month', () => {
  // Tehran is 3.5 hours ahead: 21:00 becomes 00:30 on the 17th, while 20:29 below becomes 23:59 on
  // the 16th.
  const beforeMidnightInUtc = '2026-12-16T21:00:00Z';
  expect(formatAppDate(beforeMidnightInUtc, 'en')).toBe('December 16, 2026');
  expect(formatTehranDayMonth(beforeMidnightInUtc, 'en')).toBe('December 17');
  expect(formatTehranDayMonth(beforeMidnightInUtc, 'fa')).toBe('۲۶ آذر');
  expect(formatTehranDayMonth('2026-12-16T20:29:00Z', 'fa')).toBe('۲۵ آذر');
});

it.each(['', 'not a date'])('gives %p back', (text) => {
  expect([
    formatAppDate(text, 'en'),
    formatAppDate(text, 'fa'),
    formatJalaliDate(text),
    formatTehranDayMonth(text, 'fa'),
  ]).toEqual([text, text, text, text]);
});

it('writes numbers in the digits of the language', () => {
  // Because of this separator, formatByTable strips all but the digits from a year.
  expect(formatAppInteger(12345, 'fa')).toBe('۱۲٬۳۴۵');
  expect(formatAppInteger(12345, 'en')).toBe('12345');
});

it('writes plain digits where the platform has no Persian ones', () => {
  jest.resetModules();
  jest.spyOn(Intl, 'NumberFormat').mockImplementation(() => {
    throw new RangeError('Incorrect locale information provided');
  });
  const numbers = jest.requireActual<typeof import('./numbers')>('./numbers');
  expect(numbers.formatAppInteger(12345, 'fa')).toBe('12345');
});

it('counts whole days, whatever the clocks do', () => {
  expect(localDateKey(new Date(2025, 2, 5, 23, 59))).toBe('2025-03-05');
  expect(daysBetween('2024-02-28', '2024-03-01')).toBe(2);
  expect(daysBetween('2024-03-01', '2024-2-28')).toBe(-2);
  // A zero month counts as no date; Date.UTC would otherwise roll it back into December 2023.
  for (const key of ['', '2024-00-10', 'yesterday']) expect(daysBetween(key, '2024-03-01')).toBe(0);
});
