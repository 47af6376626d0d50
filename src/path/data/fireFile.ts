import { openAnimationFile } from '@/core/openAnimationFile';
import { sharedAnimation } from '@/core/sharedAnimation';

/** The flame's animation file, or nothing until it has loaded. */
export const useFireFile = sharedAnimation(async () => (await openAnimationFile('streakfire')).file);
