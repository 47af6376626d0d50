import { HttpError } from '../http/httpError';
import { useAuthStore } from '../session/authStore';

export const currentLearner = (): string | null => useAuthStore.getState().user?.id ?? null;

/** Sends a request in the name of whoever began the work. Once they have left, it ends as canceled, whatever comes back. */
export type Send = <Answer>(request: () => Promise<Answer>) => Promise<Answer>;

/** For work of more than one step: what one learner has begun ends with them, and never goes on in the next one's name. */
export function sendAsNow(): Send {
  const learner = currentLearner();
  const endWithThem = () => {
    if (currentLearner() !== learner) throw new HttpError('canceled', 'ERR_CANCELED');
  };
  return async (request) => {
    endWithThem();
    try {
      return await request();
    } finally {
      // Also after a refusal: it may be the very one that has ended their session.
      endWithThem();
    }
  };
}

/**
 * Work that runs once at a time: callers meanwhile share it. Another learner who signs in gets a run of their own, after
 * the one that is under way.
 */
export function createFlight() {
  let current: { learner: string | null; done: Promise<void> } | undefined;
  return {
    running: () => current?.done,
    join(task: (send: Send) => Promise<void>): Promise<void> {
      const learner = currentLearner();
      if (current?.learner === learner) return current.done;
      const send = sendAsNow();
      const before = current?.done.catch(() => undefined);
      const run = async () => {
        await before;
        try {
          await task(send);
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
