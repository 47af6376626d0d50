import type { HapticFeedback } from './haptics';

/** A browser on a desk has nothing to shake. */
export const vibrate = async (_feedback: HapticFeedback): Promise<void> => undefined;
