import type { StartWatchSessionDtoSource } from '../model/startWatchSessionDtoSource';
import type { Needed } from './needed';

export interface StartWatchSessionDto {
  videoId: string;
  /** The furthest whole second reached while the video has been open. */
  positionSec: number;
  platform: 'android';
  source: StartWatchSessionDtoSource;
}

export interface EndWatchSessionDto {
  positionSec: number;
  /** Whole seconds since the session's last report, 45 at most. */
  watchedDeltaSec: number;
}

export interface UpdateWatchProgressDto extends EndWatchSessionDto {
  sessionId: string;
}

export interface UpsertVideoProgressDto {
  videoId: string;
  lastWatchedSecond: number;
  durationSeconds?: number;
  isCompleted: boolean;
}

export interface VideoProgressEntry {
  videoId: Needed<string>;
  lastWatchedSecond: Needed<number>;
  isCompleted: boolean;
}

export interface PlaybackEventBatch {
  /** 1 to 100. */
  events: PlaybackEvent[];
}

export interface PlaybackEvent {
  contentId: string;
  /** The player's own id for the viewing, not that of a watch session. */
  sessionId: string;
  positionMs: number;
  /** 0: not known. */
  durationMs: number;
  eventType: 'pause' | 'seek' | 'heartbeat' | 'ended' | 'background' | 'unmount';
  clientTs: string;
}
