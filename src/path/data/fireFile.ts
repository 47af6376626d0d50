import { openAnimationFile } from '@/core/animation/openAnimationFile';
import { sharedAnimation } from '@/core/animation/sharedAnimation';
import type { AnimationFile } from '@/platform/animation/animationTypes';

/** The flame's animation file, or nothing until it has loaded. */
export const useFireFile = sharedAnimation(loadFireFile);

async function loadFireFile(): Promise<AnimationFile> {
  return (await openAnimationFile('streakfire')).file;
}
