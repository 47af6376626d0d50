/*
 * Mounts the app's background work as components that return null, so that each piece has its own
 * hooks, store subscriptions and cleanup. The pieces here pass the user database, the query client
 * and the session state on to hooks and listeners of the feature modules. What must know of a
 * session at the time of an event gets the function isAuthenticatedNow, while the effects that
 * follow a sign-in subscribe to the store.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { checkClipboardReferralOnce, flushLinkAttribution } from '@/core/attribution/linkAttribution';
import { useAuthStore } from '@/core/session/authStore';
import { useUserDatabase } from '@/core/userDatabase';
import { useSmartGrammarSyncBootstrap } from '@/grammar/data/smartGrammarSync';
import { useFcmRegistration } from '@/notifications/data/pushRegistration';
import { useSmartNotification } from '@/notifications/data/useSmartNotification';
import { createPlaybackEventSyncListeners } from '@/player/data/playbackEventQueue';
import { OnboardingGate } from '@/shell/onboarding/OnboardingGate';
import { OtaUpdatesBootstrap } from '@/shell/updates/OtaUpdatesBootstrap';
import { useWidgetLeitnerSync } from '@/widget/data/widgetLeitnerSync';
import { isAuthenticatedNow } from './isAuthenticatedNow';
import { PathAttemptSyncBootstrap } from './PathAttemptSyncBootstrap';
import { SyncBootstrap } from './SyncBootstrap';

/** The work behind the screens. It starts in this order, and none of it draws anything. */
export function Bootstraps() {
  // React runs the effects of siblings in the order of the elements, so moving a line here changes
  // what starts first.
  return (
    <>
      <OnboardingGate />
      <AuthQueryRefresh />
      <SyncBootstrap />
      <LinkAttributionBootstrap />
      <SmartGrammarSyncBootstrap />
      <PlaybackEventSyncBootstrap />
      <PathAttemptSyncBootstrap />
      <SmartNotificationBootstrap />
      <FcmRegistrationBootstrap />
      <OtaUpdatesBootstrap />
    </>
  );
}

function SmartGrammarSyncBootstrap() {
  useSmartGrammarSyncBootstrap({
    db: useUserDatabase(),
    queryClient: useQueryClient(),
    isAuthenticated: useAuthStore((state) => state.isAuthenticated),
  });
  return null;
}

function PlaybackEventSyncBootstrap() {
  const db = useUserDatabase();
  // The listeners' stop function is returned as the cleanup, so another database replaces them
  // instead of adding a second set.
  useEffect(() => createPlaybackEventSyncListeners({ db, isAuthenticated: isAuthenticatedNow }), [db]);
  return null;
}

/** The reminders, and the widget's record of the cards that are due. */
function SmartNotificationBootstrap() {
  useSmartNotification();
  useWidgetLeitnerSync();
  return null;
}

function FcmRegistrationBootstrap() {
  useFcmRegistration();
  return null;
}

function LinkAttributionBootstrap() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  // Runs once per mount with the session state of that moment; a later sign-in is left to the
  // effect below.
  useEffect(() => void checkClipboardReferralOnce(useAuthStore.getState().isAuthenticated), []);
  useEffect(() => {
    if (isAuthenticated) void flushLinkAttribution();
  }, [isAuthenticated]);
  return null;
}

/** Fetches everything on screen again when another learner has signed in. */
export function AuthQueryRefresh() {
  const queryClient = useQueryClient();
  const userId = useAuthStore((state) => state.user?.id ?? null);
  const userIdBefore = useRef(userId);

  useEffect(() => {
    // On mount both ids are equal, so a start with a learner signed in refetches nothing. A
    // sign-out stores null, and the next sign-in then counts as a change, even of the same
    // learner.
    if (userId === userIdBefore.current) return;
    userIdBefore.current = userId;
    if (userId !== null) void queryClient.invalidateQueries();
  }, [userId, queryClient]);

  return null;
}
