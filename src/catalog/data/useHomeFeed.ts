import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useGetApiV1MeDailyScene } from '@/api/scenes';
import { useAuthStore } from '@/core/session/authStore';
import { usePathsHome } from '@/path/data/usePathsHome';
import { onAppStateChange } from '@/platform/appState';
import { useHomeFeedQuery } from './feedQueries';

/** How long the feed waits for what stands above it: coming later, that pushes all else away under the learner's finger. */
const HEAD_WAIT_MS = 2_000;

/** The home feed with the learner's scene of the day. It is read again whenever the learner comes back to the screen. */
export function useHomeFeed() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data: feed, isFetching, refetch } = useHomeFeedQuery();
  const isGuest = feed?.userStatus === 'guest';
  // Who has just signed in still holds the home of guests.
  const hasFeed = feed !== undefined && !(isGuest && isAuthenticated && isFetching);
  const scene = useGetApiV1MeDailyScene({ query: { enabled: isAuthenticated } });
  const path = usePathsHome();

  const lacksHead = hasFeed && [scene, path].some(({ isLoading, isFetched }) => isLoading && !isFetched);
  const [hasWaited, setHasWaited] = useState(false);
  useEffect(() => {
    if (!lacksHead) return;
    const timer = setTimeout(() => setHasWaited(true), HEAD_WAIT_MS);
    return () => {
      clearTimeout(timer);
      setHasWaited(false);
    };
  }, [lacksHead]);

  const isFirstFocus = useRef(true);
  useFocusEffect(
    useCallback(() => {
      if (!isFirstFocus.current) void refetch();
      isFirstFocus.current = false;
    }, [refetch]),
  );
  useEffect(
    () =>
      onAppStateChange((state) => {
        if (state === 'active') void refetch();
      }),
    [refetch],
  );

  return {
    feed,
    isGuest,
    scene: (!isGuest && scene.data?.data.scene) || null,
    isLoading: (isFetching && !hasFeed) || (lacksHead && !hasWaited),
  };
}
