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
      await send(() => request(change));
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
    /** `onLate`: some have arrived that nobody was waiting for any more. */
    listen(isAuthenticated: () => boolean, onLate: () => void): () => void {
      tellLate = onLate;
      return listen(isAuthenticated);
    },
  };
}
