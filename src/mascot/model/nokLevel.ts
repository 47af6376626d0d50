/** The total experience points at which levels 1 to 5 begin. */
export const NOK_LEVEL_XP = [0, 200, 600, 1500, 3000];
export const NOK_MAX_LEVEL = NOK_LEVEL_XP.length;

export function nokLevelForXp(xp: number): number {
  return Math.max(1, NOK_LEVEL_XP.filter((threshold) => xp >= threshold).length);
}

/** The points still missing to the next level; nothing at the highest. */
export function nokXpToNextLevel(xp: number): number | null {
  const next = NOK_LEVEL_XP[nokLevelForXp(xp)];
  return next === undefined ? null : next - xp;
}
