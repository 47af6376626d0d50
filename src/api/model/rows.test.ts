/*
 * Tables of sample rows pin down how a listing row is told to be a series and how a series format
 * is settled.
 */
import { isSeriesShapedExploreRow } from './isSeriesShapedExploreRow';
import { normalizeFormatTypeFromRecord } from './normalizeFormatTypeFromRecord';

it.each([
  ['a title by language and no content type', { id: 's1', title: { en: 'Harbour' } }, true],
  ['an empty content type', { id: 's1', title: { en: 'Harbour' }, contentType: '' }, true],
  ['a content type', { id: 'v1', title: { en: 'Cake' }, contentType: 'MOVIE' }, false],
  ['a plain title', { id: 'v1', title: 'Cake' }, false],
])('an explore row with %s', (_, row, isSeries) => {
  // The cast lets rows carry only the fields the check reads.
  expect(isSeriesShapedExploreRow(row as never)).toBe(isSeries);
});

// A null first spelling gives way to the second, and matching is case-sensitive: "Course" falls
// back to tv_show.
it.each([
  [{ formatType: 'youtube_playlist' }, 'playlist'],
  [{ formatType: null, format_type: 'course' }, 'course'],
  [{ formatType: 'Course' }, 'tv_show'],
  [{}, 'tv_show'],
])('a series with %j is a %s', (record, format) => {
  expect(normalizeFormatTypeFromRecord(record)).toBe(format);
});
