/*
 * Reads the library's update count for a badge, asking the server only while somebody is signed
 * in, and turns whatever arrives into a whole number from zero up.
 */
import { useGetApiUserLibraryUpdates } from '@/api/feeds';
import { useAuthStore } from '@/core/authStore';

const FRESH_MS = 60_000;

/** How many updates wait in the signed-in learner's library. */
export function useLibraryBadgeCount(): { count: number; isLoading: boolean } {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data, isLoading } = useGetApiUserLibraryUpdates({ query: { enabled: isAuthenticated, staleTime: FRESH_MS } });
  return { count: wholeCount(data?.count), isLoading };
}

/**
 * 2.7 becomes 2; a negative number, a string or a missing value becomes 0.
 */
const wholeCount = (value: unknown): number => (Number.isFinite(value) ? Math.max(0, Math.floor(Number(value))) : 0);
