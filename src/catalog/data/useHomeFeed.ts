import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useGetApiV1MeDailyScene } from '@/api/scenes';
import { useAuthStore } from '@/core/authStore';
import { usePathsHome } from '@/path/data/usePathsHome';
import { onAppStateChange } from '@/platform/appState';
import { useHomeFeedQuery } from './feedQueries';

/** The home feed with the learner's scene of the day. It is read again whenever the learner comes back to the screen. */
export function useHomeFeed() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data: feed, isFetching, isLoading: isFeedLoading, refetch } = useHomeFeedQuery();
  const isGuest = feed?.userStatus === 'guest';
  const scene = useGetApiV1MeDailyScene({ query: { enabled: isAuthenticated && !isGuest } });
  const path = usePathsHome();
  const hasWaited = useHasWaited(feed !== undefined);

  const isFirstFocus = useRef(true);
  useFocusEffect(
    useCallback(() => {
      if (!isFirstFocus.current) void refetch();
      isFirstFocus.current = false;
    }, [refetch]),
  );
  useEffect(() => onAppStateChange((state) => state === 'active' && void refetch()), [refetch]);

  // What stands above the rails comes with them, or the page would jump under the learner's finger.
  const isMissingParts = (scene.isLoading || path.isLoading) && !hasWaited;
  return {
    feed,
    isGuest,
    scene: (!isGuest && scene.data?.data?.scene) || null,
    isLoading: isFeedLoading || (isFetching && !feed) || (feed !== undefined && isMissingParts),
  };
}

const PATIENCE_MS = 1500;

/** Whether a part that has not come by now shall no longer hold the others up. */
function useHasWaited(hasStarted: boolean): boolean {
  const [hasWaited, setHasWaited] = useState(false);
  useEffect(() => {
    if (!hasStarted) return;
    const timer = setTimeout(() => setHasWaited(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [hasStarted]);
  return hasWaited;
}
