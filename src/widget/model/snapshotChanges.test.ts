/*
 * Checks how a widget snapshot changes when a server answers, when a mission is done offline and
 * when the server counts a mission. The builders make a streak, a server reading and a stored
 * snapshot, and each test overrides only what it is about. All days hang on one fixed Tehran date,
 * so the results do not depend on the clock of the machine.
 */
import type { PathStreak } from '@/api/shapes/paths';
import {
  applyLocalCompletion,
  applyServerCompletion,
  mergeServerSnapshot,
  snapshotFromServer,
  type ServerReading,
} from './snapshotChanges';
import { shiftDay, tehranTime } from './tehranDay';
import type { WidgetSnapshot } from './widgetRecords';

const TODAY = '2025-03-10';
const day = (offset: number) => shiftDay(TODAY, offset);
const NOON = tehranTime(TODAY, 12);

const streakOf = (currentCount: number, more: Partial<PathStreak> = {}): PathStreak => ({
  currentCount,
  longestCount: 20,
  freezesAvailable: 0,
  atRisk: false,
  advancedToday: false,
  freezeConsumed: false,
  ...more,
});
const readingOf = (streak: PathStreak, more: Partial<ServerReading> = {}): ServerReading => ({
  userId: 'u1',
  streak,
  missionDoneToday: false,
  hasChallenge: true,
  target: null,
  asOfMs: NOON,
  clockOffsetMs: 0,
  deviceNowMs: NOON,
  ...more,
});
/**
 * Built by the function under test, so it has the shape of a real server snapshot: streak 4, last
 * active yesterday, alive until tomorrow, one freeze.
 */
const stored = (changes: Partial<WidgetSnapshot> = {}): WidgetSnapshot => ({
  ...snapshotFromServer(readingOf(streakOf(4, { lastActiveDate: day(-1), aliveUntil: day(1), freezesAvailable: 1 }))),
  ...changes,
});

// A missing lastActiveDate means a server that does not send days, while null means a learner
// without history; only the first leads to a guess. Without aliveUntil it is the last active day
// plus one plus the freezes: today with 2 freezes gives day 3.
it.each<[string, PathStreak, boolean, Partial<WidgetSnapshot>]>([
  ['its days', streakOf(5, { lastActiveDate: day(-1), aliveUntil: day(3) }), false, { aliveUntil: day(3) }],
  ['freezes', streakOf(5, { lastActiveDate: day(0), freezesAvailable: 2 }), false, { aliveUntil: day(3) }],
  ['no history', streakOf(0, { lastActiveDate: null }), false, { lastActiveDate: null, aliveUntil: null }],
  ['only "done"', streakOf(5, { freezesAvailable: 1 }), true, { lastActiveDate: day(0), aliveUntil: day(2) }],
  ['only a count', streakOf(5), false, { lastActiveDate: day(-1), aliveUntil: day(0) }],
  ['nothing', streakOf(-1), false, { streak: 0, lastActiveDate: null, aliveUntil: null }],
])('reads a server that tells %s', (_, streak, missionDoneToday, expected) => {
  expect(snapshotFromServer(readingOf(streak, { missionDoneToday }))).toMatchObject(expected);
});

// Two missed days: last active on day -3, so days -2 and -1 cost both freezes and the streak still
// grows from 9 to 10. A broken streak starts again at 1 and spends no freeze.
it.each<[string, Partial<WidgetSnapshot>, Partial<WidgetSnapshot>]>([
  ['the next day', {}, { streak: 5, freezes: 1, aliveUntil: day(2) }],
  [
    'after two missed days',
    { lastActiveDate: day(-3), aliveUntil: day(0), freezes: 2, streak: 9 },
    { streak: 10, freezes: 0, aliveUntil: day(1) },
  ],
  [
    'after the streak broke',
    { lastActiveDate: day(-5), aliveUntil: day(-1) },
    { streak: 1, freezes: 1, aliveUntil: day(2) },
  ],
])('counts a mission done offline %s', (_, before, after) => {
  const next = applyLocalCompletion(stored(before), TODAY, NOON);
  expect(next).toMatchObject({ ...after, lastActiveDate: TODAY, localDoneDay: TODAY });
  // The same object, not an equal one: the sync compares by identity to skip a needless write.
  expect(applyLocalCompletion(next, TODAY, NOON + 1)).toBe(next);
});

it('keeps a mission done offline until the server can know it', () => {
  const done = applyLocalCompletion(stored(), TODAY, NOON)!;
  const read = (asOfMs: number, lastActiveDate: string) =>
    mergeServerSnapshot(done, snapshotFromServer(readingOf(streakOf(4, { lastActiveDate }), { asOfMs })));
  expect(read(NOON + 1, day(-1))).toMatchObject({ streak: 5, lastActiveDate: TODAY, localDoneDay: TODAY });
  // The mission's day and the whole next day protect the local streak; at midnight of day 2 the
  // server's 4 wins.
  expect(read(tehranTime(day(1), 23), day(-1))).toMatchObject({ streak: 5, localDoneDay: TODAY });
  expect(read(tehranTime(day(2), 0), day(-1))).toMatchObject({ streak: 4, localDoneDay: null });
  expect(read(NOON + 1, TODAY)).toMatchObject({ streak: 4, lastActiveDate: TODAY, localDoneDay: null });
  // An answer older than the stored state is dropped, even if it knows of the mission.
  expect(read(NOON - 1, TODAY)).toBe(done);
});

it("takes another learner's data over whole", () => {
  // Time 0 is older than the stored snapshot, so this passes only because the user is compared
  // before the time.
  const fresh = snapshotFromServer(readingOf(streakOf(0), { userId: 'u2', asOfMs: 0 }));
  expect(mergeServerSnapshot(stored(), fresh)).toBe(fresh);
});

it('follows the server after a mission that it has counted', () => {
  const told = streakOf(8, { lastActiveDate: TODAY, freezesAvailable: 1 });
  const counted = { streak: 8, lastActiveDate: TODAY, localDoneDay: null };
  expect(applyServerCompletion(stored(), told, TODAY, NOON)).toMatchObject({ ...counted, aliveUntil: day(2) });
  // Without days from the server the local rule sets today as last active, but the server's 0
  // freezes replace the stored one, so the streak lives until day 1 and not day 2.
  expect(applyServerCompletion(stored(), streakOf(8), TODAY, NOON)).toMatchObject({ ...counted, aliveUntil: day(1) });
  const newer = stored({ asOfMs: NOON + 1 });
  expect(applyServerCompletion(newer, told, TODAY, NOON)).toBe(newer);
  expect(applyServerCompletion(null, told, TODAY, NOON)).toBeNull();
});
