import type { ReactNode } from 'react';
import { useGoBack } from '../routing/useGoBack';
import { ErrorBoundary } from './ErrorBoundary';

/** Keeps a failure inside one route's screen, and offers the way back. */
export function GoBackBoundary({ children }: { children: ReactNode }) {
  return <ErrorBoundary onBack={useGoBack()}>{children}</ErrorBoundary>;
}
