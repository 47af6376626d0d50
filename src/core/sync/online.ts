import { getAppState, onAppStateChange } from '@/platform/appState';
import { getNetworkState, onNetworkChange } from '@/platform/networkState';
import { isBackendThere } from '../http/apiRoute';
import { useAuthStore } from '../session/authStore';

// A phone in a tunnel often stays "connected", and nothing tells when the network works again. So the first answer of the
// backend after requests have failed is news of the network like the phone's own.

/** After a failure the backend is asked at first so often, and then every eighth part of the time that has passed. */
const FIRST_PAUSE_MS = 5_000;
const LONGEST_PAUSE_MS = 5 * 60_000;

const listeners = new Set<() => void>();
/** Since when nobody has answered. */
let failedSince: number | null = null;
let nextTry: ReturnType<typeof setTimeout> | undefined;
/** Where one address fails and others answer, each answer would be news, and have that one tried again: ever more seldom. */
let quietMs = FIRST_PAUSE_MS;
let quietUntil = 0;

/** The backend has answered a request, whatever it has said. */
export function noteAnswer(): void {
  const now = Date.now();
  if (now < quietUntil) return;
  if (failedSince === null) {
    quietMs = FIRST_PAUSE_MS;
    return;
  }
  failedSince = null;
  clearTimeout(nextTry);
  nextTry = undefined;
  quietUntil = now + quietMs;
  quietMs = Math.min(2 * quietMs, LONGEST_PAUSE_MS);
  for (const tryAgain of [...listeners]) tryAgain();
}

/** Nobody has answered a request, or somebody else. */
export function noteSilence(): void {
  const now = Date.now();
  failedSince ??= now;
  if (listeners.size === 0) return; // nobody waits for news
  const pause = Math.min(Math.max((now - failedSince) / 8, FIRST_PAUSE_MS), LONGEST_PAUSE_MS);
  nextTry ??= setTimeout(() => void askBackend(), Math.max(pause, quietUntil - now));
}

async function askBackend(): Promise<void> {
  // The phone tells when the learner or its network is back, and whatever is tried then and fails begins this anew.
  const isWorthIt = getAppState() === 'active' && (await getNetworkState()).isConnected;
  const isThere = isWorthIt && (await isBackendThere());
  nextTry = undefined;
  if (isThere) {
    quietUntil = 0;
    noteAnswer();
  } else if (isWorthIt) {
    noteSilence();
  }
}

function onAnswerAfterSilence(tryAgain: () => void): () => void {
  listeners.add(tryAgain);
  return () => void listeners.delete(tryAgain);
}

/**
 * Calls while somebody is signed in: now or with the sign-in, whenever the network is back, and whenever the learner
 * returns to the app.
 */
export function uploadOnReturn(isAuthenticated: () => boolean, upload: () => void, uploadFirst = upload): () => void {
  const uploadNow = () => {
    if (isAuthenticated()) upload();
  };
  const stopNetwork = onNetworkChange(({ isConnected }) => {
    if (isConnected) uploadNow();
  });
  const stopAnswers = onAnswerAfterSilence(uploadNow);
  const stopAppState = onAppStateChange((state) => {
    if (state === 'active') uploadNow();
  });
  // What could not be sent before a sign-out has waited for this.
  const stopSession = useAuthStore.subscribe((now, before) => {
    if (now.isAuthenticated && !before.isAuthenticated) uploadFirst();
  });
  if (isAuthenticated()) uploadFirst();
  return () => {
    stopNetwork();
    stopAnswers();
    stopAppState();
    stopSession();
  };
}

/**
 * Calls when what has failed for want of a network is worth another try: at any later news of a network that is there, and
 * when the learner returns to the app. It may have been there all the time and led nowhere.
 */
export function onNetworkReturn(tryAgain: () => void): () => void {
  let isNews = false; // what is told first is how things stand
  const stopNetwork = onNetworkChange(({ isConnected }) => {
    if (isNews && isConnected) tryAgain();
    isNews = true;
  });
  const stopAnswers = onAnswerAfterSilence(tryAgain);
  const stopAppState = onAppStateChange((state) => {
    if (state === 'active') tryAgain();
  });
  return () => {
    stopNetwork();
    stopAnswers();
    stopAppState();
  };
}
