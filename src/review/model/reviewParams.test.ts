/*
 * Pins both directions of the review address: options to link, and raw route parameters to session
 * parameters. Each table row is a case of its own.
 */
import { buildReviewHref, parseReviewSessionParams, type ReviewHrefOptions } from './reviewParams';

// What doesn't belong to the mode is dropped: ids for due cards, a limit for random ones. A limit
// is rounded down, 7.9 to 7, and the comma between ids is encoded as %2C.
it.each<[ReviewHrefOptions | undefined, string]>([
  [undefined, '/review'],
  [{ limit: 7.9, source: 'hub_backlog' }, '/review?limit=7&src=hub_backlog'],
  [{ limit: 0, ids: ['a'] }, '/review'],
  [{ mode: 'random', limit: 5 }, '/review?mode=random'],
  [{ mode: 'box', box: 'review' }, '/review?mode=box&box=review'],
  [{ mode: 'words', source: 'leitner_words', ids: ['a', 'b'] }, '/review?mode=words&src=leitner_words&ids=a%2Cb'],
  [{ mode: 'scene', ids: [], sceneId: 's' }, '/review?mode=scene&sceneId=s'],
  [{ mode: 'video', videoIds: ['v'] }, '/review?mode=video&videoIds=v'],
])('%j is at %s', (options, href) => {
  expect(buildReviewHref(options)).toBe(href);
});

const NOTHING = { mode: 'due', box: null, ids: null, sceneId: null, videoIds: null, limit: null };

// Each case names only what differs from NOTHING. Names are matched exactly, so "Due" falls back
// to due and "Mastered" to no box. A list of mere commas becomes an empty list, not null.
it.each([
  [{ mode: 'Due', limit: ' 5 ', box: 'new' }, { limit: 5 }],
  [{ limit: '2.5' }, {}],
  [{ mode: 'random', ids: 'a', limit: '5' }, { mode: 'random' }],
  [{ mode: 'box', box: 'Mastered' }, { mode: 'box' }],
  [
    { mode: ['box', 'due'], box: 'mastered' },
    { mode: 'box', box: 'mastered' },
  ],
  [
    { mode: 'scene', ids: 'x, ,y', sceneId: 's' },
    { mode: 'scene', ids: ['x', 'y'], sceneId: 's' },
  ],
  [
    { mode: 'words', ids: ',' },
    { mode: 'words', ids: [] },
  ],
])('reads %j', (raw, params) => {
  expect(parseReviewSessionParams(raw)).toEqual({ ...NOTHING, ...params });
});
