/** What signing in and out needs of the mounted app: the core itself knows no feature and none of their data. */
export interface LogoutLocalDeps {
  /** Waits for the uploads that are under way, then uploads everything else that the backend does not have yet. */
  flushPendingSync(): Promise<unknown>;
  /** Whether there is something that it still does not have. */
  hasUnsentData(): Promise<boolean>;
  /** Ends on the backend the push messages to this device, then the session. Somebody else may be signed in by then. */
  endSession(accessToken: string): Promise<unknown>;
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
