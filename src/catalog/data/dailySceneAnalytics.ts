/*
 * Turns what happens to a learner in a daily scene into analytics events, one function for each
 * kind of event. Callers pass camelCase values, and the functions rename them to the snake_case
 * properties that are sent. Nothing is stored here, so counts and times must be complete when they
 * are handed in.
 */
import { analytics } from '@/core/analytics/analytics';
import type { ActiveScene } from '../model/sceneLinks';

interface ScenePlace {
  sceneId: string;
  videoId: string;
}

interface SceneWork {
  wordsTappedCount: number;
  wordsSavedCount: number;
  watchedMs: number;
}

/**
 * Shared by the completed and exited events, so both report a learner's work under the same names.
 * It picks its three fields by hand, so other properties in the rest object are not sent. Time is
 * rounded to whole milliseconds: 1234.6 becomes 1235.
 */
const work = ({ wordsTappedCount, wordsSavedCount, watchedMs }: SceneWork) => ({
  words_tapped_count: wordsTappedCount,
  words_saved_count: wordsSavedCount,
  watched_ms: Math.round(watchedMs),
});

/** A learner's way through the scene of a day. */
export const dailySceneAnalytics = {
  started: (scene: ActiveScene) =>
    analytics.capture('scene_started', {
      scene_id: scene.sceneId,
      video_id: scene.videoId,
      series_id: scene.seriesId,
      scene_level: scene.level,
      scene_number: scene.sceneNumber,
      scene_total: scene.sceneTotal,
      source: scene.source,
    }),

  completed: ({ sceneId, videoId, phraseCount, ...rest }: ScenePlace & SceneWork & { phraseCount: number }) =>
    analytics.capture('scene_completed', {
      scene_id: sceneId,
      video_id: videoId,
      phrase_count: phraseCount,
      ...work(rest),
    }),

  // The percentage goes out as given, neither rounded nor limited.
  exited: ({ sceneId, videoId, progressPercent, ...rest }: ScenePlace & SceneWork & { progressPercent: number }) =>
    analytics.capture('scene_exited', {
      scene_id: sceneId,
      video_id: videoId,
      progress_percent: progressPercent,
      ...work(rest),
    }),

  // Carries no counts of work, just the place and one of two reasons.
  playbackBlocked: ({ sceneId, videoId, reason }: ScenePlace & { reason: 'not_found' | 'network' }) =>
    analytics.capture('scene_playback_blocked', { scene_id: sceneId, video_id: videoId, reason }),

  reviewCompleted: ({ sceneId, cardsReviewed }: { sceneId: string; cardsReviewed: number }) =>
    analytics.capture('scene_review_completed', { scene_id: sceneId, cards_reviewed: cardsReviewed }),

  continueNow: ({ fromSceneId, toSceneId }: { fromSceneId: string; toSceneId: string }) =>
    analytics.capture('scene_continue_now', { from_scene_id: fromSceneId, to_scene_id: toSceneId }),
};
