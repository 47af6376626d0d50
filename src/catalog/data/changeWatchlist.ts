import type { WatchlistToggleRequest } from '@/api/shapes/catalog';
import { sendRequest } from '@/api/sendRequest';
import { getApiV1Watchlist } from '@/api/watchlist';
import { refusalOf } from '@/core/http/httpError';
import type { Send } from '@/core/sync/flight';
import { createKeptList } from '@/core/sync/keptList';
import { createOfflineQueue } from '@/core/sync/offlineQueue';

interface WatchlistChange extends WatchlistToggleRequest {
  isWanted: boolean;
  changedAt: string;
}

/** Changes that were cut short by a sign-out, or by the end of the app: nobody was told whether they have worked. */
const queue = createOfflineQueue({
  list: createKeptList<WatchlistChange>('noka-watchlist-changes'),
  tag: 'Watchlist',
  idOf: ({ mediaId }) => mediaId,
  timeOf: ({ changedAt }) => changedAt,
  afterStartMs: 2_000,
  isTriedByHand: true,
  upload: finishChanges,
});

export const flushWatchlistChanges = queue.flush;
export const createWatchlistListeners = queue.listen;

/** Puts a title on the learner's watchlist, or takes it off. */
export async function changeWatchlist(title: WatchlistToggleRequest, isWanted: boolean): Promise<void> {
  const change = { ...title, isWanted, changedAt: new Date().toISOString() };
  await queue.handIn(change, () => toggleWhereNeeded(title, isWanted));
}

/**
 * The backend only knows how to toggle, and its answer can be lost after it has done so: the list as it is now says whether
 * anything is left to do.
 */
async function toggleWhereNeeded({ mediaId, mediaType }: WatchlistToggleRequest, isWanted: boolean): Promise<void> {
  const { data: watchlist } = await getApiV1Watchlist();
  const isListed = watchlist.some((item) => item.mediaId === mediaId);
  if (isListed === isWanted) return;
  await sendRequest('POST /api/v1/watchlist/toggle', { data: { mediaId, mediaType } }, { mayBeSentAgain: false });
}

async function finishChanges(changes: WatchlistChange[], send: Send): Promise<string[]> {
  const done: string[] = [];
  for (const { isWanted, ...title } of changes) {
    try {
      await send(() => toggleWhereNeeded(title, isWanted));
    } catch (error) {
      if (refusalOf(error) === null) break;
    }
    done.push(title.mediaId);
  }
  return done;
}
