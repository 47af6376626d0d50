import type { SecureStoreAccess } from '../secureStore';

export const secrets = new Map<string, string>();
/** While set, every call fails with this error. */
export const secureStoreFailure: { error: Error | null } = { error: null };

function guarded<T>(task: () => T): T {
  if (secureStoreFailure.error) throw secureStoreFailure.error;
  return task();
}

export const secureStore: SecureStoreAccess = {
  getItem: (key) => guarded(() => secrets.get(key) ?? null),
  setItem: (key, value) => guarded(() => void secrets.set(key, value)),
  getItemAsync: async (key) => guarded(() => secrets.get(key) ?? null),
  setItemAsync: async (key, value) => guarded(() => void secrets.set(key, value)),
  deleteItemAsync: async (key) => guarded(() => void secrets.delete(key)),
};
