import { QueryClient } from '@tanstack/react-query';
import { setLogoutLocalDeps, type LogoutLocalDeps } from '@/core/session/logoutDeps';
import { openDb } from '@/platform/fakes/database';

const nothing = async () => undefined;

/** Gives signing in and out what the mounted app gives them. */
export async function registerMountedApp(parts: Partial<LogoutLocalDeps> = {}): Promise<LogoutLocalDeps> {
  const deps = {
    db: await openDb('noka-app.db'),
    queryClient: new QueryClient(),
    awaitLeitnerSyncIdle: nothing,
    awaitSmartGrammarSyncIdle: nothing,
    flushPendingSync: nothing,
    hasUnsentData: async () => false,
    removePushRegistration: nothing,
    closeWordLookups: () => undefined,
    clearLearnerData: async () => true,
    bringBackUnsentData: nothing,
    ...parts,
  };
  setLogoutLocalDeps(deps);
  return deps;
}
