import { Listeners } from '@/platform/listeners';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import { createStreamGenerations } from '@/player/data/playback/streamGenerations';
import { park, scheduleAfterSeekSettles, waitForPlaybackReady } from '@/player/data/playback/waits';
import { cachedHlsSource } from '@/player/data/videoCache';
import type { PathClipCue, PathClipWindow } from '../../model/pathClip';

const POLL_MS = 80;
const LOOP_PAUSE_MS = 600;
/** Until then a player may not have begun what it was told. */
const START_MS = 500;
/** A seek may take this long before the playhead's place counts. */
const LATE_SEEK_MS = 3000;
/** Seconds from the start of a piece at which the film stands there, and at which it has only just left it. */
const AT_START_S = 0.05;
const JUST_BEGUN_S = 0.5;
/** Going back this far into a line starts it again; earlier, it leads to the line before. */
const LINE_AGAIN_MS = 1500;

export interface PathClipPlayOptions {
  /** Other sounds play on beside it. */
  mix?: boolean;
  /** Called once, when the sound comes in. */
  onAudible?: () => void;
}

interface ClipState {
  isPlaying: boolean;
  /** Asked to play, but the picture does not move yet. */
  isStarting: boolean;
  /** The next play goes on where this one was left. */
  isHeld: boolean;
  /** The place of the line under the playhead, if lines are followed. */
  activeCueIndex: number | null;
}

/** What the clip's view was given. */
export interface ClipSetup {
  hlsUrl: string;
  /** The player outlives its view, and keeps its film for the next one. */
  isShared: boolean;
  clip: PathClipWindow;
  /** One piece of the clip, played over and over. */
  phrase: PathClipWindow | null;
  cues: readonly PathClipCue[];
  /** A play that was asked for has no film. */
  onFail?: () => void;
}

/** Seconds in the film. */
interface Range {
  start: number;
  end: number;
}

/** The film that a shared player holds. */
const sharedPlayerSources = new WeakMap<VideoPlayer, string>();

const toRange = ({ startMs, endMs }: PathClipWindow): Range => ({ start: startMs / 1000, end: endMs / 1000 });

/** Plays a piece of a film: once, over and over, or on from where it was left. */
export class ClipPlayback {
  private state: ClipState = { isPlaying: false, isStarting: false, isHeld: false, activeCueIndex: null };
  private readonly listeners = new Listeners();
  private readonly generations = createStreamGenerations();
  private setup: ClipSetup;
  private currentRange: Range;
  private looping = false;
  private source: 'none' | 'loading' | 'ready' | 'failed' = 'none';
  /** Asked for before the film was there. */
  private playPending = false;
  private windowEntered = false;
  private isMuted = true;
  private playStartedAt = 0;
  private heldPlayback: { at: number; range: Range; loop: boolean } | null = null;
  private releasePending = false;
  private playOptions: PathClipPlayOptions | null = null;
  private loopTimer: ReturnType<typeof setTimeout> | null = null;
  private poll: ReturnType<typeof setInterval> | undefined;

  constructor(
    readonly player: VideoPlayer,
    setup: ClipSetup,
  ) {
    this.setup = setup;
    this.currentRange = this.window;
  }

  readonly subscribe = this.listeners.add;
  readonly getState = (): ClipState => this.state;

  private get window(): Range {
    return toRange(this.setup.phrase ?? this.setup.clip);
  }

  private get startOfPlay(): number {
    return this.heldPlayback?.at ?? this.currentRange.start;
  }

  /** Loads the film when it is another one, and moves to the clip's window when that has changed. */
  update(setup: ClipSetup): void {
    const before = { ...this.window, hlsUrl: this.setup.hlsUrl, isShared: this.setup.isShared };
    this.setup = setup;
    const { start, end } = this.window;
    if (before.start !== start || before.end !== end) {
      this.currentRange = { start, end };
      this.dropHeld();
      this.rewind();
    }
    const isSameFilm = before.hlsUrl === setup.hlsUrl && before.isShared === setup.isShared;
    if (this.source === 'none' || !isSameFilm) {
      this.dropHeld();
      this.change({ activeCueIndex: null });
      void this.load();
    }
  }

  /** Begins with the view; the returned function ends it. */
  attach(): () => void {
    const endStatus = this.player.onStatusChange(({ status }) => {
      if (status === 'error') this.fail();
    });
    return () => {
      endStatus();
      this.generations.beginGeneration();
      this.cancelLoop();
      clearInterval(this.poll);
      this.source = 'none';
      this.change({ isPlaying: false, isStarting: false });
      if (!this.setup.isShared) return;
      this.player.pause();
      this.mute(true);
      this.player.setMixesWithOthers(false);
    };
  }

  /** The clip from its start, or the phrase over and over. */
  playWindow(): void {
    this.playAnew(this.window, { loop: this.setup.phrase !== null });
  }

  readonly playRange = (startMs: number, endMs: number, options: PathClipPlayOptions | null = null): void => {
    this.playAnew(toRange({ startMs, endMs }), { loop: false, options });
  };

  readonly playLoop = (startMs: number, endMs: number): void => {
    this.playAnew(toRange({ startMs, endMs }), { loop: true });
  };

  readonly stop = (): void => {
    this.dropHeld();
    this.playPending = false;
    this.looping = false;
    this.cancelLoop();
    this.player.pause();
    this.mute(true);
    this.finishOptions();
    this.setStopped();
  };

  /** Waits while something lies over the clip; also with a play that has not begun yet. */
  readonly hold = (): void => {
    if (this.playPending) {
      this.playPending = false;
      this.setHeld(this.heldPlayback ?? { at: this.currentRange.start, range: this.currentRange, loop: this.looping });
      this.change({ isStarting: false });
    } else if (this.state.isPlaying) this.pauseAndHold();
    else return;
    this.releasePending = this.heldPlayback !== null;
  };

  /** Goes on after `hold`, unless the clip was paused before. */
  readonly release = (): void => {
    if (this.releasePending) this.resumeHeld();
  };

  pause(): void {
    this.releasePending = false;
    this.pauseAndHold();
    this.finishOptions();
  }

  /** Goes on where the clip was left, and tells whether there was such a place. */
  resumeHeld(): boolean {
    this.releasePending = false;
    if (!this.heldPlayback) return false;
    this.cancelLoop();
    if (this.source !== 'ready') {
      this.playWhenReady();
      return true;
    }
    const { at, range, loop } = this.heldPlayback;
    this.heldPlayback = null;
    this.currentRange = range;
    this.looping = loop;
    this.windowEntered = true;
    this.playStartedAt = Date.now();
    this.player.seekTo(at);
    this.player.play();
    this.setPlaying();
    return true;
  }

  /** Plays from the next line (1) or the one before (-1) to the clip's end. Tells whether there was a line to go to. */
  seekRelativeCue(direction: 1 | -1): boolean {
    const { cues, clip } = this.setup;
    if (cues.length === 0 || this.looping) return false;
    const current = this.state.activeCueIndex;
    const currentCue = current === null ? undefined : cues[current];
    const ms = this.player.currentTime * 1000;
    const isWellInto = this.state.isPlaying && currentCue !== undefined && ms - currentCue.startMs > LINE_AGAIN_MS;
    const wanted = current === null ? 0 : direction === -1 && isWellInto ? current : current + direction;
    const target = Math.min(Math.max(wanted, 0), cues.length - 1);
    this.change({ activeCueIndex: target });
    this.playAnew(toRange({ startMs: cues[target]?.startMs ?? clip.startMs, endMs: clip.endMs }), { loop: false });
    return true;
  }

  private playAnew(range: Range, play: { loop: boolean; options?: PathClipPlayOptions | null }): void {
    this.dropHeld();
    this.cancelLoop();
    this.finishOptions();
    this.looping = play.loop;
    this.playOptions = play.options ?? null;
    if (this.playOptions?.mix) this.player.setMixesWithOthers(true);
    this.currentRange = range;
    if (this.source !== 'ready') return this.playWhenReady();
    this.change({ isStarting: true });
    this.startRange();
  }

  /** A film that could not be loaded is tried again. */
  private playWhenReady(): void {
    this.playPending = true;
    this.change({ isStarting: true });
    if (this.source === 'failed') void this.load();
  }

  private async load(): Promise<void> {
    const { player } = this;
    const { hlsUrl, isShared } = this.setup;
    const generation = this.generations.beginGeneration();
    const isStale = () => this.generations.isStale(generation);
    this.source = 'loading';
    try {
      if (!isShared || sharedPlayerSources.get(player) !== hlsUrl || player.status !== 'readyToPlay') {
        sharedPlayerSources.delete(player);
        await player.replaceAsync(cachedHlsSource(hlsUrl));
        if (isStale()) return;
        player.seekTo(this.startOfPlay); // else the film's first seconds would be loaded for nothing
        await waitForPlaybackReady(player);
        if (isStale()) return;
        if (isShared) sharedPlayerSources.set(player, hlsUrl);
      }
    } catch {
      if (!isStale()) this.fail();
      return;
    }
    this.parkAt(this.startOfPlay);
    this.source = 'ready';
    if (!this.playPending) return;
    this.playPending = false;
    if (!this.resumeHeld()) this.startRange();
  }

  /** The film could not be had. The next play tries again from the same place, as the same play. */
  private fail(): void {
    this.generations.beginGeneration();
    this.source = 'failed';
    const { isPlaying, isStarting } = this.state;
    this.playPending = false;
    if (!isPlaying && !isStarting) return;
    const seconds = this.player.currentTime;
    const at = this.isInRange(seconds) ? seconds : this.currentRange.start;
    this.setHeld(this.heldPlayback ?? { at, range: this.currentRange, loop: this.looping });
    this.cancelLoop();
    this.finishOptions();
    this.setStopped();
    this.setup.onFail?.();
  }

  private startRange(): void {
    this.windowEntered = false;
    this.playStartedAt = Date.now();
    this.mute(true);
    this.goToStart(AT_START_S);
    this.player.play();
    const { playStartedAt } = this;
    scheduleAfterSeekSettles(() => {
      if (this.state.isPlaying && this.playStartedAt === playStartedAt) this.goToStart(JUST_BEGUN_S);
    });
    this.setPlaying();
  }

  /** A film that is there already moves at once; after a seek it would first load the same place again. */
  private goToStart(tolerance: number): void {
    const { start } = this.currentRange;
    const past = this.player.currentTime - start;
    if (past < -AT_START_S || past > tolerance) this.player.seekTo(start);
  }

  private readonly tick = (): void => {
    const seconds = this.player.currentTime;
    const { start, end } = this.currentRange;
    if (this.state.isStarting && seconds > start + 0.15) this.change({ isStarting: false });
    if (this.isMuted && seconds + 0.05 >= Math.max(this.setup.clip.startMs / 1000, start)) {
      this.mute(false);
      const onAudible = this.playOptions?.onAudible;
      if (this.playOptions) this.playOptions = { mix: this.playOptions.mix };
      onAudible?.();
    }
    if (!this.windowEntered) {
      const isThere = seconds >= start - 1 && seconds < end;
      if (!isThere && Date.now() - this.playStartedAt <= LATE_SEEK_MS) return;
      this.windowEntered = true;
    }
    if (seconds >= end) this.endRange();
    else if (this.hasStoppedByItself()) {
      if (seconds >= this.player.duration - 0.3) this.endRange();
      else this.pause();
    }
    this.followCues(seconds * 1000);
  };

  /** At the end of the film, for a call, or because a browser wants a touch before it lets sound out. */
  private hasStoppedByItself(): boolean {
    return !this.player.playing && this.loopTimer === null && Date.now() - this.playStartedAt > START_MS;
  }

  private endRange(): void {
    this.parkAt(this.currentRange.start);
    if (!this.looping) {
      this.finishOptions();
      this.setStopped();
      return;
    }
    this.loopTimer ??= setTimeout(() => {
      this.loopTimer = null;
      if (this.looping) this.startRange();
    }, LOOP_PAUSE_MS);
  }

  private followCues(ms: number): void {
    const { cues } = this.setup;
    if (cues.length === 0) return;
    const next = cues.findIndex((cue) => cue.startMs > ms);
    const active = (next === -1 ? cues.length : next) - 1;
    this.change({ activeCueIndex: active === -1 ? null : active });
  }

  private pauseAndHold(): void {
    const { looping: loop, currentRange: range } = this;
    this.looping = false;
    this.cancelLoop();
    const seconds = this.player.currentTime;
    this.player.pause();
    this.setHeld(this.isInRange(seconds) ? { at: seconds, range, loop } : null);
    this.setStopped();
  }

  private finishOptions(): void {
    if (this.playOptions?.mix) this.player.setMixesWithOthers(false);
    this.playOptions = null;
  }

  private parkAt(seconds: number): void {
    this.isMuted = true;
    park(this.player, seconds);
  }

  /** To the start of the clip, unless it was left in the middle. */
  private rewind(): void {
    if (!this.heldPlayback) this.player.seekTo(this.window.start);
  }

  private setPlaying(): void {
    clearInterval(this.poll);
    this.poll = setInterval(this.tick, POLL_MS);
    this.change({ isPlaying: true, isHeld: false });
  }

  private setStopped(): void {
    clearInterval(this.poll);
    if (this.state.isPlaying) this.rewind();
    this.change({ isPlaying: false, isStarting: false });
  }

  private setHeld(held: typeof this.heldPlayback): void {
    this.heldPlayback = held;
    this.change({ isHeld: held !== null });
  }

  private dropHeld(): void {
    this.releasePending = false;
    this.setHeld(null);
  }

  private cancelLoop(): void {
    if (this.loopTimer) clearTimeout(this.loopTimer);
    this.loopTimer = null;
  }

  private mute(isMuted: boolean): void {
    this.isMuted = isMuted;
    this.player.setMuted(isMuted);
  }

  private isInRange = (seconds: number): boolean =>
    seconds >= this.currentRange.start && seconds < this.currentRange.end;

  private change(change: Partial<ClipState>): void {
    const next = { ...this.state, ...change };
    const keys = Object.keys(change) as (keyof ClipState)[];
    if (keys.every((key) => next[key] === this.state[key])) return;
    this.state = next;
    this.listeners.tell();
  }
}
