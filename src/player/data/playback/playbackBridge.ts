import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { type SharedValue, useSharedValue } from 'react-native-reanimated';
import { scheduleOnUI } from 'react-native-worklets';
import { Listeners } from '@/platform/listeners';
import type { VideoPlayer, VideoStatus } from '@/platform/videoPlayerTypes';
import { scheduleAfterSeekSettles } from './waits';

/** What a screen is drawn from. Time is not among it. */
export interface PlaybackState {
  videoStatus: VideoStatus;
  playbackError: { message: string } | null;
  lastStatusChange: { oldStatus: VideoStatus } | null;
  isPlaying: boolean;
}

/** What the display thread follows: the slider, the clocks. Written together. */
export interface PlaybackValues {
  currentTimeMsSV: SharedValue<number>;
  /** 0 while it is not known. */
  durationMsSV: SharedValue<number>;
  /** From 0 to 1. */
  progressRatioSV: SharedValue<number>;
  isPlayingSV: SharedValue<number>;
}

interface PlaybackHandlers {
  /** Whole milliseconds, at most once per `jsNotifyMinIntervalMs`, and at once whenever the player is read anew. */
  onTimeMs?: (timeMs: number) => void;
  /** Whole milliseconds, at every update of the player. */
  onNativeTimeMs?: (timeMs: number) => void;
}

const PLAYBACK_CUE_JS_THROTTLE_MS = 280;

/** Binds a player to the screen that shows it, for as long as the screen is there. */
export function usePlayerPlaybackBridge(
  player: VideoPlayer,
  { onTimeMs, onNativeTimeMs, jsNotifyMinIntervalMs }: PlaybackHandlers & { jsNotifyMinIntervalMs?: number } = {},
) {
  const currentTimeMsSV = useSharedValue(0);
  const durationMsSV = useSharedValue(0);
  const progressRatioSV = useSharedValue(0);
  const isPlayingSV = useSharedValue(0);
  const [values] = useState<PlaybackValues>({ currentTimeMsSV, durationMsSV, progressRatioSV, isPlayingSV });
  const [bridge] = useState(
    () =>
      new PlaybackBridge(
        player,
        ({ timeMs, durationMs, isPlaying }) =>
          scheduleOnUI(showPlayback, values, timeMs, durationMs, isPlaying ? 1 : 0),
        jsNotifyMinIntervalMs,
      ),
  );
  const state = useSyncExternalStore(bridge.subscribe, bridge.getState);
  const handleTime = useEffectEvent((timeMs: number) => onTimeMs?.(timeMs));
  const handleNativeTime = useEffectEvent((timeMs: number) => onNativeTimeMs?.(timeMs));
  useEffect(
    () =>
      bridge.start({
        onTimeMs: (timeMs) => handleTime(timeMs),
        onNativeTimeMs: (timeMs) => handleNativeTime(timeMs),
      }),
    [bridge],
  );
  return { bridge, values, ...state };
}

function showPlayback(values: PlaybackValues, timeMs: number, durationMs: number, isPlaying: number) {
  'worklet';
  values.currentTimeMsSV.value = timeMs;
  values.durationMsSV.value = durationMs;
  values.progressRatioSV.value = durationMs > 0 ? Math.min(1, Math.max(0, timeMs / durationMs)) : 0;
  values.isPlayingSV.value = isPlaying;
}

interface Reading {
  timeMs: number;
  durationMs: number;
  isPlaying: boolean;
}

/** Reads a player and steers it; once the player is released, it answers with what it knew last. */
export class PlaybackBridge {
  private state: PlaybackState;
  private readonly changes = new Listeners();
  readonly subscribe = this.changes.add;
  private handlers: PlaybackHandlers = {};
  private pushed: Reading | null = null;
  private isTimeSeen = true;
  /** Where the last failure met the film. */
  failedAt = { seconds: 0, wasPlaying: false };
  /** How often the learner has gone to a place in the film, or turned to a word there: what comes late leaves them there. */
  choices = 0;
  /** The learner has pressed play before there was anything to play. */
  isAwaited = false;
  private toldTimeMs: number | null = null;
  private toldAt = 0;

  constructor(
    private readonly player: VideoPlayer,
    private readonly show: (reading: Reading) => void,
    private readonly notifyMinIntervalMs = PLAYBACK_CUE_JS_THROTTLE_MS,
  ) {
    this.state = {
      videoStatus: player.status,
      playbackError: null,
      lastStatusChange: null,
      isPlaying: player.playing,
    };
  }

  readonly getState = (): PlaybackState => this.state;

  /** Follows the player until the function that it returns is called. */
  start(handlers: PlaybackHandlers): () => void {
    this.handlers = handlers;
    const stops = [
      this.player.onTimeUpdate(this.followTime),
      this.player.onPlayingChange(this.flushPlaybackFromPlayer),
      this.player.onStatusChange(({ status, oldStatus, error }) => {
        if (status === 'error') this.failedAt = { seconds: this.getShownSeconds(), wasPlaying: this.state.isPlaying };
        this.change({
          videoStatus: status,
          lastStatusChange: { oldStatus },
          playbackError: status === 'error' ? (error ?? null) : null,
        });
      }),
    ];
    this.flushPlaybackFromPlayer();
    return () => {
      this.handlers = {};
      for (const stop of stops) stop();
    };
  }

  /** Brings everything up to date at once, as after a seek or a pause. */
  readonly flushPlaybackFromPlayer = (): void => {
    const reading = this.read();
    if (!reading) return;
    this.push(reading);
    this.change({ isPlaying: reading.isPlaying });
    this.tell(reading.timeMs);
  };

  /** What nobody sees stands still: each update would cost a frame of the whole screen. */
  readonly setTimeSeen = (isSeen: boolean): void => {
    if (isSeen === this.isTimeSeen) return;
    this.isTimeSeen = isSeen;
    const reading = isSeen && this.read();
    if (reading) this.show(reading);
  };

  /** Whole seconds, never behind what was shown last. */
  readonly getCurrentPlaybackSeconds = (): number =>
    Math.max(Math.floor(this.getShownSeconds()), Math.floor(this.player.currentTime) || 0);

  private getShownSeconds(): number {
    return Math.max(0, (this.pushed?.timeMs ?? 0) / 1000);
  }

  /** 0 while it was never known. */
  readonly getDurationSecondsSafely = (): number => {
    const { duration } = this.player;
    return isKnown(duration) ? duration : (this.pushed?.durationMs ?? 0) / 1000;
  };

  readonly getIsPlayerPlayingSafely = (): boolean => this.player.playing;

  /** Where nothing is loaded yet, the film plays as soon as it is. */
  readonly play = (): void => {
    this.isAwaited = this.player.status === 'idle';
    this.player.play();
  };

  /** Tells whether the player was playing. */
  readonly pauseAndFlushSafely = (onlyIfPlaying = false): boolean => {
    this.isAwaited = false;
    const wasPlaying = this.player.playing;
    if (!wasPlaying && onlyIfPlaying) return false;
    this.player.pause();
    this.flushPlaybackFromPlayer();
    return wasPlaying;
  };

  readonly noteChoice = (): void => {
    this.choices += 1;
  };

  readonly seekBy = (deltaMs: number): void => {
    this.noteChoice();
    this.player.seekBy(deltaMs / 1000);
    scheduleAfterSeekSettles(this.flushPlaybackFromPlayer);
  };

  readonly seekToMs = (positionMs: number): void => {
    if (!Number.isFinite(positionMs)) return;
    this.noteChoice();
    const timeMs = Math.max(0, positionMs);
    this.player.seekTo(timeMs / 1000);
    // The slider was let go there: it must not fall back until the player has followed.
    const reading = this.read();
    if (reading && this.isTimeSeen) this.show({ ...reading, timeMs });
    scheduleAfterSeekSettles(this.flushPlaybackFromPlayer);
  };

  readonly seekToRatio = (ratio: number): void => {
    const { duration } = this.player;
    if (!isKnown(duration)) return;
    this.seekToMs(Math.min(1, Math.max(0, ratio)) * duration * 1000);
  };

  private readonly followTime = (): void => {
    const reading = this.read();
    if (!reading) return;
    const { timeMs, durationMs, isPlaying } = reading;
    this.handlers.onNativeTimeMs?.(timeMs);
    const { pushed } = this;
    if (pushed?.timeMs === timeMs && pushed.durationMs === durationMs && pushed.isPlaying === isPlaying) return;
    this.push(reading);
    if (pushed?.timeMs === timeMs || timeMs === this.toldTimeMs) return;
    if (Date.now() - this.toldAt >= this.notifyMinIntervalMs) this.tell(timeMs);
  };

  private read(): Reading | null {
    if (this.player.isReleased) return null;
    const { currentTime, duration, playing } = this.player;
    return {
      timeMs: Math.round(currentTime * 1000),
      durationMs: isKnown(duration) ? Math.round(duration * 1000) : 0,
      isPlaying: playing,
    };
  }

  private push(reading: Reading): void {
    this.pushed = reading;
    if (this.isTimeSeen) this.show(reading);
  }

  private tell(timeMs: number): void {
    this.toldAt = Date.now();
    this.toldTimeMs = timeMs;
    this.handlers.onTimeMs?.(timeMs);
  }

  private change(change: Partial<PlaybackState>): void {
    const next = { ...this.state, ...change };
    if ((Object.keys(change) as (keyof PlaybackState)[]).every((key) => next[key] === this.state[key])) return;
    this.state = next;
    this.changes.tell();
  }
}

const isKnown = (duration: number) => duration > 0 && duration < Infinity;
