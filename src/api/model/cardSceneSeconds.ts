/** No film lasts six hours: a clip time above that was saved in milliseconds. */
const LONGEST_SECONDS = 21_600;

export function cardSceneSeconds(time: number | null | undefined): number | null {
  if (typeof time !== 'number' || !Number.isFinite(time)) return null;
  return time > LONGEST_SECONDS ? Math.floor(time / 1000) : time;
}
