const END_MS = 15_000;
const END_SHARE = 0.95;
const MILESTONES = [25, 50, 75, 100] as const;

/** Whether a film counts as watched to its end: the credits need not be seen. */
export const isNearEnd = (positionMs: number, durationMs: number): boolean =>
  durationMs > 0 &&
  durationMs < Infinity &&
  (positionMs >= durationMs - END_MS || positionMs / durationMs >= END_SHARE);

/** Adds the milestones that a position has passed, and gives the highest of those that are new. */
export function passMilestones(passed: Set<number>, positionMs: number, durationMs: number): number | null {
  const percent = (positionMs / durationMs) * 100;
  const isNew = (milestone: number) => percent >= milestone && !passed.has(milestone);
  const added = MILESTONES.filter(isNew);
  for (const milestone of added) passed.add(milestone);
  return added.at(-1) ?? null;
}
