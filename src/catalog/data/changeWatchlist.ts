import type { WatchlistToggleRequest } from '@/api/shapes/catalog';
import { getApiV1Watchlist, postApiV1WatchlistToggle } from '@/api/watchlist';

/**
 * Puts a title on the learner's watchlist, or takes it off. The backend only knows how to toggle, and its answer can be
 * lost after it has done so: the list as it is now says whether anything is left to do.
 */
export async function changeWatchlist(title: WatchlistToggleRequest, isWanted: boolean): Promise<void> {
  const { data: watchlist } = await getApiV1Watchlist();
  const isListed = watchlist.some(({ mediaId }) => mediaId === title.mediaId);
  if (isListed !== isWanted) await postApiV1WatchlistToggle(title);
}
