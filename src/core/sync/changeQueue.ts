import { refusalOf } from '../http/httpError';
import { createKeptList } from './keptList';
import { createOfflineQueue } from './offlineQueue';

interface Settings<Change> {
  /** Where the device keeps them. */
  key: string;
  /** Names it in the log. */
  tag: string;
  /** What it changes: a newer change of the same takes its place. */
  idOf: (change: Change) => string;
  request: (change: Change) => Promise<unknown>;
}

/**
 * Changes that the learner is told about, and tries again by hand where one fails. They wait on the device only where a
 * sign-out or the end of the app has cut them short: nobody was told then whether the backend has them.
 */
export function createChangeQueue<Change extends object>({ key, tag, idOf, request }: Settings<Change>) {
  let tellLate = () => {};
  const { handIn, flush, listen } = createOfflineQueue({
    list: createKeptList<Change & { changedAt: string }>(key, idOf),
    tag,
    timeOf: ({ changedAt }) => changedAt,
    afterStartMs: 2_000,
    isTriedByHand: true,
    async upload(changes, send, isCurrent) {
      const done: string[] = [];
      for (const change of changes) {
        if (!(await isCurrent(change))) continue;
        try {
          await send(() => request(change));
        } catch (error) {
          if (refusalOf(error) === null) break; // else there is nothing to change any more
        }
        done.push(idOf(change));
      }
      if (done.length > 0) tellLate();
      return done;
    },
  });
  return {
    /** Fails as the request does. */
    async send(change: Change): Promise<void> {
      await handIn({ ...change, changedAt: new Date().toISOString() }, () => request(change));
    },
    flush,
    /** `onLate`: some have arrived that nobody was waiting for any more. */
    listen(isAuthenticated: () => boolean, onLate: () => void): () => void {
      tellLate = onLate;
      return listen(isAuthenticated);
    },
  };
}
