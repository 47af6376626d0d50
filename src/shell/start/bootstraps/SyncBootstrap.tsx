/*
 * Ties the sync engines to the life of this component, which draws nothing. A full sync is
 * scheduled by a session with a token or by a return to the foreground after a box change, while
 * sign-out gets its own set of functions.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useAuthStore } from '@/core/authStore';
import { setLogoutLocalDeps } from '@/core/session/logoutSteps';
import { useUserDatabase } from '@/core/userDatabase';
import { onAppStateChange } from '@/platform/appState';
import { engines } from './engines';
import { flushPendingSync } from './flushPendingSync';
import { isAuthenticatedNow } from './isAuthenticatedNow';

/** Keeps the flashcards in step with the backend, and hands sign-out what it needs to upload and clear. */
export function SyncBootstrap() {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const accessToken = useAuthStore((state) => state.accessToken);

  useEffect(
    () => engines.createSyncListeners?.({ db, queryClient, isAuthenticated: isAuthenticatedNow }),
    [db, queryClient],
  );

  useEffect(() => {
    // The token is a dependency, so a renewed one schedules another full sync.
    if (isAuthenticated && accessToken) engines.scheduleLeitnerFullSync?.(db, queryClient);
  }, [isAuthenticated, accessToken, db, queryClient]);

  useEffect(
    () =>
      onAppStateChange((state) => {
        // The session is checked before the change is taken; a change noticed while signed out
        // thus waits for a later return.
        if (state !== 'active' || !isAuthenticatedNow()) return;
        if (engines.takeAnywhereBoxChanged?.()) engines.scheduleLeitnerFullSync?.(db, queryClient, 0);
      }),
    [db, queryClient],
  );

  useEffect(() => {
    setLogoutLocalDeps({
      db,
      queryClient,
      // The engine is looked up when called, so one set after mounting is found.
      awaitLeitnerSyncIdle: async () => engines.awaitLeitnerSyncIdle?.(),
      awaitSmartGrammarSyncIdle: async () => engines.awaitSmartGrammarSyncIdle?.(),
      flushPendingSync: () => flushPendingSync(db),
    });
    return () => setLogoutLocalDeps(null);
  }, [db, queryClient]);

  return null;
}
