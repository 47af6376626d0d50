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
  /** Whose data is on the device; nobody's is what was made without an account. */
  ownerOfData(): Promise<string | null>;
  /**
   * Puts aside what waits for the learner's return, where nobody sees it, and deletes the rest. Tells whether nothing is
   * left in its place. `learner` is who goes, as far as anybody knows.
   */
  leaveForReturn(learner: string | null): Promise<boolean>;
  /** Deletes the data of whoever is here, and tells whether it is gone. What others have left goes on waiting. */
  deleteLearnerData(): Promise<boolean>;
  /** What is on the device without an owner becomes this learner's, and what they left comes back. */
  moveIn(learner: string): Promise<unknown>;
}

let localDeps: LogoutLocalDeps | null = null;

export function setLogoutLocalDeps(deps: LogoutLocalDeps | null): void {
  localDeps = deps;
}

export const getLogoutLocalDeps = () => localDeps;
