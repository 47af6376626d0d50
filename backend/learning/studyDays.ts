import type { Database } from 'better-sqlite3';

/** The days on which a learner did something, in Tehran's calendar, and for how long. */
export const studyDayTable = `
  create table if not exists study_day (
    user_id text not null,
    day text not null,
    seconds integer not null,
    primary key (user_id, day)
  ) without rowid;
`;

interface Streak {
  currentCount: number;
  longestCount: number;
  freezesAvailable: number;
  /** Without a step today the streak is over tomorrow. */
  atRisk: boolean;
  advancedToday: boolean;
  /** A freeze stands in for the latest missed day. */
  freezeConsumed: boolean;
  lastActiveDate: string | null;
  /** The last day on which the streak can still be kept. */
  aliveUntil: string | null;
}

const DAY_MS = 86_400_000;
const FIRST_FREEZES = 1;
const MOST_FREEZES = 2;
const DAYS_FOR_A_FREEZE = 7;

/** Adds study time to today; call it for every review, watched stretch and step of a path. */
export function recordStudy(db: Database, userId: string, now: Date, seconds: number): void {
  db.prepare(
    `insert into study_day (user_id, day, seconds) values (?, ?, ?)
     on conflict do update set seconds = seconds + excluded.seconds`,
  ).run(userId, tehranDay(now), seconds);
}

export function readStreak(db: Database, userId: string, now: Date): Streak {
  const days = db.prepare('select day from study_day where user_id = ? order by day').pluck().all(userId) as string[];
  return streakOf(days, tehranDay(now));
}

export function minutesStudiedToday(db: Database, userId: string, now: Date): number {
  const seconds = db
    .prepare('select seconds from study_day where user_id = ? and day = ?')
    .pluck()
    .get(userId, tehranDay(now));
  return Math.ceil(Number(seconds ?? 0) / 60);
}

/** Walks through the study days, oldest first. Every seventh day in a row earns a freeze, a missed day takes one. */
export function streakOf(days: string[], today: string): Streak {
  let currentCount = 0;
  let longestCount = 0;
  let freezes = FIRST_FREEZES;
  let missed = 0;
  let last: string | undefined;
  for (const day of days) {
    missed = last ? daysBetween(last, day) - 1 : 0;
    if (missed > freezes) currentCount = 0;
    else freezes -= missed;
    currentCount += 1;
    if (currentCount % DAYS_FOR_A_FREEZE === 0) freezes = Math.min(MOST_FREEZES, freezes + 1);
    longestCount = Math.max(longestCount, currentCount);
    last = day;
  }

  const advancedToday = last === today;
  if (last && !advancedToday) missed = daysBetween(last, today) - 1;
  if (!last || (!advancedToday && missed > freezes)) {
    return {
      currentCount: 0,
      longestCount,
      freezesAvailable: freezes,
      atRisk: false,
      advancedToday: false,
      freezeConsumed: false,
      lastActiveDate: last ?? null,
      aliveUntil: null,
    };
  }
  const freezesAvailable = advancedToday ? freezes : freezes - missed;
  return {
    currentCount,
    longestCount,
    freezesAvailable,
    atRisk: !advancedToday && freezesAvailable === 0,
    advancedToday,
    freezeConsumed: missed > 0 && currentCount > 1,
    lastActiveDate: last,
    aliveUntil: addDays(last, 1 + freezes),
  };
}

export function tehranDay(time: Date): string {
  return tehranDate.format(time);
}

const tehranDate = new Intl.DateTimeFormat('en-CA', { timeZone: 'Asia/Tehran', dateStyle: 'short' });

export const tehranDayStart = (time: Date) => new Date(`${tehranDay(time)}T00:00:00+03:30`);

export const addDays = (day: string, count: number) =>
  new Date(Date.parse(day) + count * DAY_MS).toISOString().slice(0, 10);

const daysBetween = (from: string, to: string) => Math.round((Date.parse(to) - Date.parse(from)) / DAY_MS);
