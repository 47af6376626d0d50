import type { QueryClient } from '@tanstack/react-query';
import type { Db } from '@/platform/databaseTypes';

/** What signing in and out needs of the mounted app: the core itself knows no feature and none of their data. */
export interface LogoutLocalDeps {
  queryClient: QueryClient;
  db: Db;
  awaitLeitnerSyncIdle(): Promise<unknown>;
  awaitSmartGrammarSyncIdle(): Promise<unknown>;
  /** Uploads everything that the backend does not have yet. */
  flushPendingSync(): Promise<unknown>;
  /** Whether there is something that it still does not have. */
  hasUnsentData(): Promise<boolean>;
  /** Runs before the session ends: afterwards the backend would refuse the request. */
  removePushRegistration(accessToken: string | null): Promise<unknown>;
  /** Closes what shows the learner's words right now. */
  closeWordLookups(): void;
  /** Deletes the learner's data, and tells whether all of it is gone. */
  clearLearnerData(options: WipeOptions): Promise<boolean>;
  /** Gives the learner who is back what `keepUnsent` has kept. */
  bringBackUnsentData(): Promise<unknown>;
}

export interface WipeOptions {
  /** What the backend does not have waits, where nobody sees it, for the same learner's next sign-in. */
  keepUnsent: boolean;
}

let localDeps: LogoutLocalDeps | null = null;

export function setLogoutLocalDeps(deps: LogoutLocalDeps | null): void {
  localDeps = deps;
}

export const getLogoutLocalDeps = () => localDeps;
