/*
 * Checks the age limit of a new account against a fixed clock: 59 seconds still count, a full 60
 * do not.
 */
import { isFreshlyCreatedUser } from './signIn';

const now = Date.parse('2026-03-01T12:00:00Z');

it.each([
  ['2026-03-01T11:59:01Z', true],
  ['2026-03-01T11:59:00Z', false],
  ['2026-03-01T12:05:00Z', true], // the phone's clock is behind
  ['some day', false],
  [undefined, false],
])('an account made at %s is new: %s', (createdAt, isNew) => {
  // A date that is absent or unreadable parses to NaN, which is below no limit.
  expect(isFreshlyCreatedUser({ createdAt }, now)).toBe(isNew);
});
