import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { ErrorBoundary } from './ErrorBoundary';

/** Keeps a failure inside one route's screen, and offers the way back. */
export function GoBackBoundary({ children }: { children: ReactNode }) {
  const router = useRouter();
  // A link can open a screen with nothing behind it.
  const goBack = () => (router.canGoBack() ? router.back() : router.replace('/(tabs)'));
  return <ErrorBoundary onBack={goBack}>{children}</ErrorBoundary>;
}
