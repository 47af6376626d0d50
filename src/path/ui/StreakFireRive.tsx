/*
 * Takes the props of StreakFire and draws nothing with them.
 */
import type { StreakFireProps } from './StreakFire';

export function StreakFireRive(_props: StreakFireProps) {
  return null;
}
