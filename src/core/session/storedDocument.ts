import { credentials } from './credentials';

/** Reads a document of the authentication client without waiting. */
export function readStored(key: string): string | null {
  const text = credentials.getItem(key);
  if (!text || /^(\{|null)/.test(text)) return text;
  return splitDocuments().getItem(key);
}

export const writeStored = (key: string, text: string): void => splitDocuments().setItem(key, text);

/** A long document is split over several keys, and only the library knows how: it is loaded for these rare cases alone. */
function splitDocuments() {
  // eslint-disable-next-line @typescript-eslint/no-require-imports
  const { storageAdapter }: typeof import('@better-auth/expo/client') = require('@better-auth/expo/client');
  return storageAdapter(credentials);
}
