import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { ErrorBoundary } from './ErrorBoundary';

/** Keeps a failure inside one route's screen, and offers the way back. */
export function GoBackBoundary({ children }: { children: ReactNode }) {
  const router = useRouter();
  return <ErrorBoundary onBack={() => router.back()}>{children}</ErrorBoundary>;
}
