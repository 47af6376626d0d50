export type RunInQueue = <T>(task: () => Promise<T> | T) => Promise<T>;

/** A first-in-first-out queue: one task at a time, whatever becomes of the one before it. */
export function createQueue(): RunInQueue {
  let last: Promise<unknown> = Promise.resolve();
  return (task) => {
    const result = last.then(task);
    last = result.catch(() => undefined);
    return result;
  };
}
