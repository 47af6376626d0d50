/*
 * Drives a scene session by hand and reads what it tells: the analytics events through a capturing
 * client, the backend calls through mocks. The events gather in one array, emptied before each
 * test, so a test can check their order and number.
 */
import { postApiV1MeScenesIdStart } from '@/api/scenes';
import { setAnalyticsClient } from '@/core/analytics/analytics';
import { logger } from '@/core/logger';
import { handInScene } from './finishedScenes';
import { createSceneSession } from './sceneSession';

jest.mock('@/api/scenes', () => ({ postApiV1MeScenesIdStart: jest.fn(() => Promise.resolve()) }));
// Refuses each time, so the summary and the event must come without waiting for the backend.
jest.mock('./finishedScenes', () => ({ handInScene: jest.fn(() => Promise.reject(new Error('refused'))) }));

const events: [string, Record<string, unknown>][] = [];
setAnalyticsClient({ capture: (name: string, data: Record<string, unknown>) => events.push([name, data]) } as never);
beforeEach(() => {
  events.length = 0;
  // Clears the recorded calls but keeps the implementations given to the mocks above.
  jest.clearAllMocks();
  jest.spyOn(logger, 'warn').mockImplementation();
});

const open = (window = { startMs: 10_000, endMs: 50_000 }) =>
  createSceneSession({
    ...window,
    sceneId: 's',
    videoId: 'v',
    seriesId: null,
    level: 'B1',
    phraseCount: 4,
    sceneNumber: 1,
    sceneTotal: 5,
    source: 'home_card',
  });

it('tells once that a scene began and ended, with what was done in it, also when the backend refuses it', () => {
  const session = open();
  session.start();
  session.start();
  for (let taps = 0; taps < 3; taps++) session.onWordOpened();
  session.onCardSaved({ leitnerRowId: 'a' });
  // A save without a row id is not counted, hence one saved word below.
  session.onCardSaved({ leitnerRowId: null });
  // 50 100.4 less the start at 10 000 is 40 100.4, which the event carries as 40 100.
  session.onPlayedMs(50_100.4);
  expect(session.complete()).toEqual({ sceneId: 's', videoId: 'v', phraseCount: 4, savedIds: ['a'], tappedCount: 3 });
  expect(session.complete()).toBeNull();
  // Leaving after the end must not add an exit event.
  session.leave();
  expect(events.map(([name]) => name)).toEqual(['scene_started', 'scene_completed']);
  expect(events[1]?.[1]).toMatchObject({ words_tapped_count: 3, words_saved_count: 1, watched_ms: 40_100 });
  expect(postApiV1MeScenesIdStart).toHaveBeenCalledTimes(1);
  expect(handInScene).toHaveBeenCalledTimes(1);
});

// The window is 40 000 ms long. Played to 30 000 makes 20 000 of it, 50 %; 9000 lies before the
// start and gives 0; 60 000 makes 125 %, capped at 100, while the watched time stays uncapped.
it.each([
  [30_000, 50, 20_000],
  [9000, 0, 0],
  [60_000, 100, 50_000],
])('left at %d ms, it was watched to %d %%', (playedMs, progress_percent, watched_ms) => {
  const session = open();
  session.start();
  session.onPlayedMs(playedMs);
  session.leave();
  expect(events[1]).toEqual(['scene_exited', expect.objectContaining({ progress_percent, watched_ms })]);
});

it('says nothing of a scene that never began', () => {
  open().leave();
  expect(events).toEqual([]);
});
