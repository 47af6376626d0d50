import type { ViewStyle } from 'react-native';

export type VideoStatus = 'idle' | 'loading' | 'readyToPlay' | 'error';

/** A video that ships with the app (what its import gives), or a stream. */
export type VideoSource = number | StreamSource;

export interface StreamSource {
  uri: string;
  /** Goes through the disk cache that all players share. */
  useCaching?: boolean;
  /** For an address that does not show what it leads to. */
  contentType?: 'hls';
}

export interface VideoStatusChange {
  status: VideoStatus;
  oldStatus: VideoStatus;
  error?: { message: string };
}

/** One video player. Once it has been released with its screen, it does nothing and knows no time. */
export interface VideoPlayer {
  readonly isReleased: boolean;
  readonly status: VideoStatus;
  /** From `play` until it is paused, ends or fails; also while it waits for data. */
  readonly playing: boolean;
  /** Seconds; 0 or not a number while it is not known. */
  readonly duration: number;
  /** Seconds. */
  readonly currentTime: number;
  /** Starts, goes on, starts over after the end, or tries again after a failure. */
  play(): void;
  pause(): void;
  seekTo(seconds: number): void;
  seekBy(seconds: number): void;
  setMuted(isMuted: boolean): void;
  setPlaybackRate(rate: number): void;
  /** Lets other sounds of the phone play on beside it, instead of silencing them. */
  setMixesWithOthers(isMixing: boolean): void;
  /** Takes another video, or none. It waits at its start: only `play` starts it. */
  replaceAsync(source: VideoSource | null): Promise<void>;
  /** Comes at the interval that the player was made with. Each of these returns the function that ends it. */
  onTimeUpdate(listener: () => void): () => void;
  onPlayingChange(listener: () => void): () => void;
  onStatusChange(listener: (change: VideoStatusChange) => void): () => void;
}

export interface VideoPlayerSetup {
  muted?: boolean;
  /** Without it there are no time updates. */
  timeUpdateSeconds?: number;
  /** How much is loaded ahead, and how much at least before it plays; for players that only wait their turn. */
  bufferSeconds?: { ahead: number; toPlay: number };
}

export interface VideoViewProps {
  player: VideoPlayer;
  /** The whole picture, or one that fills the view. */
  contentFit: 'contain' | 'cover';
  /** A picture of the video can be seen. */
  onFirstFrame?: () => void;
  style?: ViewStyle;
}
