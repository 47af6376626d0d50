import { refusalOf } from '../http/httpError';
import { logoutInProgress } from '../session/logout';
import { createKeptList } from './keptList';
import { createOfflineQueue } from './offlineQueue';

/**
 * Changes that the learner is told about, and tries again by hand where one fails. `idOf` says what one changes: a newer
 * change of the same takes its place. They are kept on the device under the key.
 */
export function createChangeQueue<Change extends object>(
  key: string,
  idOf: (change: Change) => string,
  request: (change: Change) => Promise<unknown>,
) {
  let tellLate = () => {};
  const { handIn, flush, listen } = createOfflineQueue({
    list: createKeptList<Change & { changedAt: string }>(key, idOf),
    tag: key,
    // Whoever is just leaving is not told any more, and cannot try again: it waits for their return.
    waitsAfter: () => logoutInProgress() !== null,
    async upload([change], send) {
      try {
        await send(() => request(change));
      } catch (error) {
        if (refusalOf(error) === null) throw error; // else it would be refused each time
      }
      tellLate();
      return [idOf(change)];
    },
  });
  return {
    /** Fails as the request does. False while the backend has yet to get the learner's latest change of the same. */
    async send(change: Change): Promise<boolean> {
      const isThere = () => request(change).then(() => true);
      return (await handIn({ ...change, changedAt: new Date().toISOString() }, isThere)) ?? false;
    },
    flush,
    /** `onLate`: one that nobody was waiting for any more has arrived, or was refused. */
    listen(isAuthenticated: () => boolean, onLate: () => void): () => void {
      tellLate = onLate;
      return listen(isAuthenticated);
    },
  };
}
