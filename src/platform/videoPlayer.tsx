import {
  setVideoCacheSizeAsync,
  useVideoPlayer as useNativePlayer,
  VideoView as NativeVideoView,
  type VideoPlayer as NativePlayer,
} from 'expo-video';
import { useEffect, useState } from 'react';
import type {
  VideoPlayer,
  VideoPlayerSetup,
  VideoSource,
  VideoStatus,
  VideoStatusChange,
  VideoViewProps,
} from './videoPlayerTypes';
import { Listeners } from './listeners';

/** The player reports that it is ready and that it runs one after the other. */
const REPORTS_APART_MS = 100;

export const setVideoCacheSize = (bytes: number): Promise<void> => setVideoCacheSizeAsync(bytes);

/** A player that lives as long as the component that asks for it. */
export function useVideoPlayer({ muted = false, timeUpdateSeconds = 0, bufferSeconds }: VideoPlayerSetup = {}) {
  const native = useNativePlayer(null, (player) => {
    player.loop = false;
    player.muted = muted;
    player.preservesPitch = true; // voices stay voices at every speed
    player.timeUpdateEventInterval = timeUpdateSeconds;
    player.keepScreenOnWhilePlaying = false; // else it would from now on, also before it plays
    if (bufferSeconds)
      player.bufferOptions = {
        preferredForwardBufferDuration: bufferSeconds.ahead,
        minBufferForPlayback: bufferSeconds.toPlay,
      };
  });
  const [player] = useState(() => new PhonePlayer(native));
  useEffect(() => player.hold(native), [player, native]);
  return player;
}

export function VideoView({ player, contentFit, onFirstFrame, style }: VideoViewProps) {
  const phonePlayer = player instanceof PhonePlayer ? player : null;
  return (
    <NativeVideoView
      player={phonePlayer?.native ?? null}
      contentFit={contentFit}
      nativeControls={false}
      onFirstFrameRender={() => {
        phonePlayer?.lightScreen();
        onFirstFrame?.();
      }}
      style={style}
    />
  );
}

/** What the app's own native views know a player by. */
export const nativeIdOf = (player: VideoPlayer): number | null =>
  player instanceof PhonePlayer
    ? ((player.native as { __expo_shared_object_id__?: number } | null)?.__expo_shared_object_id__ ?? null)
    : null;

/** The phone's player stops "playing" whenever it waits for data, and does not start again after an end or a failure. */
export class PhonePlayer implements VideoPlayer {
  /** None once the library has released it: then it would throw at every call. */
  native: NativePlayer | null;
  private source: VideoSource | null = null;
  private isOn = false;
  /** Until the new video is in place, the phone's player tells of the old one. */
  private replacing = 0;
  private hasEnded = false;
  private readonly playingListeners = new Listeners();
  readonly onPlayingChange = this.playingListeners.add;

  constructor(native: NativePlayer) {
    this.native = native;
    native.addListener('playingChange', this.takeReport);
    native.addListener('statusChange', this.takeReport);
    native.addListener('playToEnd', () => {
      this.hasEnded = true;
      native.pause(); // else it would run on by itself after a seek back
    });
  }

  /** Until the returned function is called. */
  hold(native: NativePlayer): () => void {
    this.native = native;
    return () => {
      this.native = null;
    };
  }

  get isReleased(): boolean {
    return this.native === null;
  }
  get status(): VideoStatus {
    if (!this.native) return 'idle';
    return this.replacing > 0 ? 'loading' : this.native.status;
  }
  get playing(): boolean {
    return this.native !== null && this.isOn;
  }
  get duration(): number {
    return this.native?.duration ?? NaN;
  }
  get currentTime(): number {
    return this.native?.currentTime ?? NaN;
  }

  play(): void {
    if (!this.source || !this.native) return;
    if (this.native.status === 'error') void this.tryAgain(this.source);
    else if (this.hasEnded) this.native.replay();
    else this.native.play();
    this.hasEnded = false;
    this.turn(true);
  }

  pause(): void {
    this.native?.pause();
    this.turn(false);
  }

  seekTo(seconds: number): void {
    this.hasEnded = false;
    if (this.native) this.native.currentTime = seconds;
  }

  seekBy(seconds: number): void {
    this.hasEnded = false;
    this.native?.seekBy(seconds);
  }

  setMuted(isMuted: boolean): void {
    if (this.native) this.native.muted = isMuted;
  }

  setPlaybackRate(rate: number): void {
    if (this.native) this.native.playbackRate = rate;
  }

  setMixesWithOthers(isMixing: boolean): void {
    if (this.native) this.native.audioMixingMode = isMixing ? 'mixWithOthers' : 'auto';
  }

  async replaceAsync(source: VideoSource | null): Promise<void> {
    this.pause();
    this.source = source;
    this.hasEnded = false;
    this.replacing += 1;
    try {
      await this.load(source);
    } finally {
      this.replacing -= 1;
    }
  }

  /**
   * The screen stays on while it plays. That is done by the views that are there when the library is told so: a film that
   * goes on in another view needs it told again. A "yes" without a "no" before it would never end.
   */
  lightScreen(): void {
    if (!this.native) return;
    this.native.keepScreenOnWhilePlaying = false;
    if (this.isOn) this.native.keepScreenOnWhilePlaying = true;
  }

  readonly onTimeUpdate = (listener: () => void): (() => void) => {
    const subscription = this.native?.addListener('timeUpdate', listener);
    return () => subscription?.remove();
  };

  readonly onStatusChange = (listener: (change: VideoStatusChange) => void): (() => void) => {
    const subscription = this.native?.addListener('statusChange', ({ status, oldStatus = status, error }) =>
      listener({ status, oldStatus, error }),
    );
    return () => subscription?.remove();
  };

  private async tryAgain(source: VideoSource): Promise<void> {
    const position = this.currentTime;
    await this.load(source);
    this.seekTo(position);
    this.native?.play();
  }

  private async load(source: VideoSource | null): Promise<void> {
    try {
      await this.native?.replaceAsync(source);
    } catch (error) {
      if (!this.isReleased) throw error;
    }
  }

  private readonly takeReport = () => {
    if (this.native?.playing) return this.turn(true);
    if (this.native?.status === 'loading') return;
    // Paused by the phone (for a call), ended or failed: unless the other report is still on its way. Headphones that are
    // pulled out pause nothing: the library does not ask Android for that.
    setTimeout(() => {
      if (!this.native?.playing && this.native?.status !== 'loading') this.turn(false);
    }, REPORTS_APART_MS);
  };

  private turn(isOn: boolean): void {
    if (isOn === this.isOn) return;
    this.isOn = isOn;
    this.lightScreen();
    this.playingListeners.tell();
  }
}
