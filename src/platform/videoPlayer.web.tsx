import { Asset } from 'expo-asset';
import type Hls from 'hls.js';
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { Listeners } from './listeners';
import type {
  VideoPlayer,
  VideoPlayerSetup,
  VideoSource,
  VideoStatus,
  VideoStatusChange,
  VideoViewProps,
} from './videoPlayerTypes';

const STATUS_EVENTS = ['emptied', 'loadstart', 'canplay', 'seeking', 'seeked', 'waiting', 'playing', 'ended'] as const;
/** A second failure so soon after the first is no hiccup. */
const TRY_AGAIN_AFTER_MS = 10_000;
/** In the words of a phone's player. */
const OFFLINE = 'Network is unreachable';

interface PageSource {
  address: string;
  isStream: boolean;
}

/** Some browsers play streams only with the help of a script, which is loaded when it is needed. */
const playsStreams = (element: HTMLVideoElement) => element.canPlayType('application/vnd.apple.mpegurl') !== '';

/** The browser keeps its own cache. */
export const setVideoCacheSize = async (_bytes: number): Promise<void> => undefined;

export const nativeIdOf = (_player: VideoPlayer): number | null => null;

/** A player that lives as long as the component that asks for it. */
export function useVideoPlayer(setup: VideoPlayerSetup = {}): VideoPlayer {
  const [player] = useState(() => new PagePlayer(setup));
  useEffect(() => () => player.release(), [player]);
  return player;
}

/** Shows the player's own element, so that playback goes on when another view takes over. */
export function VideoView({ player, contentFit, onFirstFrame, style }: VideoViewProps) {
  const frame = useRef<View>(null);
  const tellFirstFrame = useEffectEvent(() => onFirstFrame?.());
  useEffect(() => (player instanceof PagePlayer ? player.onFrame(tellFirstFrame) : undefined), [player]);
  useLayoutEffect(() => {
    const place: unknown = frame.current;
    if (player instanceof PagePlayer && place instanceof HTMLElement) return player.showIn(place, contentFit);
  }, [player, contentFit]);
  return <View ref={frame} style={[{ overflow: 'hidden' }, style]} />;
}

/**
 * One video element that lives without a view too: a clip is loaded before it is shown. The library's own player for
 * browsers cannot do that, and starts whatever is put into it.
 */
class PagePlayer implements VideoPlayer {
  private readonly element = document.createElement('video');
  isReleased = false;
  status: VideoStatus = 'idle';
  playing = false;
  private source: PageSource | null = null;
  private helper: Hls | undefined;
  private failure: { message: string } | null = null;
  private triedAgainAt = 0;
  private clock: ReturnType<typeof setInterval> | undefined;
  private readonly timeUpdates = new Listeners();
  private readonly playingChanges = new Listeners();
  private readonly statusChanges = new Listeners<VideoStatusChange>();
  readonly onTimeUpdate = this.timeUpdates.add;
  readonly onPlayingChange = this.playingChanges.add;
  readonly onStatusChange = this.statusChanges.add;

  constructor(private readonly setup: VideoPlayerSetup) {
    const { element } = this;
    element.muted = setup.muted ?? false;
    element.playsInline = true;
    element.disablePictureInPicture = true;
    element.preload = 'auto';
    Object.assign(element.style, { width: '100%', height: '100%', display: 'block' });
    for (const event of STATUS_EVENTS) element.addEventListener(event, this.readStatus);
    element.addEventListener('play', this.readPlaying);
    element.addEventListener('pause', this.readPlaying);
    element.addEventListener('loadedmetadata', this.tellTime);
    element.addEventListener('seeked', this.tellTime);
    element.addEventListener('error', () => void this.takeFailure());
  }

  get duration(): number {
    return this.element.duration;
  }
  get currentTime(): number {
    return this.isReleased ? NaN : this.element.currentTime; // an emptied element says that it stands at its start
  }

  play(): void {
    if (this.source === null) return;
    if (this.element.error || this.failure) void this.load(this.source, this.element.currentTime);
    // A browser refuses sound before the first touch of the page.
    this.element.play().catch(this.readPlaying);
  }

  pause(): void {
    this.element.pause();
  }

  seekTo(seconds: number): void {
    this.element.currentTime = seconds;
  }

  seekBy(seconds: number): void {
    this.element.currentTime += seconds;
  }

  setMuted(isMuted: boolean): void {
    this.element.muted = isMuted;
  }

  setPlaybackRate(rate: number): void {
    this.element.defaultPlaybackRate = rate; // holds for the next video too
    this.element.playbackRate = rate;
  }

  /** A browser mixes all sounds by itself. */
  setMixesWithOthers(_isMixing: boolean): void {}

  async replaceAsync(source: VideoSource | null): Promise<void> {
    if (this.isReleased) return;
    const isStream = typeof source === 'object';
    // The import of a file of the app gives a number on a phone and an address here.
    const address = isStream ? source?.uri : Asset.fromModule(source).uri;
    const loading = this.load(address === undefined ? null : { address, isStream }, 0);
    this.readPlaying();
    await loading;
  }

  /** Returns the function that takes it away again, unless another place has it by then. */
  showIn(place: HTMLElement, contentFit: VideoViewProps['contentFit']): () => void {
    const { element } = this;
    element.style.objectFit = contentFit;
    place.append(element);
    return () => {
      if (element.parentNode === place) element.remove();
    };
  }

  /** Calls back once there is a picture to see. */
  readonly onFrame = (listener: () => void): (() => void) => {
    const { element } = this;
    let request = 0;
    const look = () => {
      if (element.readyState < element.HAVE_CURRENT_DATA) return;
      stopLooking();
      request = requestAnimationFrame(listener);
    };
    // After a jump the picture is gone for a moment, and its return is no loading.
    const events = ['loadeddata', 'seeked', 'canplay'];
    const stopLooking = () => events.forEach((event) => element.removeEventListener(event, look));
    for (const event of events) element.addEventListener(event, look);
    look();
    return () => {
      stopLooking();
      cancelAnimationFrame(request);
    };
  };

  release(): void {
    for (const listeners of [this.timeUpdates, this.playingChanges, this.statusChanges]) listeners.clear();
    void this.replaceAsync(null);
    this.isReleased = true;
    this.element.remove();
  }

  /** It comes to rest at the position; what was playing is paused. */
  private async load(source: PageSource | null, position: number): Promise<void> {
    const { element } = this;
    this.source = source;
    this.failure = null;
    this.helper?.destroy();
    this.helper = undefined;
    const needsHelp = source !== null && source.isStream && !playsStreams(element);
    if (source === null || needsHelp) element.removeAttribute('src');
    else element.src = source.address;
    element.load();
    if (position > 0) element.currentTime = position;
    this.readStatus();
    if (needsHelp) await this.loadWithHelp(source, position);
  }

  private async loadWithHelp(source: PageSource, position: number): Promise<void> {
    const { element } = this;
    try {
      const { default: Helper } = await import('hls.js');
      if (this.source !== source) return;
      const helper = new Helper({ startPosition: position });
      this.helper = helper;
      helper.on(Helper.Events.ERROR, (_event, { fatal, type, details, response }) => {
        if (!fatal || this.helper !== helper) return;
        if (type !== Helper.ErrorTypes.NETWORK_ERROR) this.fail(`Decoder failed: ${details}`);
        else this.fail(response?.code ? `Response code: ${response.code}` : OFFLINE);
      });
      const wasStarted = !element.paused; // a new source stops what was started before it
      helper.loadSource(source.address);
      helper.attachMedia(element);
      if (wasStarted) this.play();
    } catch {
      if (this.source === source) this.fail(OFFLINE);
    }
  }

  private fail(message: string): void {
    this.failure = { message };
    this.readStatus();
    this.readPlaying();
  }

  private readonly readStatus = (): void => {
    const status = this.currentStatus();
    if (status === this.status) return;
    const oldStatus = this.status;
    this.status = status;
    this.statusChanges.tell({ status, oldStatus, error: this.failure ?? undefined });
  };

  private currentStatus(): VideoStatus {
    if (this.source === null) return 'idle';
    if (this.failure) return 'error';
    const { readyState, HAVE_FUTURE_DATA, ended } = this.element;
    return readyState >= HAVE_FUTURE_DATA || ended ? 'readyToPlay' : 'loading';
  }

  private readonly readPlaying = (): void => {
    const { paused, error } = this.element;
    if (error && !this.failure) return; // it may go on after another try
    if (this.playing === !paused) return;
    this.playing = !paused;
    clearInterval(this.clock);
    const { timeUpdateSeconds } = this.setup;
    if (this.playing && timeUpdateSeconds) this.clock = setInterval(this.tellTime, timeUpdateSeconds * 1000);
    this.playingChanges.tell();
  };

  private readonly tellTime = (): void => {
    if (this.setup.timeUpdateSeconds) this.timeUpdates.tell();
  };

  /** A browser gives up at the first piece of a stream that it cannot get, and does not say why. */
  private async takeFailure(): Promise<void> {
    const { source, element } = this;
    const { error } = element;
    if (!error || source === null) return;
    const reason =
      error.code === error.MEDIA_ERR_DECODE ? `Decoder failed: ${error.message}` : await askWhy(source.address);
    if (this.source !== source || element.error !== error) return;
    if (reason === null && Date.now() - this.triedAgainAt > TRY_AGAIN_AFTER_MS) {
      this.triedAgainAt = Date.now();
      void this.load(source, element.currentTime);
      if (this.playing) this.play();
      return;
    }
    this.fail(reason ?? error.message);
  }
}

/** What the stream's address answers now, in the words of a phone's player; nothing when all is well there. */
async function askWhy(address: string): Promise<string | null> {
  try {
    const { ok, status } = await fetch(address, { cache: 'no-store' });
    return ok ? null : `Response code: ${status}`;
  } catch {
    return OFFLINE;
  }
}
