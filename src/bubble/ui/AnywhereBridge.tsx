import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, { FadeInDown, FadeOutDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAuthStore, type AuthState } from '@/core/authStore';
import { APP_CHANNEL, DIRECT_API_URL, TUNNEL_API_URL } from '@/core/buildSettings';
import { getApiRoute, subscribeApiRoute, type ApiRoute } from '@/core/http/apiRoute';
import { useUserDatabase } from '@/core/userDatabase';
import { Nok } from '@/mascot/ui/Nok';
import { onAppStateChange } from '@/platform/appState';
import { AppText } from '@/shell/kit/AppText';
import { isAnywhereAvailable, setAnywhereConfig, setAnywhereRoutes, setAnywhereSession } from '../data/anywhere';
import { anywhereAnalytics } from '../data/bubbleAnalytics';
import { saveWaitingWords } from '../data/waitingWords';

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

function SavedToast({ word, onHide }: { word: string; onHide: () => void }) {
  const { bottom } = useSafeAreaInsets();
  const router = useRouter();
  const open = () => {
    onHide();
    router.push('/leitner-words');
  };
  return (
    <Animated.View
      accessibilityLiveRegion="polite"
      entering={FadeInDown.duration(220)}
      exiting={FadeOutDown.duration(180)}
      className="rounded-2xl border border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh"
      style={[styles.toast, { bottom: bottom + 24 }]}
    >
      <Nok mood="happy" view="body" size={40} />
      <View className="flex-1 gap-0.5">
        <AppText numberOfLines={1} className="text-right text-sm font-semibold">
          {`\u2068${word}\u2069 به لایتنر اضافه شد`}
        </AppText>
        <AppText numberOfLines={1} className="text-right text-xs text-noka-text-secondary">
          {'فردا برای مرور می\u200cآد'}
        </AppText>
      </View>
      <Pressable accessibilityRole="button" hitSlop={8} onPress={open} className="px-2 py-1 active:opacity-60">
        <AppText className="text-sm font-bold text-noka-primary">دیدن</AppText>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  toast: {
    position: 'absolute',
    left: 14,
    right: 14,
    direction: 'ltr',
    flexDirection: 'row-reverse',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    paddingVertical: 10,
    boxShadow: '0px 10px 24px rgba(0, 0, 0, 0.35)',
  },
});
