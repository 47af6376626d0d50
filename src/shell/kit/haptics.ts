/*
 * Turns a named kind of touch feedback into a vibration that nobody waits for. `playHaptic` uses
 * the kind as a key into `haptics`, so each kind but 'none' needs an entry there.
 */
import { vibrate, type HapticFeedback } from '@/platform/haptics';

export type HapticKind = 'tap' | 'press' | 'select' | 'success' | 'warning' | 'error' | 'none';

// A device without haptic hardware is no failure.
const play = (feedback: HapticFeedback) => void vibrate(feedback).catch(() => undefined);

export const haptics = {
  tap: () => play('light'),
  press: () => play('medium'),
  select: () => play('selection'),
  success: () => play('success'),
  warning: () => play('warning'),
  error: () => play('error'),
} as const;

export function playHaptic(kind: HapticKind): void {
  if (kind !== 'none') haptics[kind]();
}
