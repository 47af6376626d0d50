/*
 * Gives the button of one title its state and its action. The cached watchlist tells whether the
 * title is on it; `add` sends the change, has that list read again and only then ends the pending
 * state.
 */
import { useQueryClient } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useRef, useState } from 'react';
import type { WatchlistItemMediaType } from '@/api/model/watchlistItemMediaType';
import { getGetApiV1WatchlistQueryKey, useGetApiV1Watchlist, usePostApiV1WatchlistToggle } from '@/api/watchlist';
import { useAuthStore } from '@/core/session/authStore';
import { changeWatchlist } from './changeWatchlist';

/** Puts a title on the learner's watchlist; taking it off is the library's business. A guest is led to the sign-in. */
export function useWatchlistAdd(mediaId: string, mediaType: WatchlistItemMediaType) {
  const client = useQueryClient();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data: watchlist } = useGetApiV1Watchlist({ query: { enabled: isAuthenticated } });
  const { mutateAsync } = usePostApiV1WatchlistToggle({
    mutation: { mutationFn: ({ data }) => changeWatchlist(data, true) },
  });
  // A ref changes at once, while state waits for a render: a second tap before that render is
  // stopped too.
  const isRunning = useRef(false);
  const [isPending, setIsPending] = useState(false);
  const isInWatchlist = watchlist?.data.some((item) => item.mediaId === mediaId) ?? false;

  function add(): void {
    if (!isAuthenticated) return router.push('/auth');
    if (isRunning.current || isInWatchlist) return;
    isRunning.current = true;
    setIsPending(true);
    const readAnew = () => client.invalidateQueries({ queryKey: getGetApiV1WatchlistQueryKey() });
    const end = () => {
      isRunning.current = false;
      setIsPending(false);
    };
    // Each step gets its callback twice, so a failed request also leads to a new read and ends the
    // pending state. The failure itself is swallowed here.
    mutateAsync({ data: { mediaId, mediaType } }).then(readAnew, readAnew).then(end, end);
  }

  return { add, isPending, isInWatchlist };
}
