import { create } from 'zustand';
import { errorText } from '../errorText';
import { credentials } from './credentials';

export interface SessionRecord {
  id: string;
  token?: string | null;
  expiresAt?: string;
}

export interface SessionUser {
  id: string;
  name?: string | null;
  email?: string | null;
  /** An object-store key or a full address. */
  image?: string | null;
  role?: string | null;
  cefrLevel?: string | null;
  createdAt?: string;
}

/** The signed-in pair, as the authentication service gives it. */
export interface AuthSession {
  session: SessionRecord;
  user: SessionUser;
}

export type BootstrapStatus = 'idle' | 'bootstrapping' | 'ready' | 'failed';

export interface AuthState {
  session: SessionRecord | null;
  user: SessionUser | null;
  accessToken: string | null;
  isAuthenticated: boolean;
  /** The start-up check has reached a decision, or somebody signed in. */
  hasBootstrapped: boolean;
  bootstrapStatus: BootstrapStatus;
  bootstrapError: string | null;
  /** The root layout runs the start-up check again whenever this changes. */
  retryBootstrapNonce: number;
  /**
   * The last session has ended by itself, and its learner has not read so yet. It outlives the app: a phone can end that
   * in the night, before anybody looks.
   */
  isEndUntold: boolean;
  /** After a sign-in use `openSession`: it first sees to what another learner left on this device. */
  setSession(session: AuthSession | null): void;
  clearSession(): void;
  /** Clears a session that did not end by its learner's wish: they are told. */
  loseSession(): void;
  endTold(): void;
  setHasBootstrapped(value: boolean): void;
  beginBootstrap(): void;
  completeBootstrap(): void;
  failBootstrap(error: unknown): void;
  requestBootstrapRetry(): void;
}

const SIGNED_OUT = { session: null, user: null, accessToken: null, isAuthenticated: false };

const UNTOLD = 'noka.sessionEnd';

/** Who is signed in: each start finds that out anew. The device keeps only whom it has still to tell of their end. */
export const useAuthStore = create<AuthState>()((set) => ({
  ...SIGNED_OUT,
  hasBootstrapped: false,
  bootstrapStatus: 'idle',
  bootstrapError: null,
  retryBootstrapNonce: 0,
  isEndUntold: Boolean(credentials.getItem(UNTOLD)),
  setSession: (pair) =>
    set(
      hasValidSession(pair)
        ? {
            session: pair.session,
            user: pair.user,
            accessToken: pair.session.token ?? null,
            isAuthenticated: true,
            isEndUntold: false,
          }
        : SIGNED_OUT,
    ),
  clearSession: () => set(SIGNED_OUT),
  loseSession: () => set({ ...SIGNED_OUT, isEndUntold: true }),
  endTold: () => set({ isEndUntold: false }),
  setHasBootstrapped: (hasBootstrapped) => set({ hasBootstrapped }),
  beginBootstrap: () => set({ bootstrapStatus: 'bootstrapping', bootstrapError: null }),
  completeBootstrap: () => set({ bootstrapStatus: 'ready', hasBootstrapped: true, bootstrapError: null }),
  failBootstrap: (error) =>
    set({ bootstrapStatus: 'failed', hasBootstrapped: true, bootstrapError: bootstrapErrorMessage(error) }),
  requestBootstrapRetry: () =>
    set((state) => ({
      retryBootstrapNonce: state.retryBootstrapNonce + 1,
      bootstrapStatus: 'idle',
      hasBootstrapped: false,
      bootstrapError: null,
    })),
}));

useAuthStore.subscribe(({ isEndUntold }, before) => {
  if (isEndUntold !== before.isEndUntold) credentials.setItem(UNTOLD, isEndUntold ? 'untold' : '');
});

export function hasValidSession(pair: AuthSession | null | undefined): pair is AuthSession {
  return Boolean(pair?.session?.id && pair.user?.id);
}

function bootstrapErrorMessage(error: unknown): string | null {
  return error === undefined || error === null ? null : errorText(error);
}
