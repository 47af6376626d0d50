import { createQueue, type RunInQueue } from './queue';

/** Development only: a task that has queued another and still runs after this long is most likely waiting for itself. */
const STUCK_AFTER_MS = 4_000;

/** A queue for one database. In development it complains when it stands still. */
export function createSqliteQueue(name = 'database'): RunInQueue {
  const queue = createQueue();
  let running = 0;
  return (task) => {
    const queuedWhileRunning = running > 0;
    const result = queue(async () => {
      running += 1;
      try {
        return await task();
      } finally {
        running -= 1;
      }
    });
    if (__DEV__ && queuedWhileRunning) warnWhenStuck(name, result);
    return result;
  };
}

/** The one queue through which everything reads and writes the user database. Inside a task, call the database directly. */
export const runSerializedDbAccess = createSqliteQueue('user database');
/** The same queue: the name says of a task that it writes. */
export const runSerializedWrite = runSerializedDbAccess;

function warnWhenStuck(name: string, result: Promise<unknown>) {
  const timer = setTimeout(
    () =>
      console.error(
        `The ${name} queue has not moved for ${STUCK_AFTER_MS} ms: does a task wait for another task of the same queue?`,
      ),
    STUCK_AFTER_MS,
  );
  (timer as { unref?: () => void }).unref?.();
  const stop = () => clearTimeout(timer);
  result.then(stop, stop);
}
