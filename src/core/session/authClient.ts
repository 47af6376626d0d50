import { createAuthClient } from 'better-auth/react';
import { DIRECT_API_URL } from '../buildSettings';
import { authFetch } from './authFetch';
import { sessionPlugin } from './sessionPlugin';

/** The client of the backend's authentication service. What runs at start loads it only when it has to ask. */
export const authClient = createAuthClient({
  baseURL: DIRECT_API_URL,
  fetchOptions: {
    customFetchImpl: authFetch,
    // The library's own parser makes dates of times, which are texts in the store.
    jsonParser: (text): unknown => JSON.parse(text),
  },
  plugins: [sessionPlugin()],
});

export const { signIn, signUp, signOut, useSession } = authClient;
