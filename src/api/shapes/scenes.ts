import type { LocalizedText } from '@/core/text/localizedText';

export interface DailySceneReply {
  /** Null: no scene is offered. */
  scene?: DailyScene | null;
}

/** A short window of a film or episode. */
export interface DailyScene {
  id: string;
  videoId: string;
  /** Null for a film. */
  seriesId?: string | null;
  startMs: number;
  endMs: number;
  level: string;
  phraseCount: number;
  /** From 1. */
  sceneNumber: number;
  sceneTotal: number;
  title: LocalizedText;
  hook: LocalizedText;
  artworkUrl: string | null;
  durationMs: number;
}
