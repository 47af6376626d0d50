/*
 * Checks what the widget says, shows and opens for a derived state: its size, message, button,
 * waiting cards, praise and link. The builders fill in a plain state and card record, and each
 * test changes only the fields that decide its case. Persian texts are compared literally, digits
 * included, since the number conversion is part of the result.
 */
import { shiftDay, tehranTime } from './tehranDay';
import type { WidgetLeitnerRecord, WidgetTarget } from './widgetRecords';
import type { WidgetState, WidgetStateName } from './widgetState';
import { leitnerWidgetLine, reviewCheer, widgetContent, widgetDeepLink, widgetLayout } from './widgetContent';

const TODAY = '2025-03-10';
const NOON = tehranTime(TODAY, 12);
const HOUR = 3_600_000;

const stateOf = (state: WidgetStateName, more: Partial<WidgetState> = {}): WidgetState => ({
  state,
  streak: 12,
  today: TODAY,
  target: null,
  hasMission: true,
  ...more,
});
const cards = (changes: Partial<WidgetLeitnerRecord>): WidgetLeitnerRecord => ({
  v: 1,
  userId: 'u1',
  nokEnabled: true,
  dueNow: 0,
  upcoming: [],
  writtenAt: 0,
  lastReviewedAt: null,
  ...changes,
});
const contentOf = (derived: WidgetState) => widgetContent({ derived, review: null, cheer: null, uri: '' });

// The cases sit on the edges between arrangements: 200 is exactly 1.25 x 160 and makes a row,
// while 161 needs 201.25 and falls to compact. Size 0 counts as 110 x 110, where 110 - 68 = 42 is
// raised to the minimum of 56. At 320 x 132, 1.15 x 70 must round as 80.5 to 81.
it.each([
  [0, 0, 'compact', 56, 81],
  [250, 110, 'row', 52, 60],
  [320, 132, 'row', 70, 81],
  [200, 160, 'row', 84, 97],
  [200, 161, 'compact', 93, 135],
  [180, 180, 'compact', 96, 139],
  [119, 300, 'compact', 96, 139],
  [200, 250, 'stack', 66, 96],
  [250, 320, 'stack', 110, 160],
])('%i x %i dp is a %s', (width, height, arrangement, nokSize, glowSize) => {
  expect(widgetLayout(width, height)).toEqual({ arrangement, nokSize, glowSize });
});

it('changes its message with the day, and with how long the learner is away', () => {
  // Two messages take turns by the parity of the day, so day 2 repeats day 0.
  const messages = [0, 1, 2].map((days) => contentOf(stateOf('AT_RISK', { today: shiftDay(TODAY, days) })).message);
  expect(messages[0]).not.toBe(messages[1]);
  expect(messages[2]).toBe(messages[0]);
  // Only one of the two messages names the streak, so both are joined before looking for it.
  expect(messages.join()).toContain('استریک ۱۲ روزه');
  // The date stays the same here, so the four texts differ by the pose that the length of the
  // absence brings, not by the daily turn.
  const away = [0, 1, 4, 20].map((brokenDay) => contentOf(stateOf('BROKEN', { brokenDay })).message);
  expect(new Set(away).size).toBe(4);
});

it('offers the day of the path by its number, and nothing once it is done', () => {
  const target: WidgetTarget = { kind: 'day', challengeId: 'c1', dayIndex: 2 };
  // The index counts from 0 and the label from 1, so index 2 reads as day 3.
  expect(contentOf(stateOf('PENDING', { target }))).toMatchObject({ showButton: true, buttonLabel: 'شروع روز ۳' });
  expect(contentOf(stateOf('PENDING')).buttonLabel).toBe('شروع');
  expect(contentOf(stateOf('DONE_TODAY', { streak: 105 }))).toMatchObject({ showButton: false, streakText: '۱۰۵ روز' });
  expect(contentOf(stateOf('NO_DATA')).showStreakPill).toBe(false);
});

it('promises no mission, and sulks for none, where the path has nothing left', () => {
  const days = [0, 1, 4, 20];
  for (const state of ['PENDING', 'FROZEN', 'AT_RISK', 'BROKEN'] as const) {
    // The date and the length of the absence move together, to cover both turns of the messages
    // and the later stages of a broken streak.
    const idle = days.map((day) => stateOf(state, { hasMission: false, today: shiftDay(TODAY, day), brokenDay: day }));
    for (const { message, pose } of idle.map(contentOf)) {
      // Both spellings of the word for mission are refused, with and without the hamza, as the
      // message lists use both. The final dot also demands some text, because filtering out every
      // message would leave an empty one.
      expect(message).toMatch(/^(?!.*م[اأ]موریت)./);
      expect(['idle', 'wink', 'worried', 'sad']).toContain(pose);
    }
    const [derived] = idle as [WidgetState];
    expect(leitnerWidgetLine(derived, cards({ dueNow: 5 }), 'u1', NOON)).toMatchObject({ button: 'مرور' });
    // Praise for a review points to the mission, so without one there is none, even for a review
    // done today.
    expect(reviewCheer(derived, cards({ lastReviewedAt: NOON }), 'u1', 0)).toBeNull();
  }
});

// Cards already counted as due and upcoming ones whose time has come are added up. Forty are still
// offered whole; 41 turn into a short review of 10. A card due one millisecond from now does not
// count yet.
it.each<[string, WidgetStateName, Partial<WidgetLeitnerRecord>, object | null]>([
  ['one that fell due', 'DONE_TODAY', { upcoming: [NOON - HOUR, NOON + HOUR] }, { message: 'یه کارت منتظرمونه' }],
  ['forty', 'NO_CHALLENGE', { dueNow: 40 }, { message: '۴۰ تا کارت منتظرمونه', limit: null }],
  ['too many', 'DONE_TODAY', { dueNow: 41 }, { button: '۱۰ تا مرور', limit: 10, pose: 'wink' }],
  ['none', 'DONE_TODAY', { upcoming: [NOON + 1] }, null],
  ['a mission before them', 'PENDING', { dueNow: 5 }, null],
  ['Nok switched off', 'DONE_TODAY', { dueNow: 5, nokEnabled: false }, null],
  ["somebody else's", 'DONE_TODAY', { dueNow: 5, userId: 'u2' }, null],
])('cards that wait: %s', (_, state, record, expected) => {
  const line = leitnerWidgetLine(stateOf(state), cards(record), 'u1', NOON);
  if (expected) expect(line).toMatchObject(expected);
  else expect(line).toBeNull();
});

it("praises today's review while the mission is to come", () => {
  const cheer = (state: WidgetStateName, lastReviewedAt: number, userId: string | null = 'u1') =>
    reviewCheer(stateOf(state), cards({ lastReviewedAt }), userId, 0)?.pose;
  // Only the Tehran day of the review matters, not whether it lies after noon; one millisecond
  // before midnight belongs to yesterday and earns nothing.
  expect(cheer('PENDING', tehranTime(TODAY, 23))).toBe('happy');
  expect(cheer('AT_RISK', NOON)).toBe('wink');
  expect(cheer('DONE_TODAY', NOON)).toBeUndefined();
  expect(cheer('PENDING', tehranTime(TODAY, 0) - 1)).toBeUndefined();
  expect(cheer('PENDING', NOON, null)).toBeUndefined();
});

it('opens what it speaks of', () => {
  const day: WidgetTarget = { kind: 'day', challengeId: 'c1', dayIndex: 2 };
  const mission: WidgetTarget = { kind: 'mission', nodeId: 'a b&c', challengeId: 'c1' };
  // A review wins over the target, so the first link leaves out the day it was given. A null limit
  // drops the parameter, and the node id shows that values are escaped: a raw & would split the
  // query.
  expect([
    widgetDeepLink('DONE_TODAY', day, { limit: 10 }),
    widgetDeepLink('NO_CHALLENGE', null, { limit: null }),
    widgetDeepLink('PENDING', day),
    widgetDeepLink('PENDING', mission),
    widgetDeepLink('BROKEN', null),
    widgetDeepLink('NO_DATA', null),
  ]).toEqual([
    'vuzozez://review?limit=10&src=widget&ws=DONE_TODAY',
    'vuzozez://review?src=widget&ws=NO_CHALLENGE',
    'vuzozez://path-day?challengeId=c1&dayIndex=2&src=widget&ws=PENDING',
    'vuzozez://path-mission?nodeId=a%20b%26c&challengeId=c1&src=widget&ws=PENDING',
    'vuzozez://path?src=widget&ws=BROKEN',
    'vuzozez://?src=widget&ws=NO_DATA',
  ]);
});
