import { errorText } from '@/core/errorText';
import { animationHost } from '@/platform/animation/animationRuntime';
import { logNok } from './nokLog';

let answer: boolean | null = null;

/** Whether this build can play animation files. The first call finds out, for the rest of the run. */
export function isNokRiveAvailable(): boolean {
  answer ??= probe();
  return answer;
}

function probe(): boolean {
  const host = animationHost();
  if (!host) {
    logNok('native: the host of native objects is missing');
    return false;
  }
  try {
    const found = host.hasFileFactory();
    logNok(found ? 'native: Rive found' : 'native: the Rive file factory is missing');
    return found;
  } catch (error) {
    logNok(`native: Rive import FAILED — ${errorText(error)}`);
    return false;
  }
}
