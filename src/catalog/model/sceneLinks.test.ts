/*
 * Checks that a scene and its outcome survive being turned into address strings and read back, and
 * how the readers treat damaged values. Counts fall back to 0, while a missing id, level, source
 * or time yields no scene at all.
 */
import { paramsToScene, parseSceneCompleteParams, sceneCompleteHref, scenePlayerHref } from './sceneLinks';

const scene = {
  sceneId: 's1',
  videoId: 'v1',
  seriesId: null,
  startMs: 0,
  endMs: 40_000,
  level: 'B1',
  phraseCount: 4,
  sceneNumber: 2,
  sceneTotal: 5,
  source: 'home_card',
};

it('brings a scene and its outcome through an address unchanged', () => {
  expect(paramsToScene(scenePlayerHref(scene).params)).toEqual(scene);
  const outcome = { sceneId: 's1', videoId: 'v1', phraseCount: 4, savedIds: ['a', 'b'], tappedCount: 3 };
  expect(parseSceneCompleteParams(sceneCompleteHref(outcome).params)).toEqual(outcome);
});

it('reads what others have written into an address', () => {
  const { params } = scenePlayerHref(scene);
  // Counts go through parseInt: '12x' keeps its leading 12, 'abc' and undefined end as 0. A blank
  // seriesId is read as null.
  const counts = { phraseCount: '12x', sceneNumber: 'abc', sceneTotal: undefined, seriesId: ' ' };
  expect(paramsToScene({ ...params, ...counts })).toMatchObject({
    phraseCount: 12,
    sceneNumber: 0,
    sceneTotal: 0,
    seriesId: null,
  });
  expect(parseSceneCompleteParams({ sceneId: 's', videoId: 'v', savedIds: 'a, ,b,' })?.savedIds).toEqual(['a', 'b']);
});

it.each([{ sceneId: '' }, { level: undefined }, { source: '' }, { startMs: 'soon' }])(
  'takes no scene from an address with %j',
  (flaw) => expect(paramsToScene({ ...scenePlayerHref(scene).params, ...flaw })).toBeNull(),
);
