/*
 * Opens and prepares the app database, then registers the steps that signing in and out run on it.
 * The given parts are spread last, so a test can replace any step.
 */
import { setLogoutLocalDeps, type LogoutLocalDeps } from '@/core/session/logoutDeps';
import { openDb } from '@/platform/fakes/database';
import {
  deleteData,
  hasUnsentData,
  initializeAppDatabase,
  leaveForReturn,
  moveIn,
  ownerOfData,
} from '@/start/learnerData';

const nothing = async () => undefined;
/**
 * A rejected task becomes false, so a failed leave or delete is an answer, whereas a failed moveIn
 * still rejects.
 */
const succeeds = (task: Promise<unknown>) =>
  task.then(
    () => true,
    () => false,
  );

/** Gives signing in and out what the mounted app gives them. */
export async function registerMountedApp(parts: Partial<LogoutLocalDeps> = {}): Promise<LogoutLocalDeps> {
  const db = await openDb('noka-app.db');
  await initializeAppDatabase(db);
  const deps = {
    flushPendingSync: nothing,
    hasUnsentData: () => hasUnsentData(db),
    endSession: nothing,
    closeWordLookups: () => undefined,
    ownerOfData,
    leaveForReturn: (learner: string | null) => succeeds(leaveForReturn(db, learner)),
    deleteLearnerData: () => succeeds(deleteData(db)),
    moveIn: (learner: string) => moveIn(db, learner),
    ...parts,
  };
  setLogoutLocalDeps(deps);
  return deps;
}
