/*
 * Checks widget state, launcher icon and reminder against one another for the same snapshot and
 * moment, so that a change to one that breaks their agreement shows up here. Each row gives a time
 * in Tehran, changes to the base snapshot and the three expected results.
 */
import { appIconSchedule } from '@/widget/model/appIconSchedule';
import type { WidgetSnapshot } from '@/widget/model/widgetRecords';
import { deriveWidgetState } from '@/widget/model/widgetState';
import { streakReminder } from './streakReminder';

/**
 * A streak of 7, last fed on March 9 with nothing to prolong it: March 10 is its last day, and the
 * reminder falls at 23:00.
 */
const SNAPSHOT: WidgetSnapshot = {
  v: 2,
  userId: 'u1',
  asOfMs: 0,
  streak: 7,
  freezes: 0,
  localDoneDay: null,
  lastActiveDate: '2025-03-09',
  aliveUntil: null,
  hasChallenge: true,
  target: null,
  clockOffsetMs: 0,
  writtenAt: 0,
};
const MINUTE = 60_000;

// What widget, launcher icon and reminder say of the same streak at the same moment, in Tehran's time of March 2025.
it.each<[string, Partial<WidgetSnapshot>, string, string, string | null]>([
  ['10T15:00', {}, 'PENDING', 'default', '10T23:00'],
  ['10T17:59', {}, 'PENDING', 'default', '10T23:00'],
  ['10T18:00', {}, 'AT_RISK', 'worried', '10T23:00'],
  ['10T23:30', {}, 'AT_RISK', 'worried', null],
  ['11T00:00', {}, 'BROKEN', 'default', null],
  ['09T12:00', {}, 'DONE_TODAY', 'default', '10T23:00'],
  ['09T23:59', { aliveUntil: '2025-03-09' }, 'DONE_TODAY', 'default', '10T23:00'],
  ['11T12:00', { aliveUntil: '2025-03-12' }, 'FROZEN', 'default', '12T23:00'],
  ['12T18:00', { aliveUntil: '2025-03-12' }, 'AT_RISK', 'worried', '12T23:00'],
  ['10T17:58', { clockOffsetMs: 2 * MINUTE }, 'AT_RISK', 'worried', '10T22:58'],
  ['10T12:00', { streak: 0 }, 'PENDING', 'default', null],
  ['10T12:00', { lastActiveDate: null }, 'NO_CHALLENGE', 'default', null],
])('on March %s with %j', (time, changes, state, icon, reminder) => {
  const snapshot = { ...SNAPSHOT, ...changes };
  // The offset is written out, so the result does not depend on the time zone of the machine.
  const now = Date.parse(`2025-03-${time}:00+03:30`);
  expect(deriveWidgetState(snapshot, now).state).toBe(state);
  expect(appIconSchedule(snapshot, now)[0]?.icon).toBe(icon);
  const planned = streakReminder(snapshot, now)?.at ?? null;
  // 23:00 in Tehran is 19:30 UTC; adding 210 minutes makes the ISO text read 23:00, and the slice
  // keeps "10T23:00". A clock offset of two minutes gives 22:58 on the device. Null passes through
  // unchanged.
  expect(planned && new Date(planned + 210 * MINUTE).toISOString().slice(8, 16)).toBe(reminder);
});
