/*
 * Lays out the root stack and puts an error boundary around it, with a way home for when a screen
 * fails to render. Theme and direction come in as props and reach the screens through the shared
 * options, while the direction is also applied by a wrapper around each screen.
 */
import { Stack, useRouter } from 'expo-router';
import { ErrorBoundary } from '@/shell/errors/ErrorBoundary';
import { DirectionView } from '@/shell/direction/DirectionView';
import { appScreenBackground } from '@/shell/theme/navigationThemes';

/**
 * These routes share the same options, so they are declared in a loop. A name has to match its
 * route exactly, and a screen that needs other options gets its own entry below.
 */
const CARD_SCREENS_BEFORE_MISSION = [
  'media',
  'scene-player',
  'scene-complete',
  'review',
  'bubble',
  'player-link',
  'auth',
  'academy',
  'path-catalog',
  'path-roadmap',
  'path-day',
  'path-grammar',
  'path-xp',
] as const;

/** The root stack. Screens it does not name take its defaults. */
export function RootNavigation({ theme, appDirection }: { theme: 'dark' | 'light'; appDirection: 'rtl' | 'ltr' }) {
  // Taken outside the boundary, so going home still works when what lies inside has failed.
  const router = useRouter();
  // The tabs that lie below a screen come back; a second set of them would stay for good.
  const goHome = () => (router.canDismiss() ? router.dismissTo('/(tabs)') : router.replace('/(tabs)'));
  // Turning the gesture off for both onboarding routes means a swipe back cannot leave them
  // halfway.
  return (
    <ErrorBoundary onGoHome={goHome}>
      <Stack
        screenOptions={{
          headerShown: false,
          contentStyle: { backgroundColor: appScreenBackground(theme), direction: appDirection },
        }}
        screenLayout={({ children }) => <DirectionView>{children}</DirectionView>}
      >
        <Stack.Screen name="(tabs)" />
        <Stack.Screen name="onboarding" options={{ animation: 'none', gestureEnabled: false }} />
        {CARD_SCREENS_BEFORE_MISSION.map((name) => (
          <Stack.Screen key={name} name={name} options={{ presentation: 'card' }} />
        ))}
        <Stack.Screen name="path-mission" options={{ presentation: 'fullScreenModal' }} />
        <Stack.Screen name="path-preview" options={{ presentation: 'card' }} />
        <Stack.Screen name="path-onboarding" options={{ presentation: 'card', gestureEnabled: false }} />
      </Stack>
    </ErrorBoundary>
  );
}
