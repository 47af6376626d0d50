import type { LocalizedText } from '@/core/text/localizedText';
import type { Needed } from './needed';

export interface DailySceneReply {
  /** Null: no scene is offered. */
  scene?: DailyScene | null;
}

/** A short window of a film or episode. */
export interface DailyScene {
  id: Needed<string>;
  videoId: Needed<string>;
  /** Null for a film. */
  seriesId?: string | null;
  startMs: Needed<number>;
  endMs: Needed<number>;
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
