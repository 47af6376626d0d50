import { createAuthClient } from 'better-auth/react';
import { DIRECT_API_URL } from '@/core/buildSettings';
import { authFetch } from './authFetch';
import { sessionPlugin } from './sessionPlugin';

/** The client of the backend's authentication service. What runs at start loads it only when it has to ask. */
export const authClient = createAuthClient({
  baseURL: DIRECT_API_URL,
  fetchOptions: {
    customFetchImpl: authFetch,
    // Without this, times are dates in answers and texts in the store.
    jsonParser: (text) => (text ? JSON.parse(text) : null),
  },
  plugins: [sessionPlugin()],
});

export const { signIn, signUp, signOut, useSession } = authClient;
