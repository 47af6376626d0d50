import { useEffect, useLayoutEffect, useState } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import { type ActiveCueStore, createActiveCueStore } from '@/subtitles/data/activeCueStore';
import { usePortraitPlayerStore } from '@/subtitles/data/portraitPlayerStore';
import type { SubtitleCue } from '@/subtitles/model/cue';
import { findActiveCueIndex } from '@/subtitles/model/findActiveCueIndex';
import type { PlayerClipConfig } from '../model/playerConfig';
import type { PlaybackBridge } from './playback/playbackBridge';
import { usePlayerSettingsStore } from './playerSettingsStore';

/** A line that the learner picked stays the active one for so long, or until playback reaches it. */
const MANUAL_HOLD_MS = 1200;
/** Smaller steps back are the player's own inaccuracy; longer ones ahead are no playback. */
const SEEK = { backMs: 250, anyMs: 1500 };

/** The list of lines while it is on the screen. */
interface FollowingList {
  seekToCue(cue: SubtitleCue, index: number): void;
  snapToCueIndex(index: number): void;
  setVideoSeeking(isSeeking: boolean): void;
}

interface Surroundings {
  player: Pick<VideoPlayer, 'currentTime' | 'seekTo' | 'play'>;
  bridge: Pick<PlaybackBridge, 'pauseAndFlushSafely' | 'noteChoice'>;
  clip?: Pick<PlayerClipConfig, 'windowMs' | 'onPlayedMs' | 'onWindowEnded'>;
  /** The `index` of the line at which the first lesson waits. */
  hintCueIndex?: number | null;
  onHintCueReached?: () => void;
  /** Every time that counts as watched. */
  report: (timeMs: number) => void;
  /** Tells the display thread. */
  showActive: (index: number) => void;
  showRepeated: (index: number | null) => void;
}

const lines = () => usePortraitPlayerStore.getState().cues;

/** Knows which line is being spoken, and moves the film from line to line. */
export class CueTracker {
  readonly store: ActiveCueStore = createActiveCueStore();
  /** Null while the film fills the screen. */
  private list: FollowingList | null = null;
  private lastMs = 0;
  private repeated: { index: number; startMs: number; endMs: number } | null = null;
  private manualTimer: ReturnType<typeof setTimeout> | undefined;
  private hasEnded = false;
  private hasReachedHint = false;
  private shownIndex = -1;

  constructor(private surroundings: Surroundings) {}

  /** With each drawing of the screen. */
  update(surroundings: Surroundings): void {
    this.surroundings = surroundings;
  }

  readonly follow = (list: FollowingList | null): void => {
    this.list = list;
  };

  /** The list waits while a finger holds the slider. */
  readonly setVideoSeeking = (isSeeking: boolean): void => this.list?.setVideoSeeking(isSeeking);

  readonly onTimeMs = (timeMs: number): void => {
    const { clip, bridge, report } = this.surroundings;
    clip?.onPlayedMs?.(timeMs);
    if (clip && timeMs >= clip.windowMs.endMs) {
      if (this.hasEnded) return;
      this.hasEnded = true;
      bridge.pauseAndFlushSafely();
      clip.onWindowEnded?.();
      return;
    }
    const before = this.lastMs;
    this.lastMs = timeMs;
    report(timeMs);
    const index = findActiveCueIndex(lines(), timeMs);
    this.applyPlayback(index);
    this.waitAtHint(index);
    const isSeek = timeMs + SEEK.backMs < before || Math.abs(timeMs - before) > SEEK.anyMs;
    if (isSeek && index >= 0) this.list?.snapToCueIndex(index);
  };

  /** More often than the above: a line that begins, or ends and is repeated, does not wait for it. */
  readonly onNativeTimeMs = (timeMs: number): void => {
    if (this.repeated && timeMs >= this.repeated.endMs) {
      this.surroundings.player.seekTo(this.repeated.startMs / 1000);
      return;
    }
    const next = this.store.getPlayback() + 1;
    const nextStart = lines()[next]?.startMs;
    if (nextStart !== undefined && timeMs >= nextStart && timeMs - this.lastMs <= SEEK.anyMs)
      this.applyPlayback(findActiveCueIndex(lines(), timeMs));
  };

  /** Another track, or the first. */
  readonly takeLines = (): void => {
    this.stopRepeating();
    this.lastMs = Math.max(0, Math.round(this.surroundings.player.currentTime * 1000));
    this.store.setManual(null);
    this.applyPlayback(findActiveCueIndex(lines(), this.lastMs));
  };

  /** Goes to a line that the learner picked. */
  readonly selectCue = (cue: SubtitleCue, index: number): void => {
    this.surroundings.bridge.noteChoice();
    if (this.repeated && this.repeated.index !== index) this.stopRepeating();
    this.store.setPlayback(index);
    this.store.setManual(index);
    this.showActive();
    clearTimeout(this.manualTimer);
    this.manualTimer = setTimeout(() => this.endManual(), MANUAL_HOLD_MS);
    if (this.list) this.list.seekToCue(cue, index);
    else this.surroundings.player.seekTo(cue.startMs / 1000);
  };

  readonly stepCues = (steps: number): void => {
    const cues = lines();
    const from = this.store.getEffective();
    const isOver = this.lastMs > (cues.at(-1)?.endMs ?? 0);
    if (from < 0 && (steps < 0 || isOver)) return;
    const index = Math.min(cues.length - 1, Math.max(0, from + steps));
    const cue = cues[index];
    if (cue && index !== from) this.selectCue(cue, index);
  };

  readonly toggleRepeat = (cue: SubtitleCue, index: number): void => {
    if (this.repeated?.index === index) {
      this.stopRepeating();
      return;
    }
    this.selectCue(cue, index);
    this.repeated = { index, startMs: cue.startMs, endMs: cue.endMs };
    this.surroundings.showRepeated(index);
    this.surroundings.player.play();
  };

  readonly stopRepeating = (): void => {
    if (!this.repeated) return;
    this.repeated = null;
    this.surroundings.showRepeated(null);
  };

  readonly dispose = (): void => clearTimeout(this.manualTimer);

  private applyPlayback(index: number): void {
    this.store.setPlayback(index);
    if (this.store.getManual() === index) this.endManual();
    this.showActive();
  }

  private endManual(): void {
    clearTimeout(this.manualTimer);
    this.store.setManual(null);
    this.showActive();
  }

  private showActive(): void {
    const index = this.store.getEffective();
    if (index === this.shownIndex) return;
    this.shownIndex = index;
    this.surroundings.showActive(index);
  }

  private waitAtHint(index: number): void {
    const { hintCueIndex, bridge, onHintCueReached } = this.surroundings;
    if (this.hasReachedHint || typeof hintCueIndex !== 'number' || lines()[index]?.index !== hintCueIndex) return;
    this.hasReachedHint = true;
    bridge.pauseAndFlushSafely();
    onHintCueReached?.();
  }

  /** A learner who finds the word alone needs no hint. */
  readonly skipHint = (): void => {
    this.hasReachedHint = true;
  };
}

/** One tracker for the screen, fed with the lines as they come. */
export function useCueTracker(surroundings: Omit<Surroundings, 'showActive' | 'showRepeated'>) {
  const activeCueIndexSV = useSharedValue(-1);
  const [loopCueIndex, setLoopCueIndex] = useState<number | null>(null);
  const all = {
    ...surroundings,
    showActive: (index: number) => activeCueIndexSV.set(index),
    showRepeated: setLoopCueIndex,
  };
  const [tracker] = useState(() => new CueTracker(all));
  useLayoutEffect(() => tracker.update(all));
  useEffect(() => {
    tracker.takeLines();
    const stopLines = usePortraitPlayerStore.subscribe(({ cues }, before) => {
      if (cues !== before.cues) tracker.takeLines();
    });
    const stopSettings = usePlayerSettingsStore.subscribe(({ lineRepeatEnabled }) => {
      if (!lineRepeatEnabled) tracker.stopRepeating();
    });
    return () => {
      stopLines();
      stopSettings();
      tracker.dispose();
    };
  }, [tracker]);
  return { tracker, activeCueIndexSV, loopCueIndex };
}
