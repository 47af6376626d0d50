import { HttpError } from '../http/httpError';
import { type AuthSession, type SessionUser, useAuthStore } from './authStore';
import { loadAuthClient } from './loadAuthClient';
import { readAuthSession } from './readAuthSession';
import { COOKIE_DOCUMENT, SESSION_DOCUMENT } from './sessionKeys';
import { readStored, writeStored } from './storedDocument';

/** What came of asking who is signed in. A null session means nobody; an error says nothing about it. */
type AuthSessionMeta =
  { status: 'ok'; session: AuthSession | null } | { status: 'transient_error' | 'fatal_error'; error: unknown };

/** The session stored on the device, when it still counts. Asks nobody. */
export function getCachedAuthSession(): AuthSession | null {
  const stored = readAuthSession(parseStored(SESSION_DOCUMENT));
  return stored && Date.parse(stored.session.expiresAt ?? '') > Date.now() ? stored : null;
}

/** Notes on the device what the service has accepted: where it can't be asked, the next start has nothing else. */
export function changeStoredUser(id: string, change: Partial<SessionUser>): void {
  const stored = parseStored(SESSION_DOCUMENT);
  if (readAuthSession(stored)?.user.id !== id) return;
  const { user, ...session } = Object(stored);
  writeStored(SESSION_DOCUMENT, JSON.stringify({ ...session, user: { ...user, ...change } }));
}

/** Takes what a learner has changed of their account into the session, whether that can be read anew or not. */
export function changeUser(change: Partial<SessionUser>): void {
  const { user } = useAuthStore.getState();
  if (!user) return;
  useAuthStore.setState({ user: { ...user, ...change } });
  changeStoredUser(user.id, change);
}

/** Whether the device could ask the service for its session. */
export function hasStoredSessionCookie(): boolean {
  const cookies = parseStored(COOKIE_DOCUMENT);
  return (
    typeof cookies === 'object' &&
    cookies !== null &&
    Object.entries(cookies).some(([name, cookie]) => name.includes('session_token') && Boolean(cookie?.value))
  );
}

/** Takes over what a social sign-in has brought back: the service's `Set-Cookie`. */
export function acceptCookie(setCookie: string): void {
  // eslint-disable-next-line @typescript-eslint/no-require-imports
  const { getSetCookie }: typeof import('@better-auth/expo/client') = require('@better-auth/expo/client');
  writeStored(COOKIE_DOCUMENT, getSetCookie(setCookie, readStored(COOKIE_DOCUMENT) ?? undefined));
}

function parseStored(key: string): unknown {
  try {
    return JSON.parse(readStored(key) ?? 'null');
  } catch {
    return null;
  }
}

let shared: Promise<AuthSessionMeta> | null = null;

/** Asks the service who is signed in. Callers that ask while a request runs share it, unless they want a fresh one. */
export function getAuthSessionWithMeta({ fresh = false } = {}): Promise<AuthSessionMeta> {
  if (fresh) return fetchAuthSessionWithMeta();
  shared ??= fetchAuthSessionWithMeta().finally(() => {
    shared = null;
  });
  return shared;
}

export async function getAuthSession(options?: { fresh?: boolean }): Promise<AuthSession | null> {
  const result = await getAuthSessionWithMeta(options);
  return result.status === 'ok' ? result.session : null;
}

const getUserFromSession = (session: AuthSession | null): SessionUser | null => session?.user ?? null;

export const getCurrentUser = async () => getUserFromSession(await getAuthSession());

async function fetchAuthSessionWithMeta(): Promise<AuthSessionMeta> {
  try {
    const { data, error } = await loadAuthClient().getSession();
    if (error) {
      // The service names its reason. An error page without one is somebody else's, and says nothing about the session.
      const isAnswer = error.status === 401 || Boolean(error.message);
      return isAnswer && !isTransientAuthError(error) ? nobody : { status: 'transient_error', error };
    }
    if (data === null) return nobody;
    const session = readAuthSession(data);
    return session
      ? { status: 'ok', session }
      : { status: 'fatal_error', error: new Error('No session in the answer') };
  } catch (error) {
    return { status: isTransientAuthError(error) ? 'transient_error' : 'fatal_error', error };
  }
}

const nobody: AuthSessionMeta = { status: 'ok', session: null };

/** Whether asking the authentication service again later may succeed. The first rule that fits decides. */
export function isTransientAuthError(error: unknown): boolean {
  const { status, message }: { status?: unknown; message?: unknown } = Object(error);
  if (typeof status === 'number' && (status === 408 || status === 429 || status >= 500)) return true;
  const text = typeof message === 'string' ? message.toLowerCase() : '';
  if (error instanceof HttpError) {
    return (
      !error.response || error.response.status >= 500 || error.code === 'ECONNABORTED' || /network error/.test(text)
    );
  }
  if (error instanceof TypeError) return /fetch|network/.test(text);
  return /network|timeout|fetch failed|failed to fetch/.test(text);
}
