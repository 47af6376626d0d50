import { animationHost } from '@/platform/animation/animationRuntime';
import { errorText } from '../errorText';
import { logAnimation } from './animationLog';

let answer: boolean | null = null;

/** Whether this build can play animation files. The first call finds out, for the rest of the run. */
export function canPlayAnimations(): boolean {
  answer ??= probe();
  return answer;
}

function probe(): boolean {
  const host = animationHost();
  if (!host) {
    logAnimation('native: the host of native objects is missing');
    return false;
  }
  try {
    const found = host.hasFileFactory();
    logAnimation(found ? 'native: Rive found' : 'native: the Rive file factory is missing');
    return found;
  } catch (error) {
    logAnimation(`native: Rive import FAILED — ${errorText(error)}`);
    return false;
  }
}
