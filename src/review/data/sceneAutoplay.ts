import { createStore } from 'zustand/vanilla';
import type { SceneClip } from '@/leitner/model/sceneClip';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import { park } from '@/player/data/playback/waits';
import { silence, type SceneSlotState } from './sceneClipPool';

/** How long a card waits for its clip. */
const SCENE_START_WAIT_MS = 2500;
const SCENE_READY_ON_ARRIVAL_MS = 250;
/** Without a picture by then, the clip is put to its start once more, and later given up. */
const SCENE_REPARK_MS = 1200;
const SCENE_NO_PICTURE_MS = 4000;
/** Plays without sound at first, so that sound and picture begin together. */
const SCENE_WARMUP_MS = 350;
const SCENE_PROGRESS_TICK_MS = 100;
const SHORTEST_CLIP_SECONDS = 0.5;

export type SceneUnavailableReason = 'load_failed' | 'timeout' | 'no_picture';

export interface SceneInputs {
  clip: SceneClip | null;
  player: VideoPlayer | null;
  /** Missing while no player serves the card. */
  slotState: SceneSlotState | undefined;
  revealed: boolean;
  /** The view has drawn the clip. */
  firstFrameShown: boolean;
}

/** What a card's scene tells. Of `onPlayed` and `onUnavailable` one comes at most, and once. */
export interface SceneListener {
  onReveal(): void;
  onPlayed(waitMs: number, wasReady: boolean): void;
  onUnavailable(reason: SceneUnavailableReason, waitMs: number): void;
  onVideoRestarted(waitMs: number): void;
  onReplay(count: number): void;
}

/**
 * Starts the scene of one card with sound and picture together, or gives it up in time. It is asked again whenever
 * something has changed; each deadline counts from what has happened, so that asking never moves one.
 */
export class SceneAutoplay {
  readonly playback = createStore(() => ({ isPlaying: false, progress: 0 }));
  private readonly mountedAt = Date.now();
  private parkedAt: number | null = null;
  private warmupStartedAt: number | null = null;
  private isSettled = false;
  private reparked = false;
  private replayCount = 0;
  private timers: ReturnType<typeof setTimeout>[] = [];
  private ticker: ReturnType<typeof setInterval> | undefined;
  private now: SceneInputs = {
    clip: null,
    player: null,
    slotState: undefined,
    revealed: false,
    firstFrameShown: false,
  };

  constructor(private readonly listener: SceneListener) {}

  update(inputs: SceneInputs): void {
    if (inputs.player !== this.now.player) this.letGo();
    this.now = inputs;
    this.cancelTimers();
    if (this.isSettled) return;
    const { clip, player, slotState, revealed, firstFrameShown } = inputs;
    if (slotState === 'failed') return this.giveUp('load_failed');
    if (revealed) {
      if (this.warmupStartedAt !== null) player?.pause();
      return;
    }
    if (slotState !== 'ready' || !player || !clip) {
      this.at(this.mountedAt + SCENE_START_WAIT_MS, () => this.giveUp('timeout'));
      return;
    }
    if (this.parkedAt === null) {
      this.parkedAt = Date.now();
      park(player, clip.clipStart);
    }
    const { parkedAt } = this;
    if (firstFrameShown) {
      if (this.warmupStartedAt === null) {
        this.warmupStartedAt = Date.now();
        player.setMuted(true);
        player.play();
      }
      this.at(this.warmupStartedAt + SCENE_WARMUP_MS, () => {
        if (!this.startPlayback()) return this.giveUp('no_picture');
        this.isSettled = true;
        this.listener.onPlayed(Date.now() - this.mountedAt, parkedAt - this.mountedAt < SCENE_READY_ON_ARRIVAL_MS);
      });
      return;
    }
    if (!this.reparked) {
      this.at(parkedAt + SCENE_REPARK_MS, () => {
        this.reparked = true;
        park(player, clip.clipStart);
        this.listener.onVideoRestarted(Date.now() - parkedAt);
      });
    }
    this.at(parkedAt + SCENE_NO_PICTURE_MS, () => this.giveUp('no_picture'));
  }

  /** The learner does not want to wait for the end of the scene. */
  readonly skip = (): void => {
    this.stopPlayback();
    this.listener.onReveal();
  };

  readonly replay = (): void => {
    if (this.startPlayback()) this.listener.onReplay(++this.replayCount);
  };

  /** The card has gone. */
  end(): void {
    this.cancelTimers();
    this.letGo();
  }

  private startPlayback(): boolean {
    const { clip, player } = this.now;
    if (!clip || !player || player.isReleased) return false;
    player.seekTo(clip.clipStart);
    player.setMuted(false);
    player.play();
    this.playback.setState({ isPlaying: true, progress: 0 });
    clearInterval(this.ticker);
    this.ticker = setInterval(() => this.tick(clip, player), SCENE_PROGRESS_TICK_MS);
    return true;
  }

  private tick({ clipStart, clipEnd }: SceneClip, player: VideoPlayer): void {
    const { currentTime, duration, status } = player;
    const length = Math.max(SHORTEST_CLIP_SECONDS, clipEnd - clipStart);
    this.playback.setState({ progress: Math.min(1, Math.max(0, (currentTime - clipStart) / length)) });
    // A clip may reach past the end of its film, and the network may end before both.
    const isOver = currentTime >= clipEnd || (duration > 0 && currentTime >= duration) || status === 'error';
    if (isOver) this.skip();
  }

  private stopPlayback(): void {
    clearInterval(this.ticker);
    const { player } = this.now;
    if (!player) return;
    player.pause();
    this.playback.setState({ isPlaying: false });
  }

  private giveUp(reason: SceneUnavailableReason): void {
    this.isSettled = true;
    this.cancelTimers();
    this.listener.onUnavailable(reason, Date.now() - this.mountedAt);
  }

  private letGo(): void {
    clearInterval(this.ticker);
    if (this.now.player) silence(this.now.player);
    this.playback.setState({ isPlaying: false });
  }

  private at(time: number, task: () => void): void {
    this.timers.push(setTimeout(task, Math.max(0, time - Date.now())));
  }

  private cancelTimers(): void {
    this.timers.forEach(clearTimeout);
    this.timers = [];
  }
}
