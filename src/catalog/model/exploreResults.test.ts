/*
 * Pins down both directions of the explore grid: the parameters built from a chosen state, and the
 * items made from the rows that come back. One shared set of rows, with a draft and an episode in
 * it, feeds the mapping and filtering cases and, cut down to its videos, the search case. Expected
 * ids are compared in order, so a change of order fails too.
 */
import type { CatalogVideoRow } from '@/api/shapes/catalog';
import { type ExploreFilterDraft, type ExploreTypeFilter, NO_FILTERS, readExploreParams } from './exploreParams';
import {
  buildExploreParams,
  buildSearchParams,
  filterBySelectedType,
  mapExploreRows,
  mergeResults,
} from './exploreResults';

it('asks search and listing for the same thing in the words of each', () => {
  const everything = readExploreParams({});
  expect(buildSearchParams(everything, 'fa')).toEqual({
    types: ['MOVIE', 'SERIES', 'MUSIC_VIDEO', 'EDUCATIONAL'],
    lang: 'fa',
    limit: 30,
  });
  const chosen = {
    ...readExploreParams({ q: ' cake ', type: 'movies', goal: 'grammar', level: 'B1', genre: 'Drama' }),
    filters: { ...NO_FILTERS, level: 'B1', genre: 'Drama', sort: 'oldest', ageRating: 'PG' } as ExploreFilterDraft,
  };
  const common = { type: 'MOVIE', level: 'B1', genre: 'Drama', learningGoal: 'grammar', ageRating: 'PG', limit: 30 };
  expect(buildSearchParams(chosen, 'en')).toEqual({
    ...common,
    q: 'cake',
    lang: 'en',
    isStandaloneMovie: true,
    sortBy: 'oldest',
    sortOrder: 'asc',
  });
  // The listing gets neither the query nor an order: it has no word for "oldest", so sort_by is
  // dropped.
  expect(buildExploreParams(chosen, 'en')).toEqual({ ...common, lang: 'en', page: 1 });
});

const video = (id: string, contentType: CatalogVideoRow['contentType'], rest = {}) => ({
  id,
  title: id,
  contentType,
  ...rest,
});
/**
 * Without a format the row still has to count as a plain series, as "show" does below.
 */
const series = (id: string, formatType?: string) => ({ id, title: { en: id }, formatType });
const rows = [
  video('film', 'MOVIE'),
  video('song', 'MUSIC_VIDEO'),
  video('lesson', 'TUTORIAL'),
  video('episode', 'EPISODE'),
  video('draft', 'MOVIE', { status: 'DRAFT' }),
  series('show'),
  series('list', 'youtube_playlist'),
  series('course', 'course'),
];

it.each<[ExploreTypeFilter, ExploreFilterDraft['seriesFormat'], string]>([
  ['all', 'all', 'film song lesson episode show list course'],
  ['all', 'playlist', 'list'],
  ['movies', 'course', 'film'],
  ['series', 'all', 'episode show'],
  ['series', 'course', 'course'],
  ['playlist', 'all', 'list'],
  ['courses', 'all', 'course'],
  ['music_video', 'all', 'song'],
  ['tutorial', 'all', 'lesson'],
])('of all rows, %s with the format %s shows: %s', (type, format, shown) => {
  // Mapping has already dropped the draft, so no case shows it, not even "all" with "all".
  const items = filterBySelectedType(mapExploreRows(rows, 'en'), type, format);
  expect(items.map(({ id }) => id).join(' ')).toBe(shown);
});

it('shows what a search found, videos first, without episodes and drafts', () => {
  // Narrows the mixed rows to videos; the episode and the draft stay in, so that merging has
  // something to drop.
  const movies = rows.filter((row): row is ReturnType<typeof video> => 'contentType' in row);
  const found = mergeResults({ movies, series: [series('show')] }, 'en');
  expect(found.map(({ key }) => key)).toEqual(['v-film', 'v-song', 'v-lesson', 's-show']);
  expect(mergeResults({ series: [series('show')] }, 'en')).toHaveLength(1);
  expect(mergeResults(undefined, 'en')).toEqual([]);
});
