import { useMemo } from 'react';
import { useGetApiV1VideosIdDetails } from '@/api/catalog';
import { useGetApiV1MobileSeriesIdDetails } from '@/api/mobileSeries';
import { useAuthStore } from '@/core/session/authStore';
import { isVideoStreamPlayableForStreaming } from '@/player/model/playability';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import type { MediaKind } from '../model/mediaDetailsHref';
import { buildMovieViewModel } from '../model/movieViewModel';
import {
  buildSeriesViewModelFromMobile,
  getLatestPlayableEpisodeIdFromSeriesViewModel,
  type MediaViewModel,
} from '../model/seriesViewModel';

const FRESH_MS = 60_000;

/** Everything that a title's page shows, from one read: a video's details, or a series' with its episodes. */
export function useMediaDetails(kind: MediaKind, id: string) {
  const { locale } = useContentLocale();
  const isReady = useAuthStore((state) => state.bootstrapStatus === 'ready');
  const isMovie = kind === 'movie';
  const movie = useGetApiV1VideosIdDetails(id, {
    query: { enabled: isMovie && isReady && id !== '', staleTime: FRESH_MS },
  });
  const series = useGetApiV1MobileSeriesIdDetails(id, {
    query: { enabled: !isMovie && isReady && id !== '', staleTime: FRESH_MS },
  });
  const read = isMovie ? movie : series;

  const video = isMovie ? (movie.data?.data.video ?? null) : null;
  const details = isMovie ? null : (series.data?.data ?? null);
  // By hand: the page notices by its identity that the title has been read again.
  const vm = useMemo<MediaViewModel | null>(() => {
    if (video) return buildMovieViewModel(video, locale);
    return details && buildSeriesViewModelFromMobile(details, locale);
  }, [video, details, locale]);
  // Details without the title itself are of no use here.
  const isError = read.isError || (read.isSuccess && !vm);
  return {
    vm,
    /** A single video as the backend describes it. */
    movieCatalogVideo: video,
    /** What Play opens; nothing while there is nothing to play. */
    latestPlayableId: video
      ? isVideoStreamPlayableForStreaming(video)
        ? video.id
        : null
      : vm && getLatestPlayableEpisodeIdFromSeriesViewModel(vm),
    isBlockingPending: !isReady || read.isPending,
    isError,
    isRetrying: isError && read.isFetching,
    refetch: read.refetch,
  };
}
