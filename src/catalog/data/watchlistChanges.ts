import type { QueryClient } from '@tanstack/react-query';
import { getGetApiV1FeedLibraryQueryKey } from '@/api/feeds';
import type { WatchlistToggleRequest } from '@/api/shapes/catalog';
import { sendRequest } from '@/api/sendRequest';
import { getApiV1Watchlist, getGetApiV1WatchlistQueryKey } from '@/api/watchlist';
import { createChangeQueue } from '@/core/sync/changeQueue';

export interface WatchlistChange extends WatchlistToggleRequest {
  isWanted: boolean;
}

/** Titles that learners put on their watchlist, or take off it. */
export const watchlistChanges = createChangeQueue<WatchlistChange>(
  'noka-watchlist-changes',
  ({ mediaId }) => mediaId,
  toggleWhereNeeded,
);

/** After a change. Settles with the library, which lists the titles, too. */
export function readWatchlistAnew(client: QueryClient): Promise<void> {
  void client.invalidateQueries({ queryKey: getGetApiV1WatchlistQueryKey() });
  return client.invalidateQueries({ queryKey: getGetApiV1FeedLibraryQueryKey() });
}

/**
 * The backend only knows how to toggle, and its answer can be lost after it has done so: the list as it is now says whether
 * anything is left to do.
 */
async function toggleWhereNeeded({ mediaId, mediaType, isWanted }: WatchlistChange): Promise<void> {
  const { data: watchlist } = await getApiV1Watchlist();
  const isListed = watchlist.some((item) => item.mediaId === mediaId);
  if (isListed === isWanted) return;
  await sendRequest('POST /api/v1/watchlist/toggle', { data: { mediaId, mediaType } }, { mayBeSentAgain: false });
}
