import { openAnimationFile } from '@/core/openAnimationFile';
import { sharedAnimation } from '@/core/sharedAnimation';
import type { AnimationFile } from '@/platform/animationTypes';

/** The flame's animation file, or nothing until it has loaded. */
export const useFireFile = sharedAnimation(loadFireFile);

async function loadFireFile(): Promise<AnimationFile> {
  return (await openAnimationFile('streakfire')).file;
}
