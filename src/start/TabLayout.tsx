/*
 * Sets up the root of the app in two stages. Loading the module keeps the native splash screen up
 * and prepares API routing and the video cache. The component then opens the database and creates
 * the query client at its first render, but shows a spinner, or a notice with a retry, until
 * fonts, preferences, onboarding state and session are settled. After that it mounts the providers
 * with the background work and the navigation inside, hides the splash screen, and loads the
 * dictionary and the tab screens once interactions are over.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { QueryClientProvider } from '@tanstack/react-query';
import { ThemeProvider } from 'expo-router';
import * as SplashScreen from 'expo-splash-screen';
import { useEffect, useState } from 'react';
import { I18nextProvider } from 'react-i18next';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { useShallow } from 'zustand/react/shallow';
import { isAnywhereAvailable } from '@/bubble/data/anywhere';
import { AnalyticsProvider } from '@/core/analytics/AnalyticsProvider';
import { useAuthStore } from '@/core/session/authStore';
import { startApiRouting } from '@/core/http/apiRoute';
import { useSessionCheck } from '@/core/session/useSessionCheck';
import { refreshEnglishDictionaryStatus, scheduleDictionaryInit } from '@/dictionary/data/dictionaryDatabases';
import { afterInteractions } from '@/platform/afterInteractions';
import { useTapWatch } from '@/platform/tapWatch';
import { configureVideoCache } from '@/player/data/videoCache';
import { GlobalConfigModals } from '@/shell/config/GlobalConfigModals';
import { isRtlLanguage } from '@/shell/direction/languageDirection';
import appI18n from '@/shell/i18n/appI18n';
import { ThemedStatusBar } from '@/shell/kit/ThemedStatusBar';
import { useOnboardingStore } from '@/shell/onboarding/onboardingStore';
import { useAppStore } from '@/shell/preferences/appStore';
import { later } from '@/shell/routing/later';
import { appNavigationFonts } from '@/shell/theme/appFonts';
import { NokaDarkTheme, NokaLightTheme, appScreenBackground } from '@/shell/theme/navigationThemes';
import { useAppFonts } from '@/shell/theme/useAppFonts';
import '@/global.css';
import { RootNavigation } from './RootNavigation';
import { StartSpinner } from './StartSpinner';
import { UserDatabaseProvider, openUserDatabase } from './UserDatabaseProvider';
import { createAppQueryClient } from './appQueryClient';
import { Bootstraps } from './Bootstraps';
import { AuthBootstrapFailedGate } from './notices';
import { useAppliedPreferences } from '@/shell/preferences/useAppliedPreferences';
import { useSteadyRoot } from './useSteadyRoot';

/**
 * The import sits inside a function, so loading this module does not load the bridge with it.
 */
const AnywhereBridge = later(() => import('@/bubble/ui/AnywhereBridge'), 'AnywhereBridge');

// These three calls stand outside the component so that they run once, before the first render.
// The splash screen would otherwise hide by itself before the app has something to show.
void SplashScreen.preventAutoHideAsync();
startApiRouting();
configureVideoCache();

/** The root layout: it holds the app back until it is ready, then mounts the providers and every screen. */
export function TabLayout() {
  // The selector builds a new object each time. The shallow comparison looks at its fields, so
  // other changes in the store do not render the whole app again.
  const { hasHydrated, language, theme } = useAppStore(
    useShallow((state) => ({ hasHydrated: state.hasHydrated, language: state.language, theme: state.theme })),
  );
  const { hasBootstrapped, bootstrapStatus, requestBootstrapRetry } = useAuthStore(
    useShallow((state) => ({
      hasBootstrapped: state.hasBootstrapped,
      bootstrapStatus: state.bootstrapStatus,
      requestBootstrapRetry: state.requestBootstrapRetry,
    })),
  );
  // Here and below the function itself is passed, not its result, so React calls it for the first
  // render and keeps one client and one database start for as long as the layout is mounted.
  const [queryClient] = useState(createAppQueryClient);
  const [userDatabase] = useState(openUserDatabase);
  const fontsSettled = useAppFonts();
  const isOnboardingLoaded = useOnboardingStore((state) => state.hasHydrated);
  // All four have to be true. Should one turn false again later, the providers and every screen
  // below would be unmounted.
  const isReady = fontsSettled && hasHydrated && isOnboardingLoaded && hasBootstrapped;

  useEffect(() => {
    // An effect runs after the commit, so the providers and screens are already mounted when the
    // splash screen goes.
    if (isReady) SplashScreen.hide();
  }, [isReady]);

  useEffect(() => {
    if (!isReady) return;
    // What this returns becomes the cleanup of the effect, so the return must stay.
    return afterInteractions(() => {
      refreshEnglishDictionaryStatus();
      scheduleDictionaryInit();
      // Loading ahead is a convenience, so a failed import is dropped here and does not surface as
      // an unhandled rejection.
      fetchTabs().catch(() => undefined);
    });
  }, [isReady]);

  // These hooks stand above the early returns because React needs the same hooks in each render,
  // and because the session check has to run while the app is still held back.
  useAppliedPreferences();
  useSessionCheck();
  useSteadyRoot();
  const tapWatch = useTapWatch();

  // Asked before readiness: the other way round, a failed check would leave the learner with the
  // spinner and no button to try again.
  if (bootstrapStatus === 'failed') return <AuthBootstrapFailedGate onRetry={requestBootstrapRetry} />;
  if (!isReady) return <StartSpinner />;

  const navigationTheme = theme === 'dark' ? NokaDarkTheme : NokaLightTheme;
  // The database provider lies outside the query provider and therefore gets the client as a prop.
  // Bootstraps needs both, so it sits inside them, and beside the navigation, so that changing
  // screens does not stop its work.
  return (
    <GestureHandlerRootView {...tapWatch} style={{ flex: 1, backgroundColor: appScreenBackground(theme) }}>
      <ThemedStatusBar />
      <I18nextProvider i18n={appI18n}>
        <AnalyticsProvider>
          <UserDatabaseProvider started={userDatabase} queryClient={queryClient}>
            <QueryClientProvider client={queryClient}>
              <ThemeProvider value={{ ...navigationTheme, fonts: appNavigationFonts(language) }}>
                <Bootstraps />
                <BottomSheetModalProvider>
                  <GlobalConfigModals />
                  <RootNavigation theme={theme} appDirection={isRtlLanguage(language) ? 'rtl' : 'ltr'} />
                  {isAnywhereAvailable && <AnywhereBridge />}
                </BottomSheetModalProvider>
              </ThemeProvider>
            </QueryClientProvider>
          </UserDatabaseProvider>
        </AnalyticsProvider>
      </I18nextProvider>
    </GestureHandlerRootView>
  );
}

/** So that each tab opens at the first touch. */
async function fetchTabs(): Promise<void> {
  // Loaded one after another, so the screens do not compete with each other. An import that fails
  // ends the sequence and skips those after it.
  await import('@/path/ui/home/PathHomeScreen');
  await import('@/leitner/ui/LearnScreen');
  await import('@/catalog/ui/library/LibraryScreen');
}
