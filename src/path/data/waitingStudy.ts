import { hasWaitingScenes } from '@/catalog/data/finishedScenes';
import { hasWaitingGrades } from '@/leitner/data/waitingGrades';
import { useWaitingSteps } from './waitingSteps';

/**
 * Whether work that counts as a day of learning waits for its upload. Until it has arrived, nobody knows how long the
 * learner's streak is, and the count that was told last stays.
 */
export const hasWaitingStudy = (): boolean =>
  useWaitingSteps.getState().steps.length > 0 || hasWaitingGrades() || hasWaitingScenes();
