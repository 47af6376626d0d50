/*
 * Pins the event names and property names that two catalogues pass to analytics.capture. Each row
 * gives a call, the event expected from it and its exact properties.
 */
import { analytics } from './analytics';
import { onboardingAnalytics as onboarding } from './onboardingAnalytics';
import { playerFunnelAnalytics as player } from './playerFunnelAnalytics';

/**
 * The catalogues look up capture on this shared object at each call, so the spy sees what they
 * send.
 */
const capture = jest.spyOn(analytics, 'capture');

it.each([
  [
    () => onboarding.cardSaved({ word: 'look after', clientCardId: null }),
    'onboarding_card_saved',
    { step_index: 2, word: 'look after', client_card_id: null },
  ],
  [
    () => onboarding.clipFinished({ watchedMs: 1234.5 }),
    'onboarding_clip_finished',
    { step_index: 3, watched_ms: 1235 },
  ],
  [() => onboarding.skipped({ stepIndex: 2 }), 'onboarding_skipped', { step_index: 2, abandoned_at_step: 2 }],
  [
    () => player.wordTapped({ source: 'player', videoId: 'v1', sceneId: '' }),
    'word_tapped',
    { source: 'player', video_id: 'v1' },
  ],
  [
    () => player.flashcardSaved({ source: 'daily_scene', videoId: 'v1', sceneId: 's1' }),
    'flashcard_saved',
    { source: 'daily_scene', video_id: 'v1', scene_id: 's1' },
  ],
])('writes an event as the service knows it: %#', (report, event, properties) => {
  report();
  // Strict equality also rejects a key that is present but undefined: the empty sceneId above must
  // leave out scene_id altogether.
  expect(capture.mock.lastCall).toStrictEqual([event, properties]);
});
