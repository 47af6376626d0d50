/*
 * Stands in for a video player in tests: two timers play the parts of network and playback.
 * `replaceAsync` hands a source to `load`, whose timeout looks up the stream and ends in
 * `readyToPlay` or in `fail`. `play` and `pause` go through `turn`, which starts or stops the
 * interval that moves `currentTime`. Playing and status are kept apart, so a player may be playing
 * while it still loads; its time then stands still. Listeners hear of changes through
 * `changeStatus`, `turn` and the time updates.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Listeners } from '../listeners';
import type {
  VideoPlayer,
  VideoPlayerSetup,
  VideoSource,
  VideoStatus,
  VideoStatusChange,
  VideoViewProps,
} from '../videoPlayerTypes';

/** What the streams are like, by address; one that is not named here is ten minutes long and ready after 50 ms. */
export const streams = new Map<string, { seconds?: number; readyAfterMs?: number; error?: string }>();

/** Every player made so far, the newest last. */
export const videoPlayers: FakeVideoPlayer[] = [];

export const videoCache = { bytes: 0, error: null as Error | null };

/**
 * While a test has set `error`, the call rejects and the old size stays.
 */
export async function setVideoCacheSize(bytes: number): Promise<void> {
  if (videoCache.error) throw videoCache.error;
  videoCache.bytes = bytes;
}

export function useVideoPlayer(setup: VideoPlayerSetup = {}): VideoPlayer {
  // The initializer runs once per mounted component, so a `setup` that changes in later renders
  // has no effect.
  const [player] = useState(() => new FakeVideoPlayer(setup));
  useEffect(() => () => player.release(), [player]);
  return player;
}

/** It shows a picture as soon as it is laid out. */
export const VideoView = ({ player, onFirstFrame, style }: VideoViewProps) => (
  <View testID={`video-${videoPlayers.indexOf(player as FakeVideoPlayer)}`} onLayout={onFirstFrame} style={style} />
);

/**
 * The place in `videoPlayers` serves as the id: 0 for the first player, -1 for one that is not in
 * the list.
 */
export const nativeIdOf = (player: VideoPlayer): number | null => videoPlayers.indexOf(player as FakeVideoPlayer);

const TICK_MS = 50;

/** Plays nothing, but keeps the time of it by the timers of the test. */
export class FakeVideoPlayer implements VideoPlayer {
  isReleased = false;
  status: VideoStatus = 'idle';
  playing = false;
  duration = 0;
  currentTime = 0;
  muted: boolean;
  playbackRate = 1;
  source: VideoSource | null = null;
  /** What was asked of it, in order, such as "seekTo 12". */
  readonly calls: string[] = [];
  /**
   * Milliseconds of running playback, not the position: seeking and the rate leave it alone.
   */
  private played = 0;
  private clock: ReturnType<typeof setInterval> | undefined;
  private loading: ReturnType<typeof setTimeout> | undefined;
  private readonly timeUpdates = new Listeners();
  private readonly playingChanges = new Listeners();
  private readonly statusChanges = new Listeners<VideoStatusChange>();
  /**
   * Fields are set in the order they are written, so the three `Listeners` must stand above these.
   */
  readonly onTimeUpdate = this.timeUpdates.add;
  readonly onPlayingChange = this.playingChanges.add;
  readonly onStatusChange = this.statusChanges.add;

  constructor(readonly setup: VideoPlayerSetup = {}) {
    this.muted = setup.muted ?? false;
    videoPlayers.push(this);
  }

  play(): void {
    this.note('play');
    if (this.source === null) return;
    // After a failure the source loads again and the position is kept; at the end, such as 600 of
    // 600, playback starts over from 0.
    if (this.status === 'error') this.load(this.currentTime);
    else if (this.duration > 0 && this.currentTime >= this.duration) this.currentTime = 0;
    this.turn(true);
  }

  pause(): void {
    this.note('pause');
    this.turn(false);
  }

  seekTo(seconds: number): void {
    this.note(`seekTo ${seconds}`);
    if (this.isReleased) return;
    // Until the length is known (`duration` is 0) any target is taken; the timeout in `load` cuts
    // it to the length later.
    this.currentTime = this.duration > 0 ? Math.min(seconds, this.duration) : seconds;
  }

  seekBy(seconds: number): void {
    this.note(`seekBy ${seconds}`);
    this.currentTime = Math.max(0, this.currentTime + seconds);
  }

  setMuted(isMuted: boolean): void {
    this.note(`setMuted ${isMuted}`);
    this.muted = isMuted;
  }

  setPlaybackRate(rate: number): void {
    this.note(`setPlaybackRate ${rate}`);
    this.playbackRate = rate;
  }

  setMixesWithOthers(isMixing: boolean): void {
    this.note(`setMixesWithOthers ${isMixing}`);
  }

  /**
   * Resolves once loading has begun, not when the stream is ready.
   */
  async replaceAsync(source: VideoSource | null): Promise<void> {
    this.note(`replaceAsync ${source === null || typeof source === 'number' ? source : source.uri}`);
    if (this.isReleased) return;
    this.source = source;
    this.turn(false);
    this.load(0);
  }

  /** The network has no more data for it. */
  stall(): void {
    this.changeStatus('loading');
  }

  /** Data arrives again. */
  recover(): void {
    this.changeStatus('readyToPlay');
  }

  fail(message: string): void {
    // Else a load still under way would turn the failure into `readyToPlay` afterwards.
    clearTimeout(this.loading);
    this.changeStatus('error', { message });
    this.turn(false);
  }

  release(): void {
    clearInterval(this.clock);
    clearTimeout(this.loading);
    // Written straight into the fields, so no listener hears of the release. Later `play` calls
    // stop at the null source.
    const gone = { isReleased: true, status: 'idle', playing: false, source: null, duration: NaN, currentTime: NaN };
    Object.assign(this, gone);
  }

  private note(call: string): void {
    this.calls.push(call);
  }

  private load(position: number): void {
    // A source that was replaced before it was ready must not report for the new one.
    clearTimeout(this.loading);
    this.duration = 0;
    this.currentTime = position;
    if (this.source === null) return this.changeStatus('idle');
    this.changeStatus('loading');
    const uri = typeof this.source === 'number' ? String(this.source) : this.source.uri;
    const { seconds = 600, readyAfterMs = 50, error } = streams.get(uri) ?? {};
    this.loading = setTimeout(() => {
      if (error !== undefined) return this.fail(error);
      this.duration = seconds;
      // A seek to 700 while loading ends at 600 in a stream of 600 seconds.
      this.currentTime = Math.min(this.currentTime, seconds);
      this.changeStatus('readyToPlay');
      if (this.setup.timeUpdateSeconds) this.timeUpdates.tell();
    }, readyAfterMs);
  }

  private changeStatus(status: VideoStatus, error?: { message: string }): void {
    const oldStatus = this.status;
    if (status === oldStatus) return;
    this.status = status;
    this.statusChanges.tell({ status, oldStatus, error });
  }

  private turn(isPlaying: boolean): void {
    if (isPlaying === this.playing) return;
    this.playing = isPlaying;
    clearInterval(this.clock);
    if (isPlaying) this.clock = setInterval(() => this.tick(), TICK_MS);
    this.playingChanges.tell();
  }

  private tick(): void {
    // During a stall the interval runs on, but neither position nor `played` grows.
    if (this.status !== 'readyToPlay') return;
    this.currentTime = Math.min(this.duration, this.currentTime + (TICK_MS / 1000) * this.playbackRate);
    this.played += TICK_MS;
    const { timeUpdateSeconds } = this.setup;
    // True in the first tick of each period, also when 50 ms does not divide it: with 0.12 s,
    // ticks at 50 and 100 pass silently, 150 leaves 30 and tells.
    if (timeUpdateSeconds && this.played % (timeUpdateSeconds * 1000) < TICK_MS) this.timeUpdates.tell();
    if (this.currentTime >= this.duration) this.turn(false);
  }
}
