/** The number that learners see for a day or a step: indexes count from 0. */
export const dayNumber = (index: number): number => index + 1;

/** The index of a day as a link carries it; nothing when it is none. */
export function parseDayIndex(text: string | undefined): number | null {
  const index = text?.trim() ? Number(text) : Number.NaN;
  return Number.isInteger(index) && index >= 0 ? index : null;
}
