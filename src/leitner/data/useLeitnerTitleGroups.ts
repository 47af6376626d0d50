/*
 * Looks up the titles and posters for the films behind the cards, then for the series these films
 * belong to, and hands both maps to `buildLeitnerTitleGroups`. The second round of queries depends
 * on the first, because a series id is known only from a video's reply. The maps are rebuilt from
 * the replies at each render, so the groups fill in step by step as answers arrive.
 */
import { useQueries } from '@tanstack/react-query';
import { getGetApiV1SeriesIdQueryOptions, getGetApiV1VideosIdQueryOptions } from '@/api/catalog';
import type { Data } from '@/api/operations';
import { toObjectStorageUrl } from '@/core/objectStorage';
import { pickLocalized } from '@/core/text/localizedText';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import type { LeitnerWordRow } from '../model/leitnerWord';
import { buildLeitnerTitleGroups, videoIdOf, type LeitnerTitleGroup, type Results } from '../model/titleGroups';

const DAY_MS = 86_400_000;

/** The cards by title. The films are looked up only while `enabled`; what is known from before shows at once. */
export function useLeitnerTitleGroups(rows: LeitnerWordRow[], enabled: boolean): { groups: LeitnerTitleGroup[] } {
  const { locale } = useContentLocale();
  const query = { enabled, staleTime: DAY_MS, gcTime: DAY_MS, retry: 1 };

  // Sorted and without repeats, so the list of queries depends on which films there are, not on
  // the order of the cards.
  const videoIds = distinct(rows.map(videoIdOf));
  const videoReplies = useQueries({
    queries: videoIds.map((id) => getGetApiV1VideosIdQueryOptions(id, { query })),
  });
  const videos = resultsOf(videoIds, videoReplies, (video) => ({
    seriesId: video.seriesId || null,
    title: pickLocalized(video.title, locale),
    posterUrl: toObjectStorageUrl(video.posterUrl) ?? null,
  }));

  const seriesIds = distinct([...videos.values()].map((video) => video?.seriesId));
  const seriesReplies = useQueries({
    queries: seriesIds.map((id) => getGetApiV1SeriesIdQueryOptions(id, { query })),
  });
  const series = resultsOf(seriesIds, seriesReplies, (record) => ({
    title: pickLocalized(record.title, locale),
    posterUrl: toObjectStorageUrl(record.posterUrl) ?? null,
  }));

  return { groups: buildLeitnerTitleGroups(rows, videos, series) };
}

const distinct = (ids: (string | null | undefined)[]): string[] =>
  [...new Set(ids)].filter((id): id is string => Boolean(id)).sort();

/** Leaves out what is still being asked for. */
function resultsOf<TRecord, T>(
  ids: string[],
  replies: { isPending: boolean; data?: Data<TRecord> }[],
  read: (record: TRecord) => T,
): Results<T> {
  return new Map(
    ids.flatMap((id, index): [string, T | null][] => {
      const reply = replies[index];
      // A missing key means still pending, which includes a disabled query with nothing cached. An
      // id whose query ended without data maps to null instead, so the grouping can tell loading
      // from unavailable.
      if (!reply || reply.isPending) return [];
      return [[id, reply.data ? read(reply.data.data) : null]];
    }),
  );
}
