import { postApiV1MeScenesIdStart } from '@/api/scenes';
import { logger } from '@/core/logger';
import type { ActiveScene, SceneCompleteSummary } from '../model/sceneLinks';
import { dailySceneAnalytics } from './dailySceneAnalytics';
import { handInScene } from './finishedScenes';

const SCOPE = 'DailyScenePlayerScreen';

/**
 * What happens while one scene is played: it counts, and tells the backend and the statistics of each step once. It lives
 * outside the screen, which the player's reports must not draw anew.
 */
export function createSceneSession(scene: ActiveScene) {
  const { sceneId, videoId, startMs, endMs, phraseCount } = scene;
  const savedIds: string[] = [];
  let tappedCount = 0;
  let playedMs = startMs;
  let hasStarted = false;
  let isOver = false;
  let isBlockReported = false;
  const watchedMs = () => Math.max(0, playedMs - startMs);
  const work = () => ({
    sceneId,
    videoId,
    watchedMs: watchedMs(),
    wordsTappedCount: tappedCount,
    wordsSavedCount: savedIds.length,
  });

  return {
    /** The video can be played. */
    start(): void {
      if (hasStarted) return;
      hasStarted = true;
      postApiV1MeScenesIdStart(sceneId).catch((error) =>
        logger.warn(SCOPE, 'Failed to record scene start', error, { sceneId }),
      );
      dailySceneAnalytics.started(scene);
    },

    reportBlocked(reason: 'not_found' | 'network'): void {
      if (isBlockReported) return;
      isBlockReported = true;
      dailySceneAnalytics.playbackBlocked({ sceneId, videoId, reason });
    },

    /** Where the scene is; it goes on from there after another one. */
    playedMs: () => playedMs,

    onPlayedMs(timeMs: number): void {
      playedMs = timeMs;
    },

    onCardSaved({ leitnerRowId }: { leitnerRowId: string | null }): void {
      if (leitnerRowId) savedIds.push(leitnerRowId);
    },

    /** The word sheet opens as usual. */
    onWordOpened(): void {
      tappedCount += 1;
    },

    /** The scene has been played to its end. What came out of it; nothing when that has been told already. */
    complete(): SceneCompleteSummary | null {
      if (isOver) return null;
      isOver = true;
      handInScene(sceneId).catch((error) =>
        logger.warn(SCOPE, 'Failed to record scene completion', error, { sceneId }),
      );
      dailySceneAnalytics.completed({ ...work(), phraseCount });
      return { sceneId, videoId, phraseCount, savedIds, tappedCount };
    },

    /** The learner leaves; it counts as leaving only in the middle of the scene. */
    leave(): void {
      if (!hasStarted || isOver) return;
      isOver = true;
      const share = watchedMs() / Math.max(1, endMs - startMs);
      dailySceneAnalytics.exited({ ...work(), progressPercent: Math.min(100, Math.round(100 * share)) });
    },
  };
}
