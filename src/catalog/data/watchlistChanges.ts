import type { WatchlistToggleRequest } from '@/api/shapes/catalog';
import { sendRequest } from '@/api/sendRequest';
import { getApiV1Watchlist } from '@/api/watchlist';
import { createChangeQueue } from '@/core/sync/changeQueue';

export interface WatchlistChange extends WatchlistToggleRequest {
  isWanted: boolean;
}

/** Titles that learners put on their watchlist, or take off it. */
export const watchlistChanges = createChangeQueue<WatchlistChange>({
  key: 'noka-watchlist-changes',
  tag: 'Watchlist',
  idOf: ({ mediaId }) => mediaId,
  request: toggleWhereNeeded,
});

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
