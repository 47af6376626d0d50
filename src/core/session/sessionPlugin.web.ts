/*
 * Adds the stored bearer token to web requests and keeps the stored documents in step with the
 * answers. Before a request, `init` attaches the token; after a success, `onSuccess` first saves a
 * changed token, then what get-session said of the session.
 */
import type { BetterAuthClientPlugin, ClientStore } from 'better-auth/client';
import { credentials, forgetStoredSession } from './credentials';
import { readAuthSession } from './readAuthSession';
import { COOKIE_DOCUMENT, SESSION_DOCUMENT } from './sessionKeys';

const COOKIE_NAME = 'better-auth.session_token';

/** Browsers hide cookies from scripts, so the bearer token takes the cookie's place in the same two documents. */
export const sessionPlugin = () => {
  let store: ClientStore | undefined;
  return {
    id: 'web-session',
    getActions(_fetch, $store) {
      store = $store;
      return {};
    },
    fetchPlugins: [
      {
        id: 'web-session',
        name: 'Web session',
        async init(url, options) {
          // Read before the session is forgotten below, so the sign-out request itself still
          // carries the token.
          const token = storedToken();
          if (url.endsWith('/sign-out')) forgetStoredSession();
          const headers = { ...options?.headers, ...(token && { authorization: `Bearer ${token}` }) };
          return { url, options: { ...options, credentials: 'omit', headers } };
        },
        hooks: {
          onSuccess({ request, response, data }) {
            const token = response.headers.get('set-auth-token');
            if (token && token !== storedToken()) {
              credentials.setItem(COOKIE_DOCUMENT, JSON.stringify({ [COOKIE_NAME]: { value: token, expires: null } }));
              store?.notify('$sessionSignal');
            }
            if (!new URL(request.url).pathname.endsWith('/get-session')) return;
            // A null body means that nobody is signed in. Another answer is stored only while a
            // token is held and the pair is readable.
            if (data === null) forgetStoredSession();
            else if (storedToken() && readAuthSession(data))
              credentials.setItem(SESSION_DOCUMENT, JSON.stringify(data));
          },
        },
      },
    ],
  } satisfies BetterAuthClientPlugin;
};

function storedToken(): string | undefined {
  try {
    return JSON.parse(credentials.getItem(COOKIE_DOCUMENT) ?? '{}')[COOKIE_NAME]?.value;
  } catch {
    // Text that is not JSON counts as no token instead of failing the request.
    return undefined;
  }
}
