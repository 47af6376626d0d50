/*
 * Serves the catalog to guests: single titles by id, and two listings that filter, sort and cut
 * the same set of titles. A listing query goes through filtersOf and typesOf to listTitles, then
 * through sortTitles, and only then do the show functions turn the sorted titles into rows. The
 * catalog's own objects stay inside; each answer is built field by field, so a new catalog field
 * reaches the app only when a show function names it. The database is read here only for the
 * watcher counts that sorting by views needs.
 */
import { z } from 'zod';
import { ContentGenre } from '@/api/model/contentGenre';
import { ContentSortBy } from '@/api/model/contentSortBy';
import { GetApiV1SearchLang } from '@/api/model/getApiV1SearchLang';
import { GetApiV1SearchLevel } from '@/api/model/getApiV1SearchLevel';
import { GetApiV1VideosExploreSortBy } from '@/api/model/getApiV1VideosExploreSortBy';
import { GetApiV1VideosExploreTypesItem } from '@/api/model/getApiV1VideosExploreTypesItem';
import { SeriesFormat } from '@/api/model/seriesFormat';
import { SortOrder } from '@/api/model/sortOrder';
import { VideoAgeRating } from '@/api/model/videoAgeRating';
import type {
  CatalogSeries,
  CatalogSeriesRow,
  CatalogVideo,
  CatalogVideoRow,
  MobileEpisode,
} from '@/api/shapes/catalog';
import { findSeries, findVideo, isSeries, type Series, type Video } from '../content/catalog';
import { grammarOf } from '../content/grammar';
import { uuidFor } from '../content/ids';
import { learningCounts } from '../content/learningCounts';
import { type ListedType, listTitles } from '../content/listing';
import { type Family, pageQuery, Refusal, route } from '../contract';
import { type Watchers, watchersOf } from '../learning/watchers';

const listedType = z.enum(GetApiV1VideosExploreTypesItem);

/**
 * Shared by search and explore, which each add their own sort fields. A types parameter that
 * occurs once in the address arrives as a plain string, so it is wrapped into a list of one before
 * the check; without that step a single value would be refused.
 */
const listingQuery = pageQuery({ usual: 30, most: 100 }).extend({
  type: listedType.optional(),
  types: z.preprocess((value) => (typeof value === 'string' ? [value] : value), z.array(listedType).optional()),
  level: z.enum(GetApiV1SearchLevel).optional(),
  genre: z.enum(ContentGenre).optional(),
  learningGoal: z.enum(['vocabulary', 'grammar', 'listening']).optional(),
  format: z.enum(SeriesFormat).optional(),
  ageRating: z.enum(VideoAgeRating).optional(),
  lang: z.enum(GetApiV1SearchLang).optional(),
});

export const titles: Family = {
  routes: [
    route({
      method: 'GET',
      path: '/api/v1/videos/:id/details',
      access: 'guest',
      handler({ params }) {
        const video = videoWithId(params.id);
        // Uses findSeries and not seriesWithId, so a video whose series is not found still gets
        // its details, with series null, and no 404.
        const series = video.seriesId ? findSeries(video.seriesId) : undefined;
        return {
          data: {
            video: showVideo(video),
            subtitles: subtitleTracks(video),
            series: series ? showSeries(series) : null,
          },
        };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/videos/:id',
      access: 'guest',
      handler: ({ params }) => ({ data: showVideo(videoWithId(params.id)) }),
    }),

    route({
      method: 'GET',
      path: '/api/v1/series/:id',
      access: 'guest',
      handler: ({ params }) => ({ data: showSeries(seriesWithId(params.id)) }),
    }),

    route({
      method: 'GET',
      path: '/api/v1/mobile/series/:id/details',
      access: 'guest',
      handler({ params }) {
        const series = seriesWithId(params.id);
        const seasons = series.seasons.map(({ number, episodes }) => ({
          season_number: number,
          episodes: episodes.map(showEpisode),
        }));
        return { data: { series: showSeries(series), seasons } };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/search',
      access: 'guest',
      query: listingQuery.extend({
        q: z.string().max(200).optional(),
        isStandaloneMovie: z.stringbool().optional(),
        sortBy: z.enum(ContentSortBy).optional(),
        sortOrder: z.enum(SortOrder).optional(),
      }),
      handler({ query, db }) {
        const { q, isStandaloneMovie, sortBy, sortOrder, limit } = query;
        // Only a true isStandaloneMovie overrides type and types; false counts the same as leaving
        // it out.
        const types: readonly ListedType[] | undefined = isStandaloneMovie ? ['MOVIE'] : typesOf(query);
        // sortTitles sorts in place and the reverse below does so too, so both change the very
        // array that listTitles returned. This relies on listTitles handing out an array that
        // nobody else keeps.
        const found = sortTitles(listTitles({ ...filtersOf(query), text: q, types }), sortBy, watchersOf(db));
        // sortTitles knows one direction for each key, so the other one is made by turning the
        // list round. Title with desc is sorted A to Z and then reversed; newest with desc is
        // already right and stays. A sortOrder without sortBy has no effect.
        if (sortBy && sortOrder && sortOrder !== USUAL_ORDERS[sortBy]) found.reverse();
        // The limit holds for each list on its own and is applied after the split: with limit 30
        // an answer can carry 30 movies and 30 series.
        return {
          data: {
            movies: found.flatMap((title) => (isSeries(title) ? [] : [showVideoRow(title)])).slice(0, limit),
            series: found.flatMap((title) => (isSeries(title) ? [showSeriesRow(title)] : [])).slice(0, limit),
          },
        };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/videos/explore',
      access: 'guest',
      query: listingQuery.extend({ sort_by: z.enum(GetApiV1VideosExploreSortBy).optional() }),
      handler({ query, db }) {
        const { page, limit, sort_by } = query;
        const found = listTitles({ ...filtersOf(query), types: typesOf(query) });
        // Popular is this route's word for most_viewed; the other values are keys that sortTitles
        // takes as they are.
        const sorted = sortTitles(found, sort_by === 'popular' ? 'most_viewed' : sort_by, watchersOf(db));
        const rows = sorted.map((title) => (isSeries(title) ? showSeriesRow(title) : showVideoRow(title)));
        // Pages count from 1. With 65 rows and limit 30, page 3 is the slice from 60 to 90 and
        // holds 5 rows, and totalPages is 3. A page past the end gives an empty list, and no rows
        // at all give 0 pages.
        return {
          data: rows.slice((page - 1) * limit, page * limit),
          page,
          totalPages: Math.ceil(rows.length / limit),
        };
      },
    }),
  ],
};

/**
 * Turns an unknown id into a 404 refusal, so callers can use the result without a check. The watch
 * routes rely on it too, to refuse a video before they write anything.
 */
export function videoWithId(id: string): Video {
  const video = findVideo(id);
  if (!video) throw new Refusal(404, 'VIDEO_NOT_FOUND', 'There is no such video');
  return video;
}

function seriesWithId(id: string): Series {
  const series = findSeries(id);
  if (!series) throw new Refusal(404, 'SERIES_NOT_FOUND', 'There is no such series');
  return series;
}

/**
 * A single type wins over the types list; with neither, undefined goes on to listTitles.
 */
const typesOf = ({ type, types }: z.infer<typeof listingQuery>) => (type ? [type] : types);

/**
 * All is a choice in the query and not a level to match, so it is passed on as no level.
 */
const filtersOf = ({ level, genre, learningGoal, format, ageRating }: z.infer<typeof listingQuery>) => ({
  level: level === 'All' ? undefined : level,
  genre,
  learningGoal,
  format,
  ageRating,
});

/**
 * The direction sortTitles gives for each key. The two must change together, or search would
 * reverse the wrong requests.
 */
const USUAL_ORDERS: Record<ContentSortBy, SortOrder> = {
  most_viewed: 'desc',
  newest: 'desc',
  oldest: 'asc',
  title: 'asc',
  release_year: 'desc',
};

/**
 * Without a key the order of the listing stays. Both newest and release_year take the last line,
 * the later year first: for 2019 and 2023 the result is positive and 2023 moves ahead. The sort is
 * stable, so titles of the same year keep their listing order.
 */
function sortTitles(found: (Video | Series)[], sortBy: ContentSortBy | undefined, watchers: Watchers) {
  if (!sortBy) return found;
  return found.sort((a, b) => {
    if (sortBy === 'title') return a.title.en.localeCompare(b.title.en);
    if (sortBy === 'most_viewed') return watchers(b) - watchers(a);
    return sortBy === 'oldest' ? a.releaseYear - b.releaseYear : b.releaseYear - a.releaseYear;
  });
}

/** The lines with their phrases and Persian comes first; without a track in its own language the app takes that one. */
const subtitleTracks = ({ id, subtitles }: Video) =>
  subtitles
    ? [
        { id: uuidFor(`${id}-cues`), language: 'en', fileUrl: subtitles.cues },
        { id: uuidFor(`${id}-vtt`), language: 'en-GB', fileUrl: subtitles.vtt },
      ]
    : [];

/**
 * A duration of 0 goes out as null, as it does in the episode and row shapes. grammarPointCount
 * adds up the lines under each grammar entry, not the entries: two entries with 3 and 2 lines give
 * 5.
 */
function showVideo(video: Video): CatalogVideo {
  const counts = learningCounts(video);
  return {
    id: video.id,
    title: video.title,
    description: video.description,
    posterUrl: video.posterUrl,
    backdropUrl: video.backdropUrl,
    releaseYear: video.releaseYear,
    ageRating: video.ageRating,
    genres: video.genres,
    level: video.level,
    durationSeconds: video.durationSeconds || null,
    contentType: video.contentType,
    seriesId: video.seriesId,
    seasonNumber: video.seasonNumber,
    episodeNumber: video.episodeNumber,
    targetVocabCount: counts.TARGET_VOCAB,
    phrasalVerbCount: counts.PHRASAL_VERB,
    idiomCount: counts.IDIOM,
    collocationCount: counts.COLLOCATION,
    grammarPointCount: grammarOf(video).reduce((sum, { lines }) => sum + lines.length, 0),
    hlsUrl: video.hlsUrl,
    processingStatus: video.processingStatus,
    isComingSoon: video.isComingSoon,
  };
}

const showSeries = (series: Series): CatalogSeries => ({
  id: series.id,
  title: series.title,
  description: series.description,
  posterUrl: series.posterUrl,
  backdropUrl: series.backdropUrl,
  releaseYear: series.releaseYear,
  ageRating: series.ageRating,
  genres: series.genres,
  formatType: series.format,
});

/**
 * The cover of an episode is the wide backdrop, not the poster that the list rows use.
 */
const showEpisode = (video: Video): MobileEpisode => ({
  id: video.id,
  title: video.title,
  cover_url: video.backdropUrl,
  episode_number: video.episodeNumber,
  duration: video.durationSeconds || null,
  status: video.status,
  hlsUrl: video.hlsUrl,
  processingStatus: video.processingStatus,
  isComingSoon: video.isComingSoon,
  ...phraseCounts(video),
});

const showVideoRow = (video: Video): CatalogVideoRow => ({
  id: video.id,
  title: video.title,
  posterUrl: video.posterUrl,
  genres: video.genres,
  level: video.level,
  durationSeconds: video.durationSeconds || null,
  contentType: video.contentType,
  seriesId: video.seriesId,
  status: video.status,
  ...phraseCounts(video),
});

const showSeriesRow = (series: Series): CatalogSeriesRow => ({
  id: series.id,
  title: series.title,
  posterUrl: series.posterUrl,
  genres: series.genres,
  status: series.status,
  formatType: series.format,
});

/**
 * The same four counts as in showVideo, under snake case names. Episodes and video rows spread
 * this object into their answers, so a renamed key changes both.
 */
export function phraseCounts(video: Video) {
  const counts = learningCounts(video);
  return {
    target_vocab_count: counts.TARGET_VOCAB,
    phrasal_verb_count: counts.PHRASAL_VERB,
    idiom_count: counts.IDIOM,
    collocation_count: counts.COLLOCATION,
  };
}
