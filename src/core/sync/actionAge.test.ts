/*
 * Sets the device's clock with fake timers and feeds compareClocks with answers of the backend,
 * then checks the age that secondsSince gives to an action. The clock that was last found is kept
 * in the module, so each test first compares at noon to have a known start.
 */
import { compareClocks, secondsSince } from './actionAge';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

beforeEach(() => jest.useFakeTimers());

it.each([
  ['ahead', 3 * DAY_MS],
  ['back', -3 * DAY_MS],
])('what was done before the clock was set %s counts from when that was found out', async (_where, aheadMs) => {
  const noon = Date.UTC(2026, 4, 4, 12);
  // `time` is the backend's time, and `clockMs` is how far the device is ahead of it.
  const hours = async (time: number, clockMs: number) => {
    jest.setSystemTime(time + clockMs);
    compareClocks(new Date(time).toUTCString(), Date.now());
    return (await secondsSince(new Date(noon).toISOString())) / 3_600;
  };
  expect(await hours(noon, 0)).toBe(0);
  expect(await hours(noon + HOUR_MS, 0)).toBe(1);
  // The jump is found out now, so setAt is now and the age is 0. Three hours later it is 5 - 2 =
  // 3, whichever way the clock was set.
  expect(await hours(noon + 2 * HOUR_MS, aheadMs)).toBe(0);
  expect(await hours(noon + 5 * HOUR_MS, aheadMs)).toBe(3);
});

it('an answer that is read hours late, as the phone slept, does not count as a clock that was set', async () => {
  const noon = Date.UTC(2026, 4, 4, 12);
  jest.setSystemTime(noon);
  compareClocks(new Date(noon).toUTCString(), noon);
  // Eight hours between asking and reading exceed the tolerance of a minute, so the answer is
  // ignored. Otherwise setAt would become now, and the age 0 instead of 8 - 1 = 7.
  jest.setSystemTime(noon + 8 * HOUR_MS);
  compareClocks(new Date(noon).toUTCString(), noon);
  expect((await secondsSince(new Date(noon + HOUR_MS).toISOString())) / 3_600).toBe(7);
});
