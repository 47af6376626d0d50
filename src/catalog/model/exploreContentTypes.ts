import type { GetApiV1VideosExploreTypesItem } from '@/api/model/getApiV1VideosExploreTypesItem';
import type { SeriesFormat } from '@/api/model/seriesFormat';
import { type ExploreFilterDraft, type ExploreTypeFilter, takesSeriesFormat } from './exploreParams';

// The learner picks among seven types; the backend knows four, and formats of series.

type ContentType = GetApiV1VideosExploreTypesItem;

const CONTENT_TYPES: Record<Exclude<ExploreTypeFilter, 'all'>, ContentType> = {
  movies: 'MOVIE',
  series: 'SERIES',
  playlist: 'SERIES',
  courses: 'SERIES',
  music_video: 'MUSIC_VIDEO',
  tutorial: 'EDUCATIONAL',
};

const ALL_CONTENT_TYPES: ContentType[] = ['MOVIE', 'SERIES', 'MUSIC_VIDEO', 'EDUCATIONAL'];

/** One type where the choice comes down to one, else the list of all. */
export function contentTypesFor(
  type: ExploreTypeFilter,
  seriesFormat: ExploreFilterDraft['seriesFormat'],
): { type: ContentType } | { types: ContentType[] } {
  if (type !== 'all') return { type: CONTENT_TYPES[type] };
  return seriesFormat === 'all' ? { types: [...ALL_CONTENT_TYPES] } : { type: 'SERIES' };
}

/** The series format to ask for. Series without a chosen format are TV shows. */
export function exploreFormatForFilter(
  type: ExploreTypeFilter,
  seriesFormat: ExploreFilterDraft['seriesFormat'] = 'all',
): SeriesFormat | undefined {
  if (type === 'courses') return 'course';
  if (type === 'playlist') return 'playlist';
  if (!takesSeriesFormat(type)) return undefined;
  if (seriesFormat !== 'all') return seriesFormat;
  return type === 'series' ? 'tv_show' : undefined;
}

export const isTutorialLikeContentType = (contentType: string | null | undefined): boolean =>
  contentType === 'TUTORIAL' || contentType === 'EDUCATIONAL';
