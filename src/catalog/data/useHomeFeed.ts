import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';
import { useGetApiV1MeDailyScene } from '@/api/scenes';
import { useAuthStore } from '@/core/session/authStore';
import { onAppStateChange } from '@/platform/appState';
import { useHomeFeedQuery } from './feedQueries';

/** The home feed with the learner's scene of the day. It is read again whenever the learner comes back to the screen. */
export function useHomeFeed() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data: feed, isFetching, isLoading: isFeedLoading, refetch } = useHomeFeedQuery();
  const isGuest = feed?.userStatus === 'guest';
  const scene = useGetApiV1MeDailyScene({ query: { enabled: isAuthenticated && !isGuest } });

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
    isLoading: isFeedLoading || (isFetching && !feed),
  };
}
