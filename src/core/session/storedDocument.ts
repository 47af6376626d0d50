import { secureStore } from '@/platform/secureStore';

/** Reads a document of the authentication client without waiting. */
export function readStored(key: string): string | null {
  const text = secureStore.getItem(key);
  if (!text || /^(\{|null)/.test(text)) return text;
  // A long document is split over several keys, and only the library knows how: it is loaded for this rare case alone.
  // eslint-disable-next-line @typescript-eslint/no-require-imports
  const { storageAdapter }: typeof import('@better-auth/expo/client') = require('@better-auth/expo/client');
  return storageAdapter(secureStore).getItem(key);
}
