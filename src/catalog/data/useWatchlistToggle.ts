import { useQueryClient } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { WatchlistItemMediaType } from '@/api/model/watchlistItemMediaType';
import type { WatchlistItem } from '@/api/shapes/catalog';
import { getGetApiV1WatchlistQueryKey, useGetApiV1Watchlist, usePostApiV1WatchlistToggle } from '@/api/watchlist';
import { isCanceled } from '@/core/http/httpError';
import { useAuthStore } from '@/core/session/authStore';
import { showErrorToast } from '@/core/showErrorToast';
import { changeWatchlist } from './changeWatchlist';

/**
 * Which titles are on the learner's watchlist, and a toggle that shows its result before the backend has answered.
 * A guest has no watchlist: the toggle leads to the sign-in.
 */
export function useWatchlistToggle() {
  const { t } = useTranslation();
  const client = useQueryClient();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data: watchlist } = useGetApiV1Watchlist({ query: { enabled: isAuthenticated } });
  /** Whether a title shall be on the list, while its toggle is under way. */
  const inFlight = useRef(new Map<string, boolean>());
  /** What titles look like while their toggle runs and no watchlist has been loaded that could show it. */
  const [overrides, setOverrides] = useState<Record<string, boolean>>({});
  const dropOverride = (mediaId: string) => setOverrides(({ [mediaId]: _, ...others }) => others);

  // All steps belong to the mutation and not to the single call: they also run when the screen has closed.
  const { mutate } = usePostApiV1WatchlistToggle({
    mutation: {
      mutationFn: ({ data }) => changeWatchlist(data, inFlight.current.get(data.mediaId) === true),
      async onMutate({ data: { mediaId, mediaType } }) {
        const queryKey = getGetApiV1WatchlistQueryKey();
        // An answer that is on its way does not know this toggle yet.
        await client.cancelQueries({ queryKey });
        const before = client.getQueryData(queryKey);
        if (!before) {
          setOverrides((others) => ({ ...others, [mediaId]: true }));
          return { before };
        }
        const items = before.data;
        const others = items.filter((item) => item.mediaId !== mediaId);
        const isSaved = others.length < items.length;
        client.setQueryData(queryKey, {
          ...before,
          data: isSaved ? others : [...items, createOptimisticWatchlistItem(mediaId, mediaType)],
        });
        return { before };
      },
      onError(error, { data: { mediaId } }, context) {
        if (isCanceled(error)) return; // the list on the screen is another learner's
        if (context?.before) client.setQueryData(getGetApiV1WatchlistQueryKey(), context.before);
        else dropOverride(mediaId);
        showErrorToast(t('watchlist.toggleError'));
      },
      onSettled(_reply, _error, { data: { mediaId } }) {
        inFlight.current.delete(mediaId);
        dropOverride(mediaId);
        void client.invalidateQueries({ queryKey: getGetApiV1WatchlistQueryKey() });
      },
    },
  });

  const savedIds = new Set(watchlist?.data.map(({ mediaId }) => mediaId));
  const isSaved = (mediaId: string): boolean => overrides[mediaId] ?? savedIds.has(mediaId);
  return {
    isSaved,

    /** A second tap while the first is under way does nothing. */
    toggle(mediaId: string, mediaType: WatchlistItemMediaType): void {
      if (!isAuthenticated) return router.push('/auth');
      if (inFlight.current.has(mediaId)) return;
      inFlight.current.set(mediaId, !isSaved(mediaId));
      mutate({ data: { mediaId, mediaType } });
    },

    isToggling: (mediaId: string): boolean => inFlight.current.has(mediaId),
  };
}

const createOptimisticWatchlistItem = (mediaId: string, mediaType: WatchlistItemMediaType): WatchlistItem => ({
  id: `optimistic-${mediaId}`,
  userId: '',
  mediaId,
  mediaType,
  createdAt: new Date().toISOString(),
  title: '',
});
