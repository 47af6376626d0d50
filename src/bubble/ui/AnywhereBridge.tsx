import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { APP_CHANNEL, DIRECT_API_URL, TUNNEL_API_URL } from '@/core/buildSettings';
import { getApiRoute, subscribeApiRoute, type ApiRoute } from '@/core/http/apiRoute';
import { useAuthStore, type AuthState } from '@/core/session/authStore';
import { useUserDatabase } from '@/core/userDatabase';
import { onAppStateChange } from '@/platform/appState';
import { isAnywhereAvailable, setAnywhereConfig, setAnywhereRoutes, setAnywhereSession } from '../data/anywhere';
import { anywhereAnalytics } from '../data/bubbleAnalytics';
import { saveWaitingWords } from '../data/waitingWords';
import { SavedToast } from './SavedToast';

const SHOWN_MS = 3_000;

/** Behind all screens: tells the pop-up over other apps what it needs, and takes in what it has left for the app. */
export function AnywhereBridge() {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  /** A new record for each word, so that the same word saved twice counts as two. */
  const [saved, setSaved] = useState<{ word: string } | null>(null);

  useEffect(() => (isAnywhereAvailable ? keepInformed() : undefined), []);

  useEffect(() => {
    const save = () => void saveWaitingWords(db, queryClient, (word) => setSaved({ word }));
    save();
    const stopFollowingSession = useAuthStore.subscribe((state, before) => {
      if (state.isAuthenticated && !before.isAuthenticated) save();
    });
    const stopFollowingApp = onAppStateChange((state) => {
      if (state !== 'active') return;
      anywhereAnalytics.flushNativeQueue();
      save();
    });
    return () => {
      stopFollowingSession();
      stopFollowingApp();
    };
  }, [db, queryClient]);

  useEffect(() => {
    if (!saved) return;
    const timer = setTimeout(() => setSaved(null), SHOWN_MS);
    return () => clearTimeout(timer);
  }, [saved]);

  return saved && <SavedToast word={saved.word} onHide={() => setSaved(null)} />;
}

/** Returns the function that ends it. */
function keepInformed(): () => void {
  const sendRoute = (route: ApiRoute) => setAnywhereRoutes(TUNNEL_API_URL, route === 'tunnel');
  setAnywhereConfig(DIRECT_API_URL, APP_CHANNEL);
  sendRoute(getApiRoute());
  anywhereAnalytics.flushNativeQueue();
  sendSession(useAuthStore.getState());
  const stops = [
    subscribeApiRoute(sendRoute),
    useAuthStore.subscribe((state, before) => {
      const watched = ['accessToken', 'isAuthenticated', 'hasBootstrapped'] as const;
      if (watched.some((field) => state[field] !== before[field])) sendSession(state);
    }),
  ];
  return () => stops.forEach((stop) => stop());
}

/** While the start-up check runs, the pop-up keeps the session it had. */
function sendSession({ isAuthenticated, accessToken, user, hasBootstrapped }: AuthState): void {
  if (isAuthenticated && accessToken) setAnywhereSession(accessToken, user?.id ?? null);
  else if (hasBootstrapped) setAnywhereSession(null, null);
}
