/*
 * Runs the app's background work through components that return null, which ties listeners,
 * fetches and uploads to the life of React effects. They draw on the query client, the user
 * database and the auth store. State read while rendering runs an effect again when it changes,
 * whereas long-lived listeners get a function that reads the store at the moment of use, so a
 * sign-in or sign-out does not replace them. What a listener factory returns is handed to React as
 * the cleanup, so unmounting or a new client or database stops the old listeners.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { readAccountAnew } from '@/account/data/authSessionQuery';
import { profileChanges } from '@/account/data/profileChanges';
import { activeWordsQueryKey } from '@/active-words/data/overview';
import { takeAnywhereBoxChanged } from '@/bubble/data/anywhere';
import { createSceneListeners } from '@/catalog/data/finishedScenes';
import { readWatchlistAnew, watchlistChanges } from '@/catalog/data/watchlistChanges';
import { checkClipboardReferralOnce, flushLinkAttribution } from '@/core/attribution/linkAttribution';
import { useAuthStore } from '@/core/session/authStore';
import { finishSettling } from '@/core/session/openSession';
import { isWayBackFromSignIn } from '@/core/session/sessionKeys';
import { showErrorToast } from '@/core/showErrorToast';
import { useUserDatabase } from '@/core/userDatabase';
import { useSmartGrammarSyncBootstrap } from '@/grammar/data/smartGrammarSync';
import { createSyncListeners, scheduleLeitnerFullSync } from '@/leitner/data/leitnerSync';
import { useFcmRegistration } from '@/notifications/data/pushRegistration';
import { useSmartNotification } from '@/notifications/data/useSmartNotification';
import { createGrammarQueueListeners } from '@/path/data/grammarCompletionQueue';
import { createPathAttemptSyncListeners } from '@/path/data/pathAttemptQueue';
import { keepPathHome } from '@/path/data/storedPathHome';
import { onAppStateChange } from '@/platform/appState';
import { getStartingLink } from '@/platform/startingLink';
import { createPlaybackEventSyncListeners } from '@/player/data/playbackEventQueue';
import { createPlaceListeners } from '@/player/data/placeUploads';
import { OnboardingGate } from '@/shell/onboarding/OnboardingGate';
import { OtaUpdatesBootstrap } from '@/shell/updates/OtaUpdatesBootstrap';
import { startAppIconSync } from '@/widget/data/appIconSync';
import { startWidgetAnalytics } from '@/widget/data/widgetAnalytics';
import { useWidgetLeitnerSync } from '@/widget/data/widgetLeitnerSync';
import { startWidgetSync } from '@/widget/data/widgetSync';
import { SessionExpired } from './SessionExpired';
import { refetchOnNetworkReturn } from './appQueryClient';
import { keepLastStreak } from './lastStreak';
import { followTheDay } from './newDay';

/** The work behind the screens. It starts in this order, and none of it draws anything. */
export function Bootstraps() {
  // Siblings that mount or update together run their effects from top to bottom. As
  // AuthQueryRefresh stands above SyncBootstrap, a new learner's queries are reset before the full
  // sync of their cards is scheduled.
  return (
    <>
      <OnboardingGate />
      <SessionExpired />
      <AuthQueryRefresh />
      <ReturnQueryRefresh />
      <SyncBootstrap />
      <GoogleSignInBootstrap />
      <LinkAttributionBootstrap />
      <SmartGrammarSyncBootstrap />
      <PlaybackEventSyncBootstrap />
      <ChangeSyncBootstrap />
      <PathAttemptSyncBootstrap />
      <SmartNotificationBootstrap />
      <FcmRegistrationBootstrap />
      <OtaUpdatesBootstrap />
    </>
  );
}

/** Asked whenever background work is about to start. */
const isAuthenticatedNow = () => useAuthStore.getState().isAuthenticated;

/** Fetches everything on screen again when another learner has signed in. */
export function AuthQueryRefresh() {
  const queryClient = useQueryClient();
  // A guest is null here, never undefined, so the comparison below sees one value for nobody.
  const userId = useAuthStore((state) => state.user?.id ?? null);
  // Starts with whoever is signed in at mounting, so a session that was already there fetches
  // nothing anew.
  const userIdBefore = useRef(userId);

  useEffect(() => {
    if (userId === userIdBefore.current) return;
    // Noted before the check for null, so that a sign-out counts as a change: sara, null, sara
    // refreshes once, at the second sara.
    userIdBefore.current = userId;
    if (userId === null) return;
    // Read anew only when the learner's cards are here: until then, a guest's numbers would be told as theirs.
    void queryClient.resetQueries({ queryKey: activeWordsQueryKey });
    // Without a filter this marks the whole cache as stale and fetches the queries in use again.
    // Their old values stay visible meanwhile, unlike those of the reset above.
    void queryClient.invalidateQueries();
  }, [userId, queryClient]);

  return null;
}

function ReturnQueryRefresh() {
  const queryClient = useQueryClient();
  // In these three effects the result of the call becomes the cleanup. Braces without a return
  // would lose it and leave the old listeners running.
  useEffect(() => refetchOnNetworkReturn(queryClient), [queryClient]);
  useEffect(() => followTheDay(queryClient), [queryClient]);
  useEffect(() => keepLastStreak(queryClient), [queryClient]);
  return null;
}

/** Keeps the flashcards in step with the backend. */
export function SyncBootstrap() {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const accessToken = useAuthStore((state) => state.accessToken);

  // Gets the function and not the value of this render, so the listeners stay in place through
  // sign-ins and sign-outs and still see the present state.
  useEffect(() => createSyncListeners({ db, queryClient, isAuthenticated: isAuthenticatedNow }), [db, queryClient]);

  useEffect(() => {
    // A learner can be signed in before a token is there, and the sync waits for it. A token that
    // goes from null to one value and then to another schedules two syncs.
    if (isAuthenticated && accessToken) scheduleLeitnerFullSync(db, queryClient);
  }, [isAuthenticated, accessToken, db, queryClient]);

  useEffect(
    () =>
      onAppStateChange((state) => {
        if (state !== 'active') return;
        // Runs at each return to the foreground, whether or not somebody is signed in, and nothing
        // below waits for it.
        void finishSettling();
        // The order of the two conditions matters, because asking for the change also takes it.
        // For a guest the first one stops the line, so the change is kept for a return after the
        // sign-in. The 0 asks for the sync at once.
        if (isAuthenticatedNow() && takeAnywhereBoxChanged()) scheduleLeitnerFullSync(db, queryClient, 0);
      }),
    [db, queryClient],
  );

  return null;
}

/** Lets a learner in who comes back from Google after the phone had ended the app. */
function GoogleSignInBootstrap() {
  const router = useRouter();
  const { t } = useTranslation();
  // An effect event sees the router and the translations of the latest render, so the effect below
  // can do without dependencies and run once.
  const resume = useEffectEvent(async () => {
    const link = await getStartingLink();
    if (!link || !isWayBackFromSignIn(link)) return;
    // Imported after the link has been checked, so that an ordinary start does not load the
    // sign-in code.
    const { resumeGoogleSignIn } = await import('@/account/data/signIn');
    const outcome = await resumeGoogleSignIn(link);
    // There are three endings: an error is translated and shown, an outcome without one leads to
    // its next screen, and no outcome at all does nothing.
    if (outcome?.error) showErrorToast(t(outcome.error));
    // Who has already gone elsewhere is signed in there.
    else if (outcome && !router.canGoBack()) router.replace(outcome.next);
  });
  // The void keeps the promise from being returned, since React accepts nothing but a function as
  // cleanup.
  useEffect(() => void resume(), []);
  return null;
}

function LinkAttributionBootstrap() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  // Takes the state at mounting and is not repeated at a later sign-in. The effect below runs at
  // mounting as well as at each change, so it serves both cases.
  useEffect(() => void checkClipboardReferralOnce(isAuthenticatedNow()), []);
  useEffect(() => {
    if (isAuthenticated) void flushLinkAttribution();
  }, [isAuthenticated]);
  return null;
}

function SmartGrammarSyncBootstrap() {
  // Here the value of this render is passed and not the function, so the hook is called with the
  // new state after each change.
  useSmartGrammarSyncBootstrap({
    db: useUserDatabase(),
    queryClient: useQueryClient(),
    isAuthenticated: useAuthStore((state) => state.isAuthenticated),
  });
  return null;
}

function PlaybackEventSyncBootstrap() {
  const db = useUserDatabase();
  // Kept apart from the effect below, so that another database restarts these listeners and leaves
  // the others alone.
  useEffect(() => createPlaybackEventSyncListeners({ db, isAuthenticated: isAuthenticatedNow }), [db]);
  useEffect(() => createPlaceListeners(isAuthenticatedNow), []);
  return null;
}

/** Scenes that ended without a network, and what a sign-out or the end of the app has cut short. */
function ChangeSyncBootstrap() {
  const queryClient = useQueryClient();
  useEffect(
    () => watchlistChanges.listen(isAuthenticatedNow, () => void readWatchlistAnew(queryClient)),
    [queryClient],
  );
  useEffect(() => createSceneListeners(queryClient, isAuthenticatedNow), [queryClient]);
  useEffect(() => profileChanges.listen(isAuthenticatedNow, () => void readAccountAnew(queryClient)), [queryClient]);
  return null;
}

/** The path's summary and queues, the home-screen widget and the launcher icon. */
function PathAttemptSyncBootstrap() {
  const queryClient = useQueryClient();
  useEffect(() => {
    // Started from top to bottom and stopped in the same order. The cleanup calls each entry, so
    // whatever is added here has to return its stop function.
    const stops = [
      keepPathHome(queryClient),
      createPathAttemptSyncListeners(queryClient, isAuthenticatedNow),
      createGrammarQueueListeners(queryClient, isAuthenticatedNow),
      startWidgetSync(queryClient),
      startWidgetAnalytics(),
      startAppIconSync(),
    ];
    return () => stops.forEach((stop) => stop());
  }, [queryClient]);
  return null;
}

/** The reminders, and the widget's record of the cards that are due. */
function SmartNotificationBootstrap() {
  // A state change inside either hook renders this empty component again, not the screens.
  useSmartNotification();
  useWidgetLeitnerSync();
  return null;
}

function FcmRegistrationBootstrap() {
  useFcmRegistration();
  return null;
}
