import type { KeyValueStore } from '../keyValueStore';

/** What the store holds; tests read and fill it. */
export const storedItems = new Map<string, string>();
/** While set, every call fails with this error. */
export const keyValueFailure: { error: Error | null } = { error: null };

const orFail = <T>(task: () => T): Promise<T> =>
  keyValueFailure.error ? Promise.reject(keyValueFailure.error) : Promise.resolve().then(task);

export const keyValueStore: KeyValueStore = {
  getItem: (key) => orFail(() => storedItems.get(key) ?? null),
  setItem: (key, value) => orFail(() => void storedItems.set(key, value)),
  removeItem: (key) => orFail(() => void storedItems.delete(key)),
  getKeys: () => orFail(() => [...storedItems.keys()]),
};
