/*
 * Translates the explore state into the parameters of two requests, a text search and a filtered
 * listing, and turns either reply into the same grid items. A search reply comes as separate
 * lists, which are merged with videos first and episodes left out. A listing reply is one mixed
 * list, mapped in its own order with episodes kept, and can then be narrowed to the selected type.
 * Drafts are dropped on both paths before mapping.
 */
import type { ContentSortBy } from '@/api/model/contentSortBy';
import { isSeriesShapedExploreRow } from '@/api/model/isSeriesShapedExploreRow';
import { normalizeFormatTypeFromRecord } from '@/api/model/normalizeFormatTypeFromRecord';
import type { SeriesFormat } from '@/api/model/seriesFormat';
import type { SortOrder } from '@/api/model/sortOrder';
import type { WatchlistItemMediaType } from '@/api/model/watchlistItemMediaType';
import type {
  CatalogSeriesRow,
  CatalogVideoRow,
  ExploreParams,
  ExploreRow,
  SearchParams,
  SearchResults,
} from '@/api/shapes/catalog';
import { pickLocalized } from '@/core/text/localizedText';
import { contentTypesFor, exploreFormatForFilter, isTutorialLikeContentType } from './exploreContentTypes';
import type { ExploreFilterDraft, ExploreSortPreset, ExploreState, ExploreTypeFilter } from './exploreParams';
import { mediaDetailsHref } from './mediaDetailsHref';
import type { PosterMetrics } from './posterCard';

type Language = 'en' | 'fa';

/** One title of the grid. */
export interface ExploreGridItem {
  /**
   * The prefix keeps a video and a series with the same id apart in one list.
   */
  key: string;
  kind: 'movie' | 'series';
  id: string;
  title: string;
  posterUrl?: string | null;
  genres: string[];
  status?: string | null;
  /** From here on: of a single video. */
  level?: string | null;
  durationSeconds?: number | null;
  /**
   * Unset on series, just as formatType is unset on videos; the type filter relies on both.
   */
  contentType?: string | null;
  metrics?: PosterMetrics;
  /** Of a series. */
  formatType?: SeriesFormat;
}

const LIMIT = 30;

/**
 * "recommended" spreads to nothing, so no order is sent at all. A new preset has to be entered
 * here before the code compiles.
 */
const SORTS: Record<ExploreSortPreset, { sortBy?: ContentSortBy; sortOrder?: SortOrder }> = {
  recommended: {},
  newest: { sortBy: 'newest', sortOrder: 'desc' },
  oldest: { sortBy: 'oldest', sortOrder: 'asc' },
  most_viewed: { sortBy: 'most_viewed', sortOrder: 'desc' },
  title_asc: { sortBy: 'title', sortOrder: 'asc' },
};

/** The listing by filters knows two of the orders. */
const EXPLORE_SORTS: Partial<Record<ExploreSortPreset, ExploreParams['sort_by']>> = {
  newest: 'newest',
  most_viewed: 'popular',
};

/**
 * A blank query counts as none, and " cake " is sent as "cake". The flag for standalone movies is
 * either true or absent, never false, so other types do not exclude such films.
 */
export function buildSearchParams({ query, type, goal, filters }: ExploreState, lang: Language): SearchParams {
  return withoutUnset({
    q: query.trim() || undefined,
    ...contentTypesFor(type, filters.seriesFormat),
    genre: chosen(filters.genre),
    lang,
    limit: LIMIT,
    level: chosen(filters.level),
    isStandaloneMovie: type === 'movies' || undefined,
    format: exploreFormatForFilter(type, filters.seriesFormat),
    learningGoal: chosen(goal),
    ageRating: chosen(filters.ageRating),
    ...SORTS[filters.sort],
  });
}

/**
 * Leaves the query out, and silently drops an order that the listing cannot express: "oldest" and
 * "title_asc" send no sort_by. It asks for the first page only.
 */
export function buildExploreParams({ type, goal, filters }: ExploreState, lang: Language): ExploreParams {
  return withoutUnset({
    ...contentTypesFor(type, filters.seriesFormat),
    level: chosen(filters.level),
    genre: chosen(filters.genre),
    learningGoal: chosen(goal),
    sort_by: EXPLORE_SORTS[filters.sort],
    lang,
    page: 1,
    limit: LIMIT,
    format: exploreFormatForFilter(type, filters.seriesFormat),
    ageRating: chosen(filters.ageRating),
  });
}

/**
 * "all" is the filters' word for no choice; as undefined it is then removed from the parameters.
 */
const chosen = <T extends string>(value: 'all' | T): T | undefined => (value === 'all' ? undefined : value);

/** Replies are cached by their parameters: one that is not set must not be there at all. */
const withoutUnset = <T extends object>(params: T): T =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value !== undefined)) as T;

/** What a search has found, videos first. Episodes stand in their series. */
export function mergeResults(found: SearchResults | undefined, locale: Language): ExploreGridItem[] {
  // A missing reply or a missing list counts as empty, so a search that found only series still
  // works.
  const videos = (found?.movies ?? []).filter(({ contentType }) => contentType !== 'EPISODE').filter(isAnnounced);
  const series = (found?.series ?? []).filter(isAnnounced);
  return [
    ...videos.map((row) => mapVideoToGridItem(row, locale)),
    ...series.map((row) => mapSeriesToGridItem(row, locale)),
  ];
}

export const mapExploreRows = (rows: ExploreRow[] | undefined, locale: Language): ExploreGridItem[] =>
  (rows ?? [])
    .filter(isAnnounced)
    .map((row) => (isSeriesShapedExploreRow(row) ? mapSeriesToGridItem(row, locale) : mapVideoToGridItem(row, locale)));

/**
 * Only the exact status "DRAFT" hides a row; a row without a status is shown.
 */
const isAnnounced = ({ status }: ExploreRow): boolean => status !== 'DRAFT';

/** The backend answers more generously than it was asked. */
export const filterBySelectedType = (
  items: ExploreGridItem[],
  type: ExploreTypeFilter,
  seriesFormat: ExploreFilterDraft['seriesFormat'],
): ExploreGridItem[] => items.filter((item) => isOfType(item, type, seriesFormat));

/**
 * An unset field equals none of the values compared here, so a check on contentType also rules out
 * series, and one on formatType rules out videos.
 */
function isOfType(
  { contentType, formatType }: ExploreGridItem,
  type: ExploreTypeFilter,
  seriesFormat: ExploreFilterDraft['seriesFormat'],
): boolean {
  // There is no default on purpose of the return type: a new filter type without a case leaves a
  // path that returns nothing, which the compiler rejects.
  switch (type) {
    case 'all':
      // With "playlist" chosen, films and songs disappear as well, since they have no format.
      return seriesFormat === 'all' || formatType === seriesFormat;
    case 'movies':
      return contentType === 'MOVIE';
    case 'series':
      // Episodes have no format to compare, so they are matched by content type. They belong to TV
      // shows: with "course" chosen, only courses remain.
      return (
        formatType === exploreFormatForFilter(type, seriesFormat) ||
        (contentType === 'EPISODE' && (seriesFormat === 'all' || seriesFormat === 'tv_show'))
      );
    case 'playlist':
      return formatType === 'playlist';
    case 'courses':
      return formatType === 'course';
    case 'music_video':
      return contentType === 'MUSIC_VIDEO';
    case 'tutorial':
      return isTutorialLikeContentType(contentType);
  }
}

const mapVideoToGridItem = (row: CatalogVideoRow, locale: Language): ExploreGridItem => ({
  key: `v-${row.id}`,
  kind: 'movie',
  id: row.id,
  title: pickLocalized(row.title, locale),
  posterUrl: row.posterUrl,
  genres: row.genres ?? [],
  status: row.status,
  level: row.level,
  durationSeconds: row.durationSeconds,
  contentType: row.contentType,
  metrics: {
    targetVocab: row.target_vocab_count,
    phrasalVerb: row.phrasal_verb_count,
    idiom: row.idiom_count,
    collocation: row.collocation_count,
  },
});

const mapSeriesToGridItem = (row: CatalogSeriesRow, locale: Language): ExploreGridItem => ({
  key: `s-${row.id}`,
  kind: 'series',
  id: row.id,
  title: pickLocalized(row.title, locale),
  posterUrl: row.posterUrl,
  genres: row.genres ?? [],
  status: row.status,
  formatType: normalizeFormatTypeFromRecord(row),
});

export const navigationTarget = ({ kind, id }: ExploreGridItem) => mediaDetailsHref(kind, id);

/**
 * Kind is checked first because series carry no content type and would otherwise end as "video".
 * Episodes, songs and videos of unknown type are all "video".
 */
export function watchlistMediaType({ kind, contentType }: ExploreGridItem): WatchlistItemMediaType {
  if (kind === 'series') return 'series';
  return contentType === 'MOVIE' ? 'movie' : 'video';
}
