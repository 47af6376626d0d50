import { acceptCookie, getAuthSessionWithMeta, getAuthSession } from '@/core/session/authSession';
import type { AuthSession } from '@/core/session/authStore';
import { loadAuthClient } from '@/core/session/loadAuthClient';
import { sleep } from '@/core/session/retryAsync';
import { AUTH_OAUTH_CALLBACK_URL } from '@/core/session/sessionKeys';
import { keyValueStore } from '@/platform/keyValueStore';
import type { LoginForm, SignUpForm } from '../model/formSchemas';
import { resolveAuthErrorKey, type AuthErrorKey } from '../model/resolveAuthErrorKey';
import { finishAuthentication } from './finishAuthentication';
import { logAuthFailure } from './logAuthFailure';

/** The screen that comes next, or the text that says what went wrong. */
export type SignInOutcome =
  { next: Awaited<ReturnType<typeof finishAuthentication>>; error?: undefined } | { error: AuthErrorKey };

export async function signInWithEmail({ email, password }: LoginForm): Promise<SignInOutcome> {
  try {
    const { error } = await loadAuthClient().signIn.email({ email, password });
    if (error) return { error: resolveAuthErrorKey(error) };
    const session = await waitForEstablishedSession();
    if (!session) return { error: 'auth.request_failed' };
    return { next: await finishAuthentication(session, { method: 'email', isNewAccount: false }) };
  } catch (error) {
    return { error: resolveAuthErrorKey(error) };
  }
}

/**
 * A refused sign-up never says why: it would tell strangers who has an account. But the account may have been made by a
 * request whose answer was lost, so whoever knows its password is let in.
 */
export async function signUpWithEmail({ fullname, email, password }: SignUpForm): Promise<SignInOutcome> {
  try {
    const client = loadAuthClient();
    const isMade = await client.signUp.email({ name: fullname, email, password }).then(
      ({ error }) => !error,
      () => false,
    );
    if (!isMade && (await client.signIn.email({ email, password })).error) return { error: 'auth.request_failed' };
    const session = await waitForEstablishedSession();
    if (!session) return { error: 'auth.request_failed' };
    const isNewAccount = isMade || isFreshlyCreatedUser(session.user, Date.now(), LOST_SIGNUP_WINDOW_MS);
    return { next: await finishAuthentication(session, { method: 'email', isNewAccount }) };
  } catch {
    return { error: 'auth.request_failed' };
  }
}

/** When the learner went to Google. The phone may end the app while they are there. */
const AT_GOOGLE_KEY = 'noka-at-google-since';
/** As long as the service waits for them. */
const AT_GOOGLE_MS = 10 * 60_000;
let isAtGoogle = false;

export async function signInWithGoogle(): Promise<SignInOutcome> {
  isAtGoogle = true;
  await keyValueStore.setItem(AT_GOOGLE_KEY, String(Date.now())).catch(() => undefined);
  try {
    const result = await loadAuthClient().signIn.social({
      provider: 'google',
      callbackURL: AUTH_OAUTH_CALLBACK_URL,
      errorCallbackURL: AUTH_OAUTH_CALLBACK_URL,
    });
    if (result.error) {
      const context = { result, callbackURL: AUTH_OAUTH_CALLBACK_URL };
      logAuthFailure('Google sign-in returned error', { error: result.error, context });
      return { error: resolveAuthErrorKey(result.error) };
    }
    return await finishGoogleSignIn(result);
  } catch (error) {
    logAuthFailure('Google sign-in threw', { error });
    return { error: resolveAuthErrorKey(error) };
  } finally {
    isAtGoogle = false;
    await keyValueStore.removeItem(AT_GOOGLE_KEY).catch(() => undefined);
  }
}

/**
 * Where the phone has ended the app meanwhile, the way back from Google starts it anew, with the session in its link. Null
 * when there is nothing to go on with: a link that no learner waits for lets nobody in.
 */
export async function resumeGoogleSignIn(wayBack: string): Promise<SignInOutcome | null> {
  const cookie = new URL(wayBack).searchParams.get('cookie');
  if (!cookie || isAtGoogle) return null;
  try {
    const since = Number(await keyValueStore.getItem(AT_GOOGLE_KEY));
    await keyValueStore.removeItem(AT_GOOGLE_KEY);
    if (Date.now() - since > AT_GOOGLE_MS) return null;
    acceptCookie(cookie);
    return await finishGoogleSignIn({ resumed: true });
  } catch (error) {
    logAuthFailure('Google sign-in could not go on', { error });
    return { error: resolveAuthErrorKey(error) };
  }
}

async function finishGoogleSignIn(result: object): Promise<SignInOutcome> {
  const session = await waitForEstablishedSession();
  if (!session) {
    const { status, ...read } = await getAuthSessionWithMeta();
    const context = { result, status, error: 'error' in read ? read.error : undefined };
    logAuthFailure('Google sign-in completed without a session', { context });
    return { error: 'auth.google_failed' };
  }
  const isNewAccount = isFreshlyCreatedUser(session.user, Date.now());
  return { next: await finishAuthentication(session, { method: 'google', isNewAccount }) };
}

const NEW_SIGNUP_WINDOW_MS = 60_000;
/** Whoever got no answer tries again while they stay on the screen. */
const LOST_SIGNUP_WINDOW_MS = 60 * 60_000;

/** Google signs in and signs up in one step; only the account's age tells which of them it was. */
export function isFreshlyCreatedUser(
  { createdAt }: { createdAt?: string },
  now: number,
  windowMs = NEW_SIGNUP_WINDOW_MS,
): boolean {
  return now - Date.parse(createdAt ?? '') < windowMs;
}

const SESSION_WAIT_ATTEMPTS = 12;
const SESSION_WAIT_DELAY_MS = 100;

/** The service's word that somebody is signed in now; null when it does not say so in time. */
async function waitForEstablishedSession(): Promise<AuthSession | null> {
  for (let attempt = 1; ; attempt += 1) {
    const session = await getAuthSession({ fresh: true });
    if (session || attempt === SESSION_WAIT_ATTEMPTS) return session;
    await sleep(SESSION_WAIT_DELAY_MS);
  }
}
