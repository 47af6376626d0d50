/*
 * Four effects share the user database and the query client. Two set up listeners, for syncing and
 * for the app's return to the foreground; one schedules a full sync on sign-in, and one registers
 * the handles that a sign-out works with.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { takeAnywhereBoxChanged } from '@/bubble/data/anywhere';
import { useAuthStore } from '@/core/session/authStore';
import { setLogoutLocalDeps } from '@/core/session/logoutDeps';
import { useUserDatabase } from '@/core/userDatabase';
import { createSyncListeners, scheduleLeitnerFullSync } from '@/leitner/data/leitnerSync';
import { onAppStateChange } from '@/platform/appState';
import { learnerDataHandles } from '../learnerData';
import { isAuthenticatedNow } from './isAuthenticatedNow';

/** Keeps the flashcards in step with the backend, and hands sign-out what it needs to upload and clear. */
export function SyncBootstrap() {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const accessToken = useAuthStore((state) => state.accessToken);

  useEffect(() => createSyncListeners({ db, queryClient, isAuthenticated: isAuthenticatedNow }), [db, queryClient]);

  useEffect(() => {
    // The token is a dependency too, so a renewed token schedules another full sync, not just a
    // sign-in.
    if (isAuthenticated && accessToken) scheduleLeitnerFullSync(db, queryClient);
  }, [isAuthenticated, accessToken, db, queryClient]);

  useEffect(
    () =>
      onAppStateChange((state) => {
        if (state !== 'active' || !isAuthenticatedNow()) return;
        // Asked for only after the session check, so a return without a session does not reach it.
        if (takeAnywhereBoxChanged()) scheduleLeitnerFullSync(db, queryClient, 0);
      }),
    [db, queryClient],
  );

  useEffect(() => {
    setLogoutLocalDeps(learnerDataHandles(db, queryClient));
    // Without this a sign-out after the unmount would still work on the old database.
    return () => setLogoutLocalDeps(null);
  }, [db, queryClient]);

  return null;
}
