import { useQueryClient } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useRef, useState } from 'react';
import type { WatchlistItemMediaType } from '@/api/model/watchlistItemMediaType';
import {
  getGetApiV1WatchlistQueryKey,
  getGetApiV1WatchlistQueryOptions,
  useGetApiV1Watchlist,
  usePostApiV1WatchlistToggle,
} from '@/api/watchlist';
import { useAuthStore } from '@/core/session/authStore';

/** Puts a title on the learner's watchlist; taking it off is the library's business. A guest is led to the sign-in. */
export function useWatchlistAdd(mediaId: string, mediaType: WatchlistItemMediaType) {
  const client = useQueryClient();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data: watchlist } = useGetApiV1Watchlist({ query: { enabled: isAuthenticated } });
  const { mutateAsync } = usePostApiV1WatchlistToggle();
  const isRunning = useRef(false);
  const [isPending, setIsPending] = useState(false);
  const isIn = (reply: typeof watchlist) => reply?.data?.some((item) => item.mediaId === mediaId) ?? false;

  /** The backend only knows how to toggle: who does not know the watchlist could take the title off. */
  async function addUnlessListed() {
    const current = await client.fetchQuery(getGetApiV1WatchlistQueryOptions());
    if (isIn(current)) return;
    await mutateAsync({ data: { mediaId, mediaType } });
    await client.invalidateQueries({ queryKey: getGetApiV1WatchlistQueryKey() });
  }

  function add(): void {
    if (!isAuthenticated) return router.push('/auth');
    if (isRunning.current || isIn(watchlist)) return;
    isRunning.current = true;
    setIsPending(true);
    const end = () => {
      isRunning.current = false;
      setIsPending(false);
    };
    addUnlessListed().then(end, end);
  }

  return { add, isPending, isInWatchlist: isIn(watchlist) };
}
