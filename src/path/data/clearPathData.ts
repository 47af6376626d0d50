import { clearGrammarQueue } from './grammarCompletionQueue';
import { clearAllGrammarProgress } from './grammarProgress';
import { clearPathAttemptQueue } from './pathAttemptQueue';
import { missionLoaded, usePathMissionStore } from './pathMissionStore';
import { forgetPathHome } from './storedPathHome';
import { stepsTodayLoaded, useStepsTodayStore } from './stepsTodayStore';

/**
 * Deletes what the device holds of the path. The mission under way, the lesson answers and both queues are work that the
 * backend does not have yet: `keepUnsent` leaves them for the same learner's next sign-in.
 */
export async function clearPathData({ keepUnsent }: { keepUnsent: boolean }): Promise<void> {
  await forgetPathHome();
  if (keepUnsent) return;
  // What is still being read would come back.
  await Promise.all([missionLoaded, stepsTodayLoaded]);
  usePathMissionStore.getState().reset();
  usePathMissionStore.getState().clearDraftAttempt();
  useStepsTodayStore.setState({ closed: {} });
  await Promise.all([clearPathAttemptQueue(), clearGrammarQueue(), clearAllGrammarProgress()]);
}
