/*
 * Checks that the steps closed today follow the device's day while the streak follows Tehran's. A
 * fake clock and a faked device zone are moved from moment to moment; at each one a step is
 * closed, and both counts are read back. The moments of a case run in order on one store, which is
 * reset before each test.
 */
import { renderHook } from '@testing-library/react-native';
import { streakOf, tehranDay } from '../../../backend/learning/studyDays';
import { useStepsClosedToday, useStepsTodayStore } from './stepsTodayStore';

const TEHRAN = 3.5;
const LONDON = 0;
const TOKYO = 9;

/** Where the device is: hours ahead of Greenwich. */
let zone = TEHRAN;
/**
 * Shifts the instant so that its UTC fields read like the device's local ones: 20:31Z with 3.5
 * hours added gives 00:01 of the next day.
 */
const onDevice = (time: Date) => new Date(time.getTime() + zone * 3_600_000);

/**
 * Mounts the hook afresh for each reading, so that the count is worked out at the clock's present
 * time; the result can still be read after unmounting.
 */
function stepsNow(): number {
  const { result, unmount } = renderHook(() => useStepsClosedToday('path'));
  unmount();
  return result.current;
}

beforeAll(() => {
  jest.useFakeTimers();
  for (const [local, universal] of [
    ['getFullYear', 'getUTCFullYear'],
    ['getMonth', 'getUTCMonth'],
    ['getDate', 'getUTCDate'],
  ] as const) {
    // Needs a plain function, since `this` has to be the date that the getter is called on. Only
    // year, month and date are replaced; the hour getters still follow the machine's own zone.
    jest.spyOn(Date.prototype, local).mockImplementation(function (this: Date) {
      return onDevice(this)[universal]();
    });
  }
});
afterAll(() => jest.useRealTimers());
beforeEach(() => useStepsTodayStore.setState({ date: '', closed: {} }));

// One step is finished at each moment. The steps of today go by the device's day, the streak by Tehran's.
it.each([
  [
    'before and after midnight at home',
    [
      ['03T20:29Z', TEHRAN],
      ['03T20:31Z', TEHRAN],
    ],
    [1, 1],
    [1, 2],
  ],
  [
    'late in London, where Tehran has its next day',
    [
      ['03T19:00Z', LONDON],
      ['03T22:00Z', LONDON],
    ],
    [1, 2],
    [1, 2],
  ],
  [
    'after midnight in London, on the same day in Tehran',
    [
      ['03T22:00Z', LONDON],
      ['04T01:00Z', LONDON],
    ],
    [1, 1],
    [1, 1],
  ],
  [
    'early in Tokyo, where Tehran has the day before',
    [
      ['03T14:00Z', TOKYO],
      ['03T16:00Z', TOKYO],
    ],
    [1, 1],
    [1, 1],
  ],
  [
    'a flight from Tokyo back into yesterday',
    [
      ['03T16:00Z', TOKYO],
      ['03T18:00Z', LONDON],
    ],
    [1, 1],
    [1, 1],
  ],
  [
    'a day each at home, in London and at home',
    [
      ['03T12:00Z', TEHRAN],
      ['04T12:00Z', LONDON],
      ['05T12:00Z', TEHRAN],
    ],
    [1, 1, 1],
    [1, 2, 3],
  ],
] as [string, [string, number][], number[], number[]][])('%s', (_case, moments, stepsToday, streaks) => {
  // A set, because two steps on one Tehran day count once for the streak.
  const studied = new Set<string>();
  const seen = moments.map(([at, place], index) => {
    zone = place;
    jest.setSystemTime(new Date(`2027-01-${at}`));
    // The index serves as the step, so each moment closes a different one.
    useStepsTodayStore.getState().markStepClosed('path', index);
    const today = tehranDay(new Date());
    studied.add(today);
    return [stepsNow(), streakOf([...studied], today).currentCount];
  });
  expect(seen).toEqual(stepsToday.map((steps, index) => [steps, streaks[index]]));
});

it('counts nothing once the device has a new day', () => {
  zone = TEHRAN;
  jest.setSystemTime(new Date('2027-01-03T20:29Z'));
  // Closed at 23:59 in Tehran and read at 00:01. Nothing is closed in between, so the reading
  // alone has to leave yesterday's step out.
  useStepsTodayStore.getState().markStepClosed('path', 1);
  jest.setSystemTime(new Date('2027-01-03T20:31Z'));
  expect(stepsNow()).toBe(0);
});
