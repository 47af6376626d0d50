/*
 * Runs the clock formats over the same seconds.
 */
import { formatSceneTimestamp, formatDuration, formatDurationMmSs } from './clocks';

it.each([
  [0, '0:00', '0:00', '00:00'],
  [59.9, '0:59', '1:00', '00:59'],
  [65.499, '1:05', '1:05', '01:05'],
  [3725, '62:05', '62:05', '62:05'],
  [-3, '0:00', '0:00', '00:00'],
])('writes %d seconds as a place, a length and a running time', (seconds, place, length, runningTime) => {
  // As a place, 59.9 is floored to 0:59; as a length it rounds to 1:00.
  expect([formatSceneTimestamp(seconds), formatDuration(seconds * 1000), formatDurationMmSs(seconds)]).toEqual([
    place,
    length,
    runningTime,
  ]);
});
