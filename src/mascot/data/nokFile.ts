import { logAnimation } from '@/core/animation/animationLog';
import { openAnimationFile } from '@/core/animation/openAnimationFile';
import { sharedAnimation } from '@/core/animation/sharedAnimation';
import { errorText } from '@/core/errorText';
import type { AnimationFile } from '@/platform/animation/animationTypes';
import type { NokMood } from '../model/nokMood';

const SLOW_LOAD_MS = 5000;

/** The moods that the copy among the raw resources lacks, and what it shows for them. */
const RESOURCE_MOODS: Partial<Record<NokMood, NokMood>> = {
  surprised: 'happy',
  laugh: 'happy',
  cool: 'victory',
  confused: 'thinking',
};

let resourceFile: AnimationFile | null = null;

/** Nok's animation file, or nothing until it has loaded. */
export const useNokFile = sharedAnimation(loadNokFile);

/** What to write for a mood to this file. */
export const nokMoodForFile = (mood: NokMood, file: AnimationFile | null): NokMood =>
  (file !== null && file === resourceFile && RESOURCE_MOODS[mood]) || mood;

async function loadNokFile(): Promise<AnimationFile> {
  const watchdog = setTimeout(() => logAnimation('file: still loading after 5 s'), SLOW_LOAD_MS);
  try {
    const { file, isResource } = await openAnimationFile('nok', logAnimation);
    if (isResource) resourceFile = file;
    logAnimation('file: loaded');
    return file;
  } catch (error) {
    logAnimation(`file: FAILED — ${errorText(error)}`);
    throw error;
  } finally {
    clearTimeout(watchdog);
  }
}
