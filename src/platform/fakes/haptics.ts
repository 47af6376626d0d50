/*
 * Records the requested vibrations in order instead of moving a device.
 */
import type { HapticFeedback } from '../haptics';

export type { HapticFeedback };
export const vibrations: HapticFeedback[] = [];
export const vibrate = async (feedback: HapticFeedback): Promise<void> => void vibrations.push(feedback);
