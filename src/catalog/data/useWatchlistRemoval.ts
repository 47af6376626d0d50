import { useQueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import type { WatchlistItemMediaType } from '@/api/model/watchlistItemMediaType';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import { getGetApiV1WatchlistQueryKey, useGetApiV1Watchlist, usePostApiV1WatchlistToggle } from '@/api/watchlist';
import { useAuthStore } from '@/core/session/authStore';
import { changeWatchlist } from './changeWatchlist';

/** Takes titles off the watchlist. A title stays in its place until the backend has answered and the library is read again. */
export function useWatchlistRemoval() {
  const client = useQueryClient();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data: watchlist } = useGetApiV1Watchlist({ query: { enabled: isAuthenticated } });
  const { mutateAsync } = usePostApiV1WatchlistToggle({
    mutation: { mutationFn: ({ data }) => changeWatchlist(data, false) },
  });
  const running = useRef(new Set<string>());
  const [removingMediaId, setRemovingMediaId] = useState<string | null>(null);

  /** The library does not say what kind of title it lists. */
  const mediaTypeOf = (mediaId: string): WatchlistItemMediaType =>
    watchlist?.data.find((item) => item.mediaId === mediaId)?.mediaType ?? 'video';

  function remove(mediaId: string): void {
    if (running.current.has(mediaId)) return;
    const end = () => {
      running.current.delete(mediaId);
      setRemovingMediaId((latest) => (latest === mediaId ? null : latest));
    };
    running.current.add(mediaId);
    setRemovingMediaId(mediaId);
    mutateAsync({ data: { mediaId, mediaType: mediaTypeOf(mediaId) } })
      // Also after a failure: it may be off all the same.
      .catch(() => client.invalidateQueries({ queryKey: getGetApiV1FeedLibraryQueryKey() }))
      .then(() => client.invalidateQueries({ queryKey: getGetApiV1WatchlistQueryKey() }))
      .then(end, end);
  }

  return { remove, mediaTypeOf, removingMediaId };
}
