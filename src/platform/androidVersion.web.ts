/** A browser has none. */
export const androidApiLevel = (): number => 0;
