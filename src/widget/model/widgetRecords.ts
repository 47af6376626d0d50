import { isDay, type TehranDay } from './tehranDay';

export const WIDGET_SNAPSHOT_VERSION = 2;
export const WIDGET_LEITNER_VERSION = 1;
export const WIDGET_LEITNER_MAX_UPCOMING = 500;

/** What a tap on the widget opens. */
export type WidgetTarget =
  { kind: 'day'; challengeId: string; dayIndex: number } | { kind: 'mission'; nodeId: string; challengeId: string };

/** The learner's streak as this device knows it: all that the widget, the launcher icon and the evening reminder ask. */
export interface WidgetSnapshot {
  v: typeof WIDGET_SNAPSHOT_VERSION;
  userId: string;
  /** The server's time at which the streak was so. */
  asOfMs: number;
  streak: number;
  freezes: number;
  /** The day of a mission that no answer of the server has confirmed yet. */
  localDoneDay: TehranDay | null;
  lastActiveDate: TehranDay | null;
  /** The last day on which the streak lives without a new mission; null stands for the day after `lastActiveDate`. */
  aliveUntil: TehranDay | null;
  /** The learner is in a challenge of which something is left. */
  hasChallenge: boolean;
  target: WidgetTarget | null;
  /** The server's clock minus the device's. */
  clockOffsetMs: number;
  writtenAt: number;
}

/** What the widget needs of the flashcards, in the device's time. */
export interface WidgetLeitnerRecord {
  v: typeof WIDGET_LEITNER_VERSION;
  userId: string;
  /** Whether Nok accompanies the reviews. */
  nokEnabled: boolean;
  dueNow: number;
  /** When further cards fall due, ascending. */
  upcoming: number[];
  writtenAt: number;
  lastReviewedAt: number | null;
}

/** Null for what is no snapshot of this version. */
export function parseWidgetSnapshot(input: unknown): WidgetSnapshot | null {
  const record = toRecord(input);
  if (record?.v !== WIDGET_SNAPSHOT_VERSION) return null;
  const { userId, asOfMs, streak, lastActiveDate, aliveUntil, hasChallenge } = record;
  if (!isId(userId) || !isNumber(asOfMs) || !isCount(streak) || typeof hasChallenge !== 'boolean') return null;
  if (!isDayOrNull(lastActiveDate) || !isDayOrNull(aliveUntil)) return null;
  return {
    v: WIDGET_SNAPSHOT_VERSION,
    userId,
    asOfMs,
    streak: Math.floor(streak),
    freezes: isCount(record.freezes) ? Math.floor(record.freezes) : 0,
    localDoneDay: isDay(record.localDoneDay) ? record.localDoneDay : null,
    lastActiveDate,
    aliveUntil,
    hasChallenge,
    target: parseTarget(record.target),
    clockOffsetMs: isNumber(record.clockOffsetMs) ? record.clockOffsetMs : 0,
    writtenAt: isNumber(record.writtenAt) ? record.writtenAt : 0,
  };
}

/** Null for what is no record of this version. */
export function parseWidgetLeitner(input: unknown): WidgetLeitnerRecord | null {
  const record = toRecord(input);
  if (record?.v !== WIDGET_LEITNER_VERSION || !isId(record.userId) || !isCount(record.dueNow)) return null;
  const upcoming: unknown[] = Array.isArray(record.upcoming) ? record.upcoming : [];
  return {
    v: WIDGET_LEITNER_VERSION,
    userId: record.userId,
    nokEnabled: record.nokEnabled !== false,
    dueNow: Math.floor(record.dueNow),
    upcoming: upcoming.filter(isNumber).slice(0, WIDGET_LEITNER_MAX_UPCOMING),
    writtenAt: isNumber(record.writtenAt) ? record.writtenAt : 0,
    lastReviewedAt: isNumber(record.lastReviewedAt) ? record.lastReviewedAt : null,
  };
}

function parseTarget(input: unknown): WidgetTarget | null {
  const target = isObject(input) ? input : {};
  const { kind, challengeId, dayIndex, nodeId } = target;
  if (typeof challengeId !== 'string') return null;
  if (kind === 'day' && isNumber(dayIndex) && Number.isInteger(dayIndex)) return { kind, challengeId, dayIndex };
  if (kind === 'mission' && typeof nodeId === 'string') return { kind, nodeId, challengeId };
  return null;
}

function toRecord(input: unknown): Record<string, unknown> | null {
  if (typeof input !== 'string') return isObject(input) ? input : null;
  try {
    const value: unknown = JSON.parse(input);
    return isObject(value) ? value : null;
  } catch {
    return null;
  }
}

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
const isId = (value: unknown): value is string => typeof value === 'string' && value !== '';
const isNumber = (value: unknown): value is number => Number.isFinite(value);
const isCount = (value: unknown): value is number => isNumber(value) && value >= 0;
const isDayOrNull = (value: unknown): value is TehranDay | null => value === null || isDay(value);
