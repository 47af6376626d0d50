import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';
import { useGetApiV1MeDailyScene } from '@/api/scenes';
import { useAuthStore } from '@/core/session/authStore';
import { usePathsHome } from '@/path/data/usePathsHome';
import { onAppStateChange } from '@/platform/appState';
import { useHomeFeedQuery } from './feedQueries';
import { useAwaitsHead } from './useAwaitsHead';

/** The home feed with the learner's scene of the day. It is read again whenever the learner comes back to the screen. */
export function useHomeFeed() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data: feed, isFetching, refetch } = useHomeFeedQuery();
  const isGuest = feed?.userStatus === 'guest';
  // Who has just signed in still holds the home of guests.
  const hasFeed = feed !== undefined && !(isGuest && isAuthenticated && isFetching);
  const scene = useGetApiV1MeDailyScene({ query: { enabled: isAuthenticated } });
  const awaitsHead = useAwaitsHead(hasFeed, scene, usePathsHome());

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
    isLoading: (isFetching && !hasFeed) || awaitsHead,
  };
}
