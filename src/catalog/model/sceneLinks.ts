/** The scene that a scene player plays: a short window of a video. */
export interface ActiveScene {
  sceneId: string;
  videoId: string;
  seriesId: string | null;
  startMs: number;
  endMs: number;
  level: string;
  phraseCount: number;
  sceneNumber: number;
  sceneTotal: number;
  /** Where it was opened from: "home_card", "continue_now" or "deeplink". */
  source: string;
}

export const SCENE_PLAYER_PARAMS = [
  'sceneId',
  'videoId',
  'seriesId',
  'startMs',
  'endMs',
  'level',
  'phraseCount',
  'sceneNumber',
  'sceneTotal',
  'source',
] as const;
export type ScenePlayerRouteParams = Record<(typeof SCENE_PLAYER_PARAMS)[number], string>;

export const SCENE_COMPLETE_PARAMS = ['sceneId', 'videoId', 'phraseCount', 'savedIds', 'tappedCount'] as const;
export type SceneCompleteRouteParams = Record<(typeof SCENE_COMPLETE_PARAMS)[number], string>;

/** What came out of a scene that was played to its end. */
export interface SceneCompleteSummary {
  sceneId: string;
  videoId: string;
  phraseCount: number;
  /** The cards saved meanwhile, by their ids on this device. */
  savedIds: string[];
  tappedCount: number;
}

/** The way into a scene. Push it; from another scene, replace that one. */
export const scenePlayerHref = (
  scene: Omit<ActiveScene, 'seriesId' | 'sceneTotal'> & { seriesId?: string | null; sceneTotal?: number | null },
) => ({
  pathname: '/scene-player' as const,
  params: {
    sceneId: scene.sceneId,
    videoId: scene.videoId,
    seriesId: scene.seriesId ?? '',
    startMs: String(scene.startMs),
    endMs: String(scene.endMs),
    level: scene.level,
    phraseCount: String(scene.phraseCount),
    sceneNumber: String(scene.sceneNumber),
    sceneTotal: String(scene.sceneTotal ?? 0),
    source: scene.source,
  } satisfies ScenePlayerRouteParams,
});

export const sceneCompleteHref = (summary: SceneCompleteSummary) => ({
  pathname: '/scene-complete' as const,
  params: {
    sceneId: summary.sceneId,
    videoId: summary.videoId,
    phraseCount: String(summary.phraseCount),
    savedIds: summary.savedIds.join(','),
    tappedCount: String(summary.tappedCount),
  } satisfies SceneCompleteRouteParams,
});

/** The scene that an address describes; nothing when it leaves out what a scene cannot do without. */
export function paramsToScene(params: Partial<ScenePlayerRouteParams>): ActiveScene | null {
  const { sceneId, videoId, seriesId, level, source } = params;
  const startMs = parseInt(params.startMs ?? '', 10);
  const endMs = parseInt(params.endMs ?? '', 10);
  if (!sceneId || !videoId || !level || !source || Number.isNaN(startMs) || Number.isNaN(endMs)) return null;
  return {
    sceneId,
    videoId,
    seriesId: seriesId?.trim() ? seriesId : null,
    startMs,
    endMs,
    level,
    phraseCount: readCount(params.phraseCount),
    sceneNumber: readCount(params.sceneNumber),
    sceneTotal: readCount(params.sceneTotal),
    source,
  };
}

export function parseSceneCompleteParams(params: Partial<SceneCompleteRouteParams>): SceneCompleteSummary | null {
  const { sceneId, videoId, savedIds = '' } = params;
  if (!sceneId || !videoId) return null;
  return {
    sceneId,
    videoId,
    phraseCount: readCount(params.phraseCount),
    savedIds: savedIds
      .split(',')
      .map((id) => id.trim())
      .filter(Boolean),
    tappedCount: readCount(params.tappedCount),
  };
}

const readCount = (text = ''): number => parseInt(text, 10) || 0;
