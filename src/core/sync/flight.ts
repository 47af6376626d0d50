import { useAuthStore } from '../session/authStore';

/** Whose work this is. What began for one learner ends when that changes: nothing reaches another's account. */
export const currentLearner = (): string | null => useAuthStore.getState().user?.id ?? null;

/**
 * Work that runs once at a time: callers meanwhile share it. Another learner who signs in gets a run of their own, after
 * the one that is under way.
 */
export function createFlight() {
  let current: { learner: string | null; done: Promise<void> } | undefined;
  return {
    running: () => current?.done,
    join(task: (learner: string | null) => Promise<void>): Promise<void> {
      const learner = currentLearner();
      if (current?.learner === learner) return current.done;
      const before = current?.done.catch(() => undefined);
      const run = async () => {
        await before;
        try {
          await task(learner);
        } finally {
          if (current === flight) current = undefined;
        }
      };
      const flight = { learner, done: Promise.resolve().then(run) };
      current = flight;
      return flight.done;
    },
  };
}
