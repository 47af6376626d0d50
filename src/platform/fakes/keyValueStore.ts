import type { KeyValueStore } from '../keyValueStore';

/** What the store holds; tests read and fill it. */
export const storedItems = new Map<string, string>();
/** While set, every call fails with this error, or every write alone. */
export const keyValueFailure: { error: Error | null; onlyWrites?: boolean } = { error: null };

const orFail = <T>(task: () => T, { isWrite = false } = {}): Promise<T> =>
  keyValueFailure.error && (isWrite || !keyValueFailure.onlyWrites)
    ? Promise.reject(keyValueFailure.error)
    : Promise.resolve().then(task);

export const keyValueStore: KeyValueStore = {
  getItem: (key) => orFail(() => storedItems.get(key) ?? null),
  setItem: (key, value) => orFail(() => void storedItems.set(key, value), { isWrite: true }),
  removeItem: (key) => orFail(() => void storedItems.delete(key), { isWrite: true }),
  getKeys: () => orFail(() => [...storedItems.keys()]),
};
