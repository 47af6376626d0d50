import { createAuthClient } from 'better-auth/react';
import { DIRECT_API_URL } from '../buildSettings';
import { beginsAsJson } from '../http/exchange';
import { authFetch } from './authFetch';
import { sessionPlugin } from './sessionPlugin';

/** The client of the backend's authentication service. What runs at start loads it only when it has to ask. */
export const authClient = createAuthClient({
  baseURL: DIRECT_API_URL,
  fetchOptions: {
    customFetchImpl: authFetch,
    // The library's own parser makes dates of times, which are texts in the store.
    jsonParser(text) {
      // The service always says something, if only "null" for nobody. Silence comes from what stands in between.
      if (!text) throw new Error('Network error: an empty answer');
      try {
        return JSON.parse(text);
      } catch (error) {
        throw beginsAsJson(text) ? new Error('Network error: half an answer') : error;
      }
    },
  },
  plugins: [sessionPlugin()],
});

export const { signIn, signUp, signOut, useSession } = authClient;
