import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';
import { useAuthStore } from '@/core/session/authStore';
import { usePathsHome } from '@/path/data/usePathsHome';
import { onAppStateChange } from '@/platform/appState';
import { useHomeFeedQuery } from './feedQueries';
import { useDailyScene } from './finishedScenes';
import { useAwaitsHead } from './useAwaitsHead';

/** Who has just signed in still holds the home of guests, and sees it again only where their own is so long in coming. */
const OWN_FEED_MS = 5_000;

/** The home feed with the learner's scene of the day. It is read again whenever the learner comes back to the screen. */
export function useHomeFeed() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data: feed, isFetching, isError, refetch } = useHomeFeedQuery();
  const isGuest = feed?.userStatus === 'guest';
  const hasFeed = feed !== undefined;
  const ownFeed = { isLoading: isGuest && isAuthenticated && isFetching, isFetched: isError };
  const awaitsOwnFeed = useAwaitsHead(hasFeed, [ownFeed], OWN_FEED_MS);
  const scene = useDailyScene({ enabled: isAuthenticated });
  const awaitsHead = useAwaitsHead(hasFeed && !awaitsOwnFeed, [scene, usePathsHome()]);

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
    scene: (!isGuest && scene.data) || null,
    isLoading: (isFetching && !hasFeed) || awaitsOwnFeed || awaitsHead,
  };
}
