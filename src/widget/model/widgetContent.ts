import { LEITNER_BACKLOG_THRESHOLD, LEITNER_SHORT_SESSIONS } from '@/leitner/model/hub';
import { daysSince1970, tehranDayIso, type TehranDay } from './tehranDay';
import type { WidgetLeitnerRecord, WidgetTarget } from './widgetRecords';
import { nokPose, type NokPose, type WidgetState, type WidgetStateName } from './widgetState';

/** What a widget of any size shows and opens. */
export interface CommonWidgetState {
  derived: WidgetState;
  review: WidgetReviewLine | null;
  cheer: WidgetCheer | null;
  uri: string;
}

/** Cards that wait take the place of the day's message. */
export interface WidgetReviewLine {
  message: string;
  button: string;
  pose: NokPose;
  /** The most cards of the review, if it is a short one. */
  limit: number | null;
}

/** Praise for today's review, while the mission is still to come. */
interface WidgetCheer {
  pose: NokPose;
  message: string;
}

export type Flame = 'off' | 'lit' | 'bright' | 'frozen';

interface WidgetLayout {
  arrangement: 'row' | 'compact' | 'stack';
  /** In dp, like every size here. */
  nokSize: number;
  glowSize: number;
}

// The widget speaks Persian whatever the app's language is: it is drawn while the app does not run.
export const WIDGET_BUTTON_LABEL = 'شروع';
export const WIDGET_BRAND = 'نوکا';
const WIDGET_DAYS_LABEL = 'روز';

export const WIDGET_SOURCE_PARAM = 'src';
export const WIDGET_SOURCE_VALUE = 'widget';
export const WIDGET_STATE_PARAM = 'ws';

/** They take turns, a day each; without a mission only those that promise none. */
const WIDGET_MESSAGES: Record<WidgetStateName, readonly string[]> = {
  DONE_TODAY: ['🔥 {n} روز پشت\u200cسرهم! فردا می\u200cبینمت', 'امروز هم انجام شد 👏'],
  PENDING: ['ماموریت امروز آماده\u200cست، فقط ۱۰ دقیقه', 'نوک منتظرته 👀'],
  AT_RISK: ['استریک {n} روزه\u200cت در خطره! هنوز وقت داری', 'تا آخر امشب فرصت داری 🔥'],
  FROZEN: ['یخ\u200cزدگی استریکت رو نگه داشت. امروز ادامه بدیم؟', 'دیروز جا موند، ولی استریک {n} روزه\u200cت سالمه'],
  BROKEN: ['دلم برات تنگ شده… از امروز دوباره شروع کنیم؟', 'یه ماموریت کوتاه، یه شروع تازه'],
  NO_DATA: ['بزن تا با نوک شروع کنیم'],
  NO_CHALLENGE: ['اولین چالشت رو با نوک شروع کن'],
};

const MISSION = 'ماموریت';

const WIDGET_ABSENCE_MESSAGES: Partial<Record<NokPose, readonly string[]>> = {
  longing: ['دلم برات یه ذره شده… کجایی؟ 🥺', 'چند روزه چشمم به دره، بیا دیگه'],
  sulk: ['همف! من قهرم… یه ماموریت بیا آشتی کنیم', 'چند روزه سراغمو نگرفتی 😤'],
  angry: ['خیلی وقته نیومدی! عصبانی\u200cام 😠', 'دود از آنتنم بلند شده! بیا یه ماموریت بزنیم'],
};

const REVIEWED: WidgetCheer = { pose: 'happy', message: 'مرور امروز تیک خورد! بریم سراغ مأموریت؟' };
const CHEERS: Partial<Record<WidgetStateName, WidgetCheer>> = {
  PENDING: REVIEWED,
  FROZEN: REVIEWED,
  AT_RISK: { pose: 'wink', message: 'مرسی که مرور کردی! فقط مأموریت امروز مونده' },
  BROKEN: { pose: 'wink', message: 'برگشتی! با یه مأموریت زنجیره رو از نو بسازیم' },
};

const FLAMES: Partial<Record<WidgetStateName, Flame>> = {
  DONE_TODAY: 'bright',
  FROZEN: 'frozen',
  BROKEN: 'off',
  NO_CHALLENGE: 'off',
};

/** What stands on the widget, whichever way it is drawn. */
export function widgetContent({ derived, review, cheer }: CommonWidgetState) {
  const { state, streak } = derived;
  const pose = review?.pose ?? cheer?.pose ?? nokPose(derived);
  return {
    pose,
    message: review?.message ?? cheer?.message ?? widgetMessage(derived, pose),
    showButton: state !== 'DONE_TODAY' || review !== null,
    buttonLabel: review?.button ?? widgetButtonLabel(derived),
    showStreakPill: state !== 'NO_DATA',
    streakText: `${toPersianDigits(streak)} ${WIDGET_DAYS_LABEL}`,
    fire: FLAMES[state] ?? 'lit',
  };
}

/** By the widget's size; a launcher that does not know it yet says 0. */
export function widgetLayout(width: number, height: number): WidgetLayout {
  const w = width > 0 ? width : 110;
  const h = height > 0 ? height : 110;
  if (w >= 200 && w >= 1.25 * h) return layout('row', clamp(52, 84, h - 62), 1.15);
  if (h < 200 || w < 120) return layout('compact', clamp(56, 96, h - 68), 1.45);
  const room = Math.min(h - 24 - 130, w - 24) / 1.45;
  return layout('stack', Math.round(clamp(56, 110, room)), 1.45);
}

const toPersianDigits = (value: unknown): string =>
  String(value).replace(/[0-9]/g, (digit) => '۰۱۲۳۴۵۶۷۸۹'.charAt(Number(digit)));

function widgetMessage({ state, streak, today, hasMission }: WidgetState, pose: NokPose): string {
  const all = (state === 'BROKEN' && WIDGET_ABSENCE_MESSAGES[pose]) || WIDGET_MESSAGES[state];
  const messages = hasMission ? all : all.filter((message) => !message.includes(MISSION));
  const turn = daysSince1970(today) || 0;
  const message = messages.at(turn % messages.length) ?? '';
  return message.replaceAll('{n}', toPersianDigits(streak));
}

const widgetButtonLabel = ({ target }: WidgetState): string =>
  target?.kind === 'day'
    ? `${WIDGET_BUTTON_LABEL} ${WIDGET_DAYS_LABEL} ${toPersianDigits(target.dayIndex + 1)}`
    : WIDGET_BUTTON_LABEL;

/** How many cards are due at a moment of the device's clock. */
function leitnerDueAt({ dueNow, upcoming }: WidgetLeitnerRecord, ms: number): number {
  const firstLater = upcoming.findIndex((dueAt) => dueAt > ms);
  return dueNow + (firstLater < 0 ? upcoming.length : firstLater);
}

/** The mission comes first: cards are offered only when there is none to do. */
export function leitnerWidgetLine(
  { state, hasMission }: WidgetState,
  record: WidgetLeitnerRecord | null,
  userId: string | null,
  nowMs: number,
): WidgetReviewLine | null {
  if (hasMission && state !== 'DONE_TODAY' && state !== 'NO_CHALLENGE') return null;
  if (!record?.nokEnabled || record.userId !== userId) return null;
  const due = leitnerDueAt(record, nowMs);
  if (due <= 0) return null;
  if (due > LEITNER_BACKLOG_THRESHOLD) {
    const limit = LEITNER_SHORT_SESSIONS[0];
    const count = toPersianDigits(limit);
    return { message: `امروز فقط ${count} تا، باشه؟`, button: `${count} تا مرور`, pose: 'wink', limit };
  }
  const message = due === 1 ? 'یه کارت منتظرمونه' : `${toPersianDigits(due)} تا کارت منتظرمونه`;
  return { message, button: 'مرور', pose: 'idle', limit: null };
}

export const reviewedOnDay = (
  record: WidgetLeitnerRecord | null,
  userId: string | null,
  day: TehranDay,
  offsetMs: number,
): boolean =>
  !!record &&
  record.lastReviewedAt !== null &&
  record.userId === userId &&
  tehranDayIso(record.lastReviewedAt + offsetMs) === day;

export const reviewCheer = (
  { state, today, hasMission }: WidgetState,
  record: WidgetLeitnerRecord | null,
  userId: string | null,
  offsetMs: number,
): WidgetCheer | null => (hasMission && reviewedOnDay(record, userId, today, offsetMs) && CHEERS[state]) || null;

/** The link that a tap on the widget opens. */
export function widgetDeepLink(
  state: WidgetStateName,
  target: WidgetTarget | null,
  review?: { limit: number | null },
): string {
  const { path, params } = review
    ? { path: 'review', params: review.limit ? { limit: review.limit } : {} }
    : destination(state, target);
  const all = { ...params, [WIDGET_SOURCE_PARAM]: WIDGET_SOURCE_VALUE, [WIDGET_STATE_PARAM]: state };
  const query = Object.entries(all).map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
  return `vuzozez://${path}?${query.join('&')}`;
}

function destination(state: WidgetStateName, target: WidgetTarget | null): { path: string; params: object } {
  if (state === 'NO_DATA') return { path: '', params: {} };
  if (!target) return { path: 'path', params: {} };
  const { kind, challengeId } = target;
  return kind === 'day'
    ? { path: 'path-day', params: { challengeId, dayIndex: target.dayIndex } }
    : { path: 'path-mission', params: { nodeId: target.nodeId, challengeId } };
}

const layout = (arrangement: WidgetLayout['arrangement'], nokSize: number, glow: number): WidgetLayout => ({
  arrangement,
  nokSize,
  // A product like 1.15 x 70 is a hair below 80.5.
  glowSize: Math.round(Number((glow * nokSize).toFixed(6))),
});

const clamp = (low: number, high: number, value: number) => Math.max(low, Math.min(high, value));
