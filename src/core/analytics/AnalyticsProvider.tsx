/*
 * Mounts small components that draw nothing and pass changes in route, sign-in, campaign and app
 * state on to analytics. The guest identity is set up in every case, while the others need a
 * client. They sit beside the children, so the app renders the same with or without them.
 */
import { useGlobalSearchParams, usePathname } from 'expo-router';
import { useEffect, useState } from 'react';
import type { ReactNode } from 'react';
import { PostHogContentAttributionSync } from '../attribution/PostHogContentAttributionSync';
import { ensureGuestId } from '../guestId';
import { useAuthStore } from '../session/authStore';
import { analytics, createPostHogClient } from './analytics';
import { identifyUser, resetIdentity } from './identity';
import { screenParameters } from './screenParameters';
import { SessionReplayRoutePauser } from './SessionReplayRoutePauser';
import { SessionTracker } from './SessionTracker';

/** Keeps the analytics service's picture of the learner current. The syncs start in the order written here. */
export function AnalyticsProvider({ children }: { children: ReactNode }) {
  // Created once per mount and kept. Without a client the trackers are not mounted at all.
  const [client] = useState(createPostHogClient);
  return (
    <>
      <GuestIdentitySync />
      {client && (
        <>
          <PostHogScreenTracker />
          <PostHogAuthSync />
          <PostHogContentAttributionSync />
          <SessionReplayRoutePauser />
          <SessionTracker />
        </>
      )}
      {children}
    </>
  );
}

/** Gives the installation its identity at start, in builds without analytics too: requests carry it. */
function GuestIdentitySync() {
  useEffect(() => {
    let isShown = true;
    void ensureGuestId().then((guestId) => {
      // The id arrives later, so it is not registered if the provider has gone by then.
      if (isShown) analytics.register({ guest_id: guestId });
    });
    return () => {
      isShown = false;
    };
  }, []);
  return null;
}

function PostHogAuthSync() {
  const userId = useAuthStore((state) => state.user?.id);
  const role = useAuthStore((state) => state.user?.role);
  // Depends on the id and role, not on the user object, so a refreshed session with the same
  // values does not identify again.
  useEffect(() => {
    if (userId) identifyUser({ userId, role });
    else resetIdentity();
  }, [userId, role]);
  return null;
}

function PostHogScreenTracker() {
  const path = usePathname();
  // Kept as a string so that the effect compares content. A new object with equal values, or a
  // change in a parameter that is filtered out, reports no second screen.
  const parameters = JSON.stringify(screenParameters(useGlobalSearchParams()));
  useEffect(() => analytics.screen(path, JSON.parse(parameters)), [path, parameters]);
  return null;
}
