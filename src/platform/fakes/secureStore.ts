/*
 * Keeps secrets in a map, reached directly or through promises. Both ways share `read` and
 * `write`, so a set failure throws in one and rejects in the other.
 */
import type { SecureStoreAccess } from '../secureStore';

export const secrets = new Map<string, string>();
/** While set, every call fails with this error, or every write alone. */
export const secureStoreFailure: { error: Error | null; onlyWrites?: boolean } = { error: null };

function read(key: string): string | null {
  // With `onlyWrites` set, reads go on working.
  if (secureStoreFailure.error && !secureStoreFailure.onlyWrites) throw secureStoreFailure.error;
  return secrets.get(key) ?? null;
}

function write(key: string, value: string | null): void {
  if (secureStoreFailure.error) throw secureStoreFailure.error;
  // Null means removal, which `deleteItemAsync` relies on.
  if (value === null) secrets.delete(key);
  else secrets.set(key, value);
}

export const secureStore: SecureStoreAccess = {
  getItem: read,
  setItem: write,
  getItemAsync: async (key) => read(key),
  setItemAsync: async (key, value) => write(key, value),
  deleteItemAsync: async (key) => write(key, null),
};
