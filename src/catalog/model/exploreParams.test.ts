/*
 * Checks the way from an address to the explore state and back, and from the chosen type and
 * format to what the backend is asked for. Both are tables of input and expected output.
 */
import { contentTypesFor, exploreFormatForFilter } from './exploreContentTypes';
import {
  type ExploreFilterDraft,
  type ExploreRouteParams,
  type ExploreTypeFilter,
  readExploreParams,
  writeExploreParams,
} from './exploreParams';

const given = (params: Record<string, unknown>) =>
  Object.fromEntries(Object.entries(params).filter(([, value]) => value !== undefined));

// "mostViewed" is lowered to "mostviewed", which has an alias. "sci_fi" has one too, but "sci-fi"
// and "drama" have none and drop out, as genres otherwise need their exact spelling. A format
// beside movies is not written back.
it.each<[ExploreRouteParams, ExploreRouteParams]>([
  [{}, {}],
  [
    { q: ' hello ', type: 'Movie', goal: 'Grammar', level: 'b2' },
    { q: 'hello', type: 'MOVIES', goal: 'grammar', level: 'B2' },
  ],
  [
    { type: 'music', sort: 'mostViewed' },
    { type: 'MUSIC_VIDEO', sort: 'most_viewed' },
  ],
  [
    { type: 'educational', genre: 'sci_fi' },
    { type: 'TUTORIAL', genre: 'Sci-Fi' },
  ],
  [
    { genre: 'Drama', ageRating: 'PG-13', format: 'youtube' },
    { genre: 'Drama', ageRating: 'PG-13', format: 'playlist' },
  ],
  [{ genre: 'drama', ageRating: 'pg-13', level: 'D1', type: 'opera', goal: 'all', sort: 'recommended' }, {}],
  [{ genre: 'sci-fi', level: 'All', format: 'constructor' }, {}],
  [{ type: 'movies', format: 'course' }, { type: 'MOVIES' }],
])('reads %j and writes it back as %j', (address, written) => {
  expect(given(writeExploreParams(readExploreParams(address)))).toEqual(written);
});

// Spaces are trimmed on writing only; trimming on reading would change the text while it is being
// typed.
it('keeps the text of the search field as it was typed', () => {
  expect(readExploreParams({ q: ' hello ' }).query).toBe(' hello ');
});

// The type wins over the format: a playlist stays a playlist beside "course", and movies send no
// format at all.
it.each<[ExploreTypeFilter, ExploreFilterDraft['seriesFormat'], object, string | undefined]>([
  ['all', 'all', { types: ['MOVIE', 'SERIES', 'MUSIC_VIDEO', 'EDUCATIONAL'] }, undefined],
  ['all', 'course', { type: 'SERIES' }, 'course'],
  ['series', 'all', { type: 'SERIES' }, 'tv_show'],
  ['series', 'playlist', { type: 'SERIES' }, 'playlist'],
  ['playlist', 'course', { type: 'SERIES' }, 'playlist'],
  ['courses', 'all', { type: 'SERIES' }, 'course'],
  ['movies', 'course', { type: 'MOVIE' }, undefined],
  ['tutorial', 'all', { type: 'EDUCATIONAL' }, undefined],
])('asks the backend for %s with the format %s', (type, format, types, sentFormat) => {
  expect(contentTypesFor(type, format)).toEqual(types);
  expect(exploreFormatForFilter(type, format)).toBe(sentFormat);
});
