import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useGetApiV1MeDailyScene } from '@/api/scenes';
import { useAuthStore } from '@/core/session/authStore';
import { onAppStateChange } from '@/platform/appState';
import { useHomeFeedQuery } from './feedQueries';

/** How long the feed waits for the scene of the day: coming later, it pushes all else away under the learner's finger. */
const SCENE_WAIT_MS = 2_000;

/** The home feed with the learner's scene of the day. It is read again whenever the learner comes back to the screen. */
export function useHomeFeed() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data: feed, isFetching, isLoading: isFeedLoading, refetch } = useHomeFeedQuery();
  const isGuest = feed?.userStatus === 'guest';
  const scene = useGetApiV1MeDailyScene({ query: { enabled: isAuthenticated && !isGuest } });

  const hasFeed = feed !== undefined;
  const [hasWaited, setHasWaited] = useState(false);
  useEffect(() => {
    if (!hasFeed) return;
    const timer = setTimeout(() => setHasWaited(true), SCENE_WAIT_MS);
    return () => clearTimeout(timer);
  }, [hasFeed]);
  const awaitsScene = hasFeed && !hasWaited && scene.isLoading && !scene.isFetched;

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
    isLoading: isFeedLoading || (isFetching && !feed) || awaitsScene,
  };
}
