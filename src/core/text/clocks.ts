// Running times and places in a video. Their digits are Latin in every language.

/** A place in a video: the second that has begun, such as "0:59" or "62:05". */
export const formatSceneTimestamp = (seconds: number): string => minutesAndSeconds(Math.floor(seconds), 1);

/** The length of a clip: to the nearest second, so that 59.5 seconds are "1:00". */
export const formatDuration = (ms: number): string => minutesAndSeconds(Math.round(ms / 1000), 1);

/** The running time on a poster: both numbers have two digits, such as "00:59". */
export const formatDurationMmSs = (seconds: number): string => minutesAndSeconds(Math.floor(seconds), 2);

function minutesAndSeconds(wholeSeconds: number, minuteDigits: number): string {
  const seconds = Math.max(0, wholeSeconds);
  const minutes = String(Math.floor(seconds / 60)).padStart(minuteDigits, '0');
  return `${minutes}:${String(seconds % 60).padStart(2, '0')}`;
}
