import { secureStore, type SecureStoreAccess } from '@/platform/secureStore';
import { logger } from '../logger';
import { COOKIE_DOCUMENT, SESSION_DOCUMENT } from './sessionKeys';

/** What the device refused to keep. It counts until the app is closed; after that the learner signs in again. */
const unkept = new Map<string, string>();

/**
 * The secure store as the authentication client sees it. It never fails, since a failure here would refuse every
 * sign-in, and it hides cookies that no request can carry, since those would break every request.
 */
export const credentials: Omit<SecureStoreAccess, 'deleteItemAsync'> = {
  getItem: (key) =>
    unkept.get(key) ??
    usable(
      key,
      orNothing(() => secureStore.getItem(key)),
    ),
  async getItemAsync(key) {
    return unkept.get(key) ?? usable(key, await secureStore.getItemAsync(key).catch(failedToRead));
  },
  setItem(key, value) {
    try {
      secureStore.setItem(key, value);
      unkept.delete(key);
    } catch (error) {
      keepInMemory(key, value, error);
    }
  },
  async setItemAsync(key, value) {
    try {
      await secureStore.setItemAsync(key, value);
      unkept.delete(key);
    } catch (error) {
      keepInMemory(key, value, error);
    }
  },
};

/** After this the app holds neither a session nor the means to ask for one. False when the device still keeps them. */
export function forgetStoredSession(): boolean {
  const documents = [COOKIE_DOCUMENT, SESSION_DOCUMENT];
  for (const key of documents) credentials.setItem(key, '{}');
  return !documents.some((key) => unkept.has(key));
}

/** A header takes printable Latin characters only. */
export const fitsInHeader = (text: string) => /^[\x20-\x7e]*$/.test(text);

function usable(key: string, text: string | null): string | null {
  if (key !== COOKIE_DOCUMENT || !text?.startsWith('{')) return text;
  try {
    const cookies: [string, { value: unknown }][] = Object.entries(JSON.parse(text));
    return cookies.every(([name, { value }]) => fitsInHeader(`${name}=${value}`)) ? text : null;
  } catch {
    return null;
  }
}

function orNothing(read: () => string | null): string | null {
  try {
    return read();
  } catch (error) {
    return failedToRead(error);
  }
}

function failedToRead(error: unknown): null {
  logger.warn('session', 'the secure store could not be read', error);
  return null;
}

function keepInMemory(key: string, value: string, error: unknown): void {
  logger.warn('session', 'the secure store refused a document', error);
  unkept.set(key, value);
}
