/*
 * Pins down where a feed's actions lead and which filters the explore screen receives. The first
 * part runs resolveDynamicAction with a mocked router and compares the pushed routes, then covers
 * web addresses and modals, which leave the router aside. The second part checks when "see all" is
 * offered and how section filters become route parameters.
 */
import type { DynamicSectionFilters, FeedSection } from '@/api/shapes/feeds';
import { openedUrls } from '@/platform/fakes/links';
import { resolveDynamicAction } from './feedActions';
import { canShowFeedSectionSeeAll, mapDynamicSectionFiltersToExploreParams } from './seeAll';

const player = (videoId: string) => ({ pathname: '/media/player/[videoId]', params: { videoId, source: 'home' } });
const series = (id: string) => ({ pathname: '/media/[kind]/[id]', params: { kind: 'series', id } });

// Each row holds type, payload, fallback and the expected route. A blank payload leaves the choice
// to the fallback, where a video wins over a series. A plain id in the payload beats the fallback,
// but an id of the other kind inside JSON yields to a fallback of the wanted kind. The number 7
// does not count as an id, and text that is not valid JSON, such as '{v7', is taken as an id
// itself. Where undefined stands, nothing may open, even with a fallback at hand.
it.each<[string, string, { videoId?: string; seriesId?: string }, unknown]>([
  ['NAVIGATE_WEB', ' ', { videoId: ' v7 ', seriesId: 's1' }, player('v7')],
  ['WHATEVER', '', { seriesId: 's1' }, series('s1')],
  ['NAVIGATE_SERIES', 's9', { seriesId: 's1' }, series('s9')],
  ['NAVIGATE_SERIES', '{"video_id":"v7"}', {}, player('v7')],
  ['NAVIGATE_SERIES', '{"video_id":"v7"}', { seriesId: 's1' }, series('s1')],
  ['NAVIGATE_VIDEO', '{"series_id":"s9","video_id":7}', { videoId: 'v1' }, player('v1')],
  ['NAVIGATE_VIDEO', '{"series_id":"s9","video_id":7}', {}, series('s9')],
  ['NAVIGATE_VIDEO', '{v7', {}, player('{v7')],
  ['NAVIGATE_INTERNAL', 'explore', { videoId: 'v1' }, undefined],
  ['NAVIGATE_INTERNAL', '/explore?type=music', {}, '/explore?type=music'],
  ['NAVIGATE_SCREEN', '/media/series/a%20b?x=1', {}, series('a b')],
  ['NAVIGATE_SCREEN', '/media/movie/a%20b?x=1', {}, '/media/movie/a%20b?x=1'],
  ['NAVIGATE_SCREEN', '/media/movie/%E0%A4%A', {}, undefined],
  ['WHATEVER', 'v7', { videoId: 'v1' }, undefined],
])('%s with %j and %j opens what is meant', async (type, payload, fallback, href) => {
  const push = jest.fn();
  await resolveDynamicAction(type, payload, { router: { push }, watchSource: 'home' }, fallback);
  // An expected route means exactly one push with that single argument; undefined means no push at
  // all.
  expect(push.mock.calls).toEqual(href ? [[href]] : []);
});

it('hands web addresses to the phone and modals to the screen', async () => {
  const context = { router: { push: jest.fn() }, onOpenModal: jest.fn() };
  await resolveDynamicAction('NAVIGATE_WEB', 'https://noka.example', context);
  await resolveDynamicAction('OPEN_MODAL', '{"id":"tip","body":"Hi"}', context);
  // With an empty id the JSON is not taken as a modal's description, and the raw payload serves as
  // both id and body.
  await resolveDynamicAction('OPEN_MODAL', '{"id":"","body":"Hi"}', context);
  expect(openedUrls).toEqual(['https://noka.example']);
  expect(context.onOpenModal.mock.calls).toEqual([
    ['tip', 'Hi'],
    ['{"id":"","body":"Hi"}', '{"id":"","body":"Hi"}'],
  ]);
});

it('offers "see all" for sections that filters fill, and opens the explore screen with what it can show', () => {
  // Meets every condition for "see all"; the checks below spoil one at a time.
  const section: FeedSection = { id: 's', type: 'DYNAMIC', items: [], seeAllPayload: { targetRoute: 'EXPLORE_PAGE' } };
  expect(canShowFeedSectionSeeAll(section)).toBe(true);
  expect(canShowFeedSectionSeeAll({ ...section, seeAllPayload: null })).toBe(false);
  expect(canShowFeedSectionSeeAll({ ...section, type: 'CURATED' })).toBe(false);

  // A filter that the screen cannot show is left out, not passed on. Two content types give no
  // type, level 'All' gives no level, and newest in ascending order gives no sort. Of several
  // genres the first is kept and trimmed, so ' Drama ' becomes 'Drama', while 'drama' in lower
  // case gives none.
  const cases: [DynamicSectionFilters, object][] = [
    [
      { contentTypes: ['MOVIE'], level: 'B1', sortBy: 'title' },
      { type: 'MOVIES', level: 'B1', sort: 'title_asc' },
    ],
    [
      { contentTypes: ['MUSIC_VIDEO'], sortBy: 'newest', sortOrder: 'desc' },
      { type: 'MUSIC_VIDEO', sort: 'newest' },
    ],
    [
      {
        contentTypes: ['MOVIE', 'TUTORIAL'],
        level: 'All',
        genres: [' Drama ', 'Comedy'],
        sortBy: 'newest',
        sortOrder: 'asc',
        ageRating: ' PG-13 ',
      },
      { genre: 'Drama', ageRating: 'PG-13' },
    ],
    [{ genres: ['drama'], sortBy: 'release_year', ageRating: ' ' }, {}],
  ];
  // toEqual treats a key set to undefined like a missing one, so either form passes for a filter
  // left out.
  for (const [filters, params] of cases) expect(mapDynamicSectionFiltersToExploreParams(filters)).toEqual(params);
});
