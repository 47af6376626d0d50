import type { SecureStoreAccess } from './secureStore';

/** A browser has no secure store of its own: the page's storage stands in for it. */
export const secureStore: SecureStoreAccess = {
  getItem: (key) => localStorage.getItem(key),
  setItem: (key, value) => localStorage.setItem(key, value),
  getItemAsync: async (key) => localStorage.getItem(key),
  setItemAsync: async (key, value) => localStorage.setItem(key, value),
  deleteItemAsync: async (key) => localStorage.removeItem(key),
};
