/*
 * Covers what the list of saved words rests on: the search and its order, the grouping by film or
 * series, and the dates and scene starts of cards. The rows are built by a helper that fills in
 * just the fields these functions need, and the order of results is part of what is checked.
 */
import { daysFromToday, sceneStartSeconds } from './cardTimes';
import type { LeitnerWordRow } from './leitnerWord';
import { holdsQuery, searchLeitnerWords } from './searchWords';
import { buildLeitnerTitleGroups, type TitleResult, type VideoResult } from './titleGroups';

const card = (word: string, rest: Partial<LeitnerWordRow> = {}) =>
  ({ id: word, word, translation: '', level: 'new', video_id: null, ...rest }) as LeitnerWordRow;

describe('a search', () => {
  const cards = [
    card('overrun'),
    card('run', { level: 'review' }),
    card('book', { translation: 'کتاب' }),
    card('library', { translation: 'کتاب‌خانه' }),
    card("don't"),
    card('kids', { translation: 'دیدن بچه‌ها' }),
    card('childish', { translation: 'مثل بچه ها' }),
  ];
  // Order shows how a card was found: "run" begins with the query and comes before "overrun",
  // which only holds it. The two cards with the same Persian plural, one written with a blank and
  // one with a half-space, swap places with the query's spelling, because a match that needs the
  // blanks removed comes last.
  it.each([
    [' RUN. ', ['run', 'overrun']],
    ['كتاب', ['book', 'library']],
    ['كتابخانه', ['library']],
    ['خانه', ['library']],
    ['کتاب خانه', ['library']],
    ['بچه ها', ['childish', 'kids']],
    ['بچه‌ها', ['kids', 'childish']],
    ['\u2067بچه\u2069', ['kids', 'childish']],
    ['Don’', ["don't"]],
    ['«Don’t»', ["don't"]],
    [' ', cards.map(({ word }) => word)],
  ])('for %j finds %j', (query, words) => {
    expect(searchLeitnerWords(cards, query, 'all').map(({ word }) => word)).toEqual(words);
  });
  it('finds titles as it finds words', () => {
    const found = ['a cake for ', 'Nine. ', '“Cake”', 'cupcake', ''].filter((query) =>
      holdsQuery('A Cake for Nine', query),
    );
    expect(found).toEqual(['a cake for ', 'Nine. ', '“Cake”', '']);
  });
  it('stays within a level', () => {
    expect(searchLeitnerWords(cards, 'r', 'review').map(({ word }) => word)).toEqual(['run']);
  });
});

it('puts cards together by film or series', () => {
  // A blank video id counts as none, so b, d and e share one group, while " e2 " is trimmed and
  // joins e1 through their common series.
  const cards = [
    card('a', { video_id: 'e1' }),
    card('b', { video_id: ' ' }),
    card('c', { video_id: 'film' }),
    card('d'),
    card('e'),
    card('f', { video_id: ' e2 ', level: 'mastered' }),
    card('g', { video_id: 'lost' }),
    card('h', { video_id: 'asked' }),
  ];
  const episode: VideoResult = { seriesId: 's', title: 'Episode', posterUrl: 'episode.jpg' };
  // "asked" has no entry here and must show as loading; "lost" is null and must show as
  // unavailable.
  const videos = new Map<string, VideoResult | null>([
    ['e1', episode],
    ['e2', episode],
    ['film', { seriesId: null, title: 'Film', posterUrl: null }],
    ['lost', null],
  ]);
  const show = (series: Map<string, TitleResult | null>) =>
    buildLeitnerTitleGroups(cards, videos, series).map((group) => [
      group.key,
      group.count,
      group.title,
      group.titleState,
    ]);
  // The group without a film stays last although its 3 cards make it the largest.
  expect(show(new Map([['s', { title: 'Series', posterUrl: null }]]))).toEqual([
    ['series:s', 2, 'Series', 'ready'],
    ['video:film', 1, 'Film', 'ready'],
    ['video:lost', 1, '', 'unavailable'],
    ['video:asked', 1, '', 'loading'],
    ['none', 3, '', 'ready'],
  ]);
  // While the series is unanswered its group already exists under the same key, with no title but
  // with an episode's poster.
  expect(show(new Map())[0]).toEqual(['series:s', 2, '', 'loading']);
  const [first] = buildLeitnerTitleGroups(cards, videos, new Map());
  expect(first).toMatchObject({
    posterUrl: 'episode.jpg',
    videoIds: new Set(['e1', 'e2']),
    byLevel: { new: 1, mastered: 1 },
  });
});

it('knows when a card comes back, and where its scene begins', () => {
  const now = new Date(2026, 4, 10, 18);
  const at = (hours: number) => new Date(2026, 4, 10, hours).toISOString();
  // Days count from midnight, not from 18:00: three hours before midnight is -0.125 days, floored
  // to -1, and 36 hours after it is 1.5, floored to 1.
  expect([at(-3), at(23), at(36), at(72), null, 'never'].map((date) => daysFromToday(date, now))).toEqual([
    -1,
    0,
    1,
    3,
    null,
    null,
  ]);
  const start = (start_time: number | null, video_timestamp: number | null) =>
    sceneStartSeconds({ start_time, video_timestamp });
  // A second of 1 would start at -1 and is held at 0. A `start_time` of 0 still goes before the 9,
  // as only null falls through, and gives no start.
  expect([start(75.6, 3), start(null, 1), start(0, 9), start(null, null)]).toEqual([73.6, 0, undefined, undefined]);
});
