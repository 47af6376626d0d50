/*
 * Pins down the rules of the day that the widget and the launcher icon share: when Tehran's day
 * turns, which state a snapshot yields at a given hour, which pose follows from it and when the
 * icon changes. The cases vary one base snapshot around a fixed day, and pass the time in as an
 * argument, so nothing depends on the real clock.
 */
import { appIconSchedule } from './appIconSchedule';
import { daysSince1970, diffDays, shiftDay, tehranDayIso, tehranTime, usableClockOffset } from './tehranDay';
import type { WidgetSnapshot } from './widgetRecords';
import { deriveWidgetState, mayLiveOn, nokPose } from './widgetState';

const TODAY = '2025-03-10';
const HOUR = 3_600_000;
const WEEK = 7 * 24 * HOUR;

/**
 * Last active yesterday with `aliveUntil` null, so today is the last day on which this streak
 * lives: PENDING before 18:00 and AT_RISK from then on. Each case overrides only what it is about.
 */
const snapshot = (changes: Partial<WidgetSnapshot>): WidgetSnapshot => ({
  v: 2,
  userId: 'u1',
  asOfMs: 0,
  streak: 7,
  freezes: 0,
  localDoneDay: null,
  lastActiveDate: shiftDay(TODAY, -1),
  aliveUntil: null,
  hasChallenge: true,
  target: { kind: 'day', challengeId: 'c1', dayIndex: 2 },
  clockOffsetMs: 0,
  writtenAt: 0,
  ...changes,
});

describe("Tehran's days", () => {
  it('turn at half past eight in the evening, UTC', () => {
    // Tehran is 3.5 hours ahead of UTC, so its midnight falls at 20:30 UTC. The two instants lie
    // one millisecond apart, on either side of it.
    expect(tehranDayIso(Date.parse('2025-03-09T20:29:59.999Z'))).toBe('2025-03-09');
    expect(tehranDayIso(Date.parse('2025-03-09T20:30:00.000Z'))).toBe('2025-03-10');
    expect(new Date(tehranTime('2025-03-11', 0)).toISOString()).toBe('2025-03-10T20:30:00.000Z');
  });

  it('are counted across months, years and leap days', () => {
    expect(shiftDay('2024-02-28', 1)).toBe('2024-02-29');
    expect(shiftDay('2025-01-01', -1)).toBe('2024-12-31');
    expect(diffDays('2024-02-28', '2024-03-01')).toBe(2);
    expect(daysSince1970('1970-01-02')).toBe(1);
    expect(daysSince1970('2 January')).toBeNaN();
  });

  it('follow the server by at most a week', () => {
    // An offset beyond a week is dropped to 0, not cut back to a week.
    expect([WEEK, -WEEK, WEEK + 1, NaN, undefined].map(usableClockOffset)).toEqual([WEEK, -WEEK, 0, 0, 0]);
  });
});

describe('the state of the day', () => {
  // The hour matters only on the last living day: with `aliveUntil` on the 11th there is still a
  // day left on the 10th, so 23:59 is FROZEN and not AT_RISK. A streak last active on the 8th
  // lives through the 9th, which makes the 10th its day 0 without it. An offset of 3 hours turns
  // 16:00 into 19:00 and so into danger, while one of 8 days is ignored and leaves 16:00 as it is.
  it.each<[string, Partial<WidgetSnapshot>, string, object]>([
    ['done', { lastActiveDate: TODAY }, '12:00', { state: 'DONE_TODAY', streak: 7 }],
    ['done, the server a day ahead', { lastActiveDate: shiftDay(TODAY, 1) }, '12:00', { state: 'DONE_TODAY' }],
    ['to be done', {}, '17:59', { state: 'PENDING', streak: 7, hasMission: true }],
    ['in danger from six on', {}, '18:00', { state: 'AT_RISK', streak: 7 }],
    ['saved by a freeze', { lastActiveDate: '2025-03-08', aliveUntil: TODAY }, '17:59', { state: 'FROZEN', streak: 7 }],
    ['in danger after a freeze', { lastActiveDate: '2025-03-08', aliveUntil: TODAY }, '18:00', { state: 'AT_RISK' }],
    ['frozen until tomorrow', { lastActiveDate: '2025-03-07', aliveUntil: '2025-03-11' }, '23:59', { state: 'FROZEN' }],
    ['lost', { lastActiveDate: '2025-03-08' }, '00:00', { state: 'BROKEN', streak: 0, brokenDay: 0 }],
    ['not begun', { lastActiveDate: null }, '12:00', { state: 'NO_CHALLENGE', streak: 0, target: null }],
    ['without a challenge', { hasChallenge: false }, '12:00', { state: 'PENDING', target: null, hasMission: false }],
    ['late by the server only', { clockOffsetMs: 3 * HOUR }, '16:00', { state: 'AT_RISK' }],
    ['early with a clock that is wrong', { clockOffsetMs: 8 * 24 * HOUR }, '16:00', { state: 'PENDING' }],
  ])('%s', (_, changes, time, expected) => {
    const now = Date.parse(`${TODAY}T${time}:00+03:30`);
    expect(deriveWidgetState(snapshot(changes), now)).toMatchObject({ today: TODAY, ...expected });
  });

  it('leaves the streak as it was told, where something was done since', () => {
    const now = tehranTime(TODAY, 12);
    // The server spoke at 20:00 on the 5th, so by its word the streak lived through the 6th. On
    // the 10th that is four days past, and only `mayLiveOn` can keep it from being BROKEN.
    const told = snapshot({ lastActiveDate: '2025-03-05', asOfMs: tehranTime('2025-03-05', 20) });
    const stateAfter = (reviewedAt: number | null, changes: Partial<WidgetSnapshot> = {}) => {
      const stored = { ...told, ...changes };
      return deriveWidgetState(stored, now, mayLiveOn(stored, reviewedAt));
    };
    // An hour before the server spoke, so its answer already took this review into account.
    expect(stateAfter(tehranTime('2025-03-05', 19))).toMatchObject({ state: 'BROKEN' });
    // Further cards of a day that counts already keep nothing alive.
    expect(stateAfter(tehranTime('2025-03-05', 21))).toMatchObject({ state: 'BROKEN' });
    // Later than the server's word and on a day other than `lastActiveDate`, so the streak may
    // have been kept. It shows as PENDING and not FROZEN, though the last active day is five days
    // back.
    expect(stateAfter(tehranTime('2025-03-09', 12))).toMatchObject({ state: 'PENDING', streak: 7 });
    // An unconfirmed mission is enough by itself, whatever its day and without any review.
    expect(stateAfter(null, { localDoneDay: '2025-03-05' })).toMatchObject({ state: 'PENDING', streak: 7 });
  });

  it('is unknown without data', () => {
    const state = deriveWidgetState(null, tehranTime(TODAY, 12));
    expect(state).toEqual({ state: 'NO_DATA', streak: 0, today: TODAY, target: null, hasMission: false });
  });

  it.each([
    [1, 'sad'],
    [2, 'longing'],
    [4, 'sulk'],
    [7, 'angry'],
    [14, 'angry'],
  ])('finds Nok, %i days after the last one, %s', (days, pose) => {
    // `brokenDay` is one less than the days since `aliveUntil`: 1 gives 0 and 'sad', 4 gives 3 and
    // 'sulk', 7 gives 6 and 'angry'. 14 gives 13, whose stage is 'off', which `nokPose` turns back
    // into 'angry' for the widget.
    const state = deriveWidgetState(snapshot({ aliveUntil: shiftDay(TODAY, -days) }), tehranTime(TODAY, 12));
    expect(nokPose(state)).toBe(pose);
  });
});

describe("the launcher icon's timetable", () => {
  // Shifts the instant by Tehran's offset and prints it as UTC, which reads as local time there.
  // The slice drops the year and the milliseconds, and a time of 0 stands for the icon that
  // applies at once.
  const inTehran = (at: number) => (at === 0 ? 'now' : new Date(at + 3.5 * HOUR).toISOString().slice(5, 19));
  const timetable = (hour: number, changes: Partial<WidgetSnapshot> | null, reviewedToday?: boolean) =>
    appIconSchedule(changes && snapshot(changes), tehranTime(TODAY, hour), reviewedToday)
      .slice(0, 4)
      .map(({ at, icon }) => `${inTehran(at)} ${icon}`);

  it('counts from the day after tomorrow without a streak', () => {
    // Asked on the 10th, the first sad day is the 12th. The later stages keep the gaps of
    // `ABSENCE_STAGES`: one day on for 'longing', three for 'sulk'. A streak lost long ago gives
    // the same timetable as no snapshot.
    const expected = ['now default', '03-12T00:00:30 sad', '03-13T00:00:30 longing', '03-15T00:00:30 sulk'];
    expect(timetable(10, null)).toEqual(expected);
    expect(timetable(10, { lastActiveDate: '2025-03-01' })).toEqual(expected);
    expect(appIconSchedule(null, tehranTime(TODAY, 10)).map(({ icon }) => icon)).toEqual([
      'default',
      'sad',
      'longing',
      'sulk',
      'angry',
      'off',
    ]);
  });

  it('worries on the evening of the last day, unless cards were reviewed on it', () => {
    expect(timetable(10, { lastActiveDate: TODAY, aliveUntil: '2025-03-12' })).toEqual([
      'now default',
      '03-12T18:00:30 worried',
      '03-13T00:00:30 sad',
      '03-14T00:00:30 longing',
    ]);
    // At 19:00 the evening has begun, so the worry applies at once. A review today takes it away,
    // whether it is already showing or still to come, but does not move the sad icon of the next
    // day.
    expect(timetable(19, {}).slice(0, 2)).toEqual(['now worried', '03-11T00:00:30 sad']);
    expect(timetable(19, {}, true).slice(0, 2)).toEqual(['now default', '03-11T00:00:30 sad']);
    expect(timetable(10, {}, true).slice(0, 2)).toEqual(['now default', '03-11T00:00:30 sad']);
  });

  it("stands in the device's time", () => {
    // The server is 300,000 ms, or five minutes, ahead, so its 18:00:30 comes when the device
    // reads 17:55:30.
    expect(timetable(10, { clockOffsetMs: 300_000 }).slice(0, 2)).toEqual(['now default', '03-10T17:55:30 worried']);
  });
});
