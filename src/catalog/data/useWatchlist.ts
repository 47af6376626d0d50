import { type Mutation, useMutation, useMutationState, useQueryClient } from '@tanstack/react-query';
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import type { WatchlistItemMediaType } from '@/api/model/watchlistItemMediaType';
import type { WatchlistItem, WatchlistToggleRequest } from '@/api/shapes/catalog';
import { getGetApiV1WatchlistQueryKey, useGetApiV1Watchlist } from '@/api/watchlist';
import { isCanceled } from '@/core/http/httpError';
import { useAuthStore } from '@/core/session/authStore';
import { showErrorToast } from '@/core/showErrorToast';
import { readWatchlistAnew, watchlistChanges, type WatchlistChange } from './watchlistChanges';

const CHANGE = ['changeWatchlist'];
const UNDER_WAY = { mutationKey: CHANGE, status: 'pending' as const };
const changeOf = (mutation: Mutation) => mutation.state.variables as WatchlistChange;

/**
 * Which titles are on the learner's watchlist, and how they get there and away. A guest has none, and is led to the
 * sign-in.
 */
export function useWatchlist() {
  const { t } = useTranslation();
  const client = useQueryClient();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data: watchlist } = useGetApiV1Watchlist({ query: { enabled: isAuthenticated } });
  const changes = useMutationState({ filters: UNDER_WAY, select: changeOf });

  const { mutateAsync } = useMutation({
    mutationKey: CHANGE,
    mutationFn: watchlistChanges.send,
    onSuccess(_answer, change) {
      client.setQueryData(
        getGetApiV1WatchlistQueryKey(),
        (before) => before && { ...before, data: withChange(before.data, change) },
      );
    },
    onSettled(_answer, error) {
      const library = readWatchlistAnew(client);
      // A title that was taken off leaves the library with the next answer: until then it is on its way.
      return error ? undefined : library;
    },
  });

  const findItem = (mediaId: string) => watchlist?.data.find((item) => item.mediaId === mediaId);
  const findChange = (mediaId: string) => changes.find((change) => change.mediaId === mediaId);
  const isListed = (mediaId: string): boolean => findItem(mediaId) !== undefined;
  /** As it will be, while a change is under way. */
  const isSaved = (mediaId: string): boolean => findChange(mediaId)?.isWanted ?? isListed(mediaId);

  /** A second tap while the first is under way does nothing. */
  async function send(change: WatchlistChange): Promise<void> {
    if (!isAuthenticated) return router.push('/auth');
    const underWay = client.getMutationCache().findAll(UNDER_WAY).map(changeOf);
    if (!underWay.some(({ mediaId }) => mediaId === change.mediaId)) await mutateAsync(change);
  }

  return {
    isListed,
    isSaved,
    isChanging: (mediaId: string): boolean => findChange(mediaId) !== undefined,
    /** The library does not say what kind of title it lists. */
    mediaTypeOf: (mediaId: string): WatchlistItemMediaType => findItem(mediaId)?.mediaType ?? 'video',

    /** Says nothing when it fails: the title is seen to stay as it was. */
    change: (title: WatchlistToggleRequest, isWanted: boolean) =>
      void send({ ...title, isWanted }).catch(() => undefined),

    toggle: (mediaId: string, mediaType: WatchlistItemMediaType) =>
      void send({ mediaId, mediaType, isWanted: !isSaved(mediaId) }).catch((error: unknown) => {
        if (!isCanceled(error)) showErrorToast(t('watchlist.toggleError'));
      }),
  };
}

function withChange(items: WatchlistItem[], { mediaId, mediaType, isWanted }: WatchlistChange): WatchlistItem[] {
  const others = items.filter((item) => item.mediaId !== mediaId);
  const createdAt = new Date().toISOString();
  return isWanted ? [...others, { id: mediaId, userId: '', mediaId, mediaType, createdAt, title: '' }] : others;
}
