/*
 * Checks the two parsers of stored widget records against one full example of each. Valid records
 * must survive a round trip through JSON, damage to an essential field must reject the whole
 * record, and damage elsewhere must be replaced by a fallback.
 */
import {
  parseWidgetLeitner,
  parseWidgetSnapshot,
  type WidgetLeitnerRecord,
  type WidgetSnapshot,
} from './widgetRecords';

/**
 * The fields that can be mended hold something other than their fallback, such as 2 freezes and an
 * offset of -3 where the parser would put 0, so a field lost on the way fails the round trip.
 */
const SNAPSHOT: WidgetSnapshot = {
  v: 2,
  userId: 'u1',
  asOfMs: 5,
  streak: 4,
  freezes: 2,
  localDoneDay: '2025-03-10',
  lastActiveDate: '2025-03-10',
  aliveUntil: null,
  hasChallenge: true,
  target: { kind: 'mission', nodeId: 'n1', challengeId: 'c1' },
  clockOffsetMs: -3,
  writtenAt: 6,
};
const LEITNER: WidgetLeitnerRecord = {
  v: 1,
  userId: 'u1',
  nokEnabled: false,
  dueNow: 2,
  upcoming: [7, 8],
  writtenAt: 6,
  lastReviewedAt: 5,
};

it('takes back what was written', () => {
  expect(parseWidgetSnapshot(JSON.stringify(SNAPSHOT))).toEqual(SNAPSHOT);
  expect(parseWidgetLeitner(JSON.stringify(LEITNER))).toEqual(LEITNER);
});

// Strings go through JSON.parse and objects are checked as they are. A missing day is refused,
// since only an explicit null stands for none.
it.each([
  'no JSON',
  '{}',
  '[]',
  'null',
  { ...SNAPSHOT, v: 1 },
  { ...SNAPSHOT, userId: '' },
  { ...SNAPSHOT, streak: -1 },
  { ...SNAPSHOT, streak: '4' },
  { ...SNAPSHOT, lastActiveDate: undefined },
  { ...SNAPSHOT, lastActiveDate: '2025-3-1' },
  { ...SNAPSHOT, aliveUntil: undefined },
  { ...SNAPSHOT, hasChallenge: 1 },
])('takes %j for no snapshot', (input) => {
  expect(parseWidgetSnapshot(input)).toBeNull();
});

// Fractions are floored, but a count that is negative or a string falls back to 0. One bad field
// drops the whole target. The extra `more` must vanish, as the parser copies known fields only.
it.each([
  [{ streak: 4.9 }, { streak: 4 }],
  [{ freezes: -3 }, { freezes: 0 }],
  [{ freezes: '3' }, { freezes: 0 }],
  [{ freezes: 2.7 }, { freezes: 2 }],
  [{ localDoneDay: 'today' }, { localDoneDay: null }],
  [{ target: { kind: 'day', challengeId: 'c1', dayIndex: 2.5 } }, { target: null }],
  [{ target: { kind: 'mission', challengeId: 'c1', nodeId: 3 } }, { target: null }],
  [
    { clockOffsetMs: null, writtenAt: 'now' },
    { clockOffsetMs: 0, writtenAt: 0 },
  ],
])('mends %j in a snapshot', (change, mended) => {
  expect(parseWidgetSnapshot({ ...SNAPSHOT, ...change, more: 1 })).toEqual({ ...SNAPSHOT, ...mended });
});

it('mends a record of the cards, or takes it for none', () => {
  const many = Array.from({ length: 600 }, (_, index) => index);
  const parse = (change: object) => parseWidgetLeitner({ ...LEITNER, ...change });
  // Only the boolean false switches Nok off, so the string 'false' leaves him on. 2.9 floors to 2,
  // the example's own `dueNow`.
  expect(parse({ nokEnabled: 'false', dueNow: 2.9, upcoming: [3, 'x', null, 5] })).toEqual({
    ...LEITNER,
    nokEnabled: true,
    upcoming: [3, 5],
  });
  expect(parse({ upcoming: many })?.upcoming).toEqual(many.slice(0, 500));
  expect(parse({ upcoming: null, lastReviewedAt: 'never' })).toEqual({
    ...LEITNER,
    upcoming: [],
    lastReviewedAt: null,
  });
  expect([parse({ dueNow: -1 }), parse({ v: 2 }), parse({ userId: null })]).toEqual([null, null, null]);
});
