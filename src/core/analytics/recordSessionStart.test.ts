/*
 * Feeds recordSessionStart different stored texts through the fake store and checks both what it
 * returns and what it writes back. The clock is passed in as a fixed number, so the expected gaps
 * are exact.
 */
import { keyValueFailure, storedItems } from '@/platform/fakes/keyValueStore';
import { logger } from '../logger';
import { recordSessionStart } from './recordSessionStart';

const KEY = 'noka_analytics_session_state_v1';
const DAY = 86_400_000;
const now = 1_000 * DAY;

/**
 * Expected whenever no usable state can be read; the gaps are null, not 0, because there is
 * nothing to measure from.
 */
const first = { sessionIndex: 1, isFirstSession: true, secondsSincePreviousSession: null, daysSinceFirstSession: null };

// The first four rows are nothing stored, cut-off JSON, a stored null and a state without lastAt.
// In the fifth, 90.5 seconds round to 91, while one millisecond short of three days counts as 2.
// The last has times ahead of now, which give 0 rather than negative gaps.
it.each([
  [undefined, first],
  ['{"count":', first],
  ['null', first],
  [JSON.stringify({ count: 4, firstAt: now }), first],
  [
    JSON.stringify({ count: 4, firstAt: now - 3 * DAY + 1, lastAt: now - 90_500 }),
    { sessionIndex: 5, isFirstSession: false, secondsSincePreviousSession: 91, daysSinceFirstSession: 2 },
  ],
  [
    JSON.stringify({ count: 4, firstAt: now + DAY, lastAt: now + 2 * DAY }),
    { sessionIndex: 5, isFirstSession: false, secondsSincePreviousSession: 0, daysSinceFirstSession: 0 },
  ],
])('counts on from %s', async (stored, expected) => {
  storedItems.clear();
  if (stored) storedItems.set(KEY, stored);
  expect(await recordSessionStart(now)).toEqual(expected);
  // The state is rewritten in each case, so an unusable text is replaced by a fresh count of 1.
  expect(JSON.parse(storedItems.get(KEY) ?? '')).toMatchObject({ count: expected.sessionIndex, lastAt: now });
});

it('counts a first session when the store fails', async () => {
  const warn = jest.spyOn(logger, 'warn').mockImplementation(() => undefined);
  keyValueFailure.error = new Error('disk full');
  expect(await recordSessionStart(now)).toEqual(first);
  // Cleared so that the failure does not carry over into tests that run later.
  keyValueFailure.error = null;
  expect(warn.mock.calls.map(([, message]) => message)).toEqual([
    'failed to read session state',
    'failed to persist session state',
  ]);
});
