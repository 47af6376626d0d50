import { createContext, use } from 'react';
import { useAuthStore } from '@/core/session/authStore';

/** Around screens that show made-up data: they keep to what their query cache holds. */
export const PathFixtureProvider = createContext(false);

/** Whether the path may ask the backend. */
export function useReadsPath(): boolean {
  const isPreview = use(PathFixtureProvider);
  const isSignedIn = useAuthStore((state) => state.isAuthenticated);
  return isSignedIn && !isPreview;
}
