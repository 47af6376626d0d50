const DAY_MS = 86_400_000;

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

function dayTime(key: string): number | null {
  const [year, month, day] = key.split('-').map(Number);
  return year && month && day ? Date.UTC(year, month - 1, day) : null;
}
