import { expoClient } from '@better-auth/expo/client';
import { credentials } from './credentials';
import { AUTH_APP_SCHEME } from './sessionKeys';

/** Keeps the session and its cookie in the secure store, and runs social sign-in in the system's browser. */
export const sessionPlugin = () =>
  expoClient({ scheme: AUTH_APP_SCHEME, storagePrefix: AUTH_APP_SCHEME, storage: credentials });
