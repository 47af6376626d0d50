/** No film is longer than this: a larger number is an old record in milliseconds. */
const LONGEST_FILM_SECONDS = 21_600;

export function cardSceneSeconds(value: number | null | undefined): number | null {
  if (typeof value !== 'number' || !Number.isFinite(value)) return null;
  return value > LONGEST_FILM_SECONDS ? Math.floor(value / 1000) : value;
}
