/*
 * Turns the buttons and the slider into seeks, pauses and plays of one film. Each seek first
 * reports the place that is being left, then goes through the bridge: by absolute time when there
 * is a usable window, otherwise by a distance or a ratio. A drag pauses the film at its start, and
 * a ref carries over to its end whether the film should play again.
 */
import { useEffect, useRef } from 'react';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import type { PlaybackBridge } from '../../data/playback/playbackBridge';
import { usePlayerSettingsStore } from '../../data/playerSettingsStore';
import { isUsableWindow, jumpWithin, type PlaybackWindow } from '../../model/timeline';
import type { TimelineValues } from './useTimeline';

const JUMP_MS = 10_000;

interface SteeredFilm {
  player: VideoPlayer;
  bridge: PlaybackBridge;
  timeline: TimelineValues;
  window: PlaybackWindow | null;
  /** The learner is about to leave this place of the film. */
  onSeek: (fromMs: number) => void;
  /** Nothing but the finger moves the film meanwhile. */
  onScrubbing: (isScrubbing: boolean) => void;
}

/** What slider and buttons do to a film. */
export function useFilmControls({ player, bridge, timeline, window, onSeek, onScrubbing }: SteeredFilm) {
  const playsAfterScrub = useRef(false);
  const playbackSpeed = usePlayerSettingsStore((state) => state.playbackSpeed);
  useEffect(() => player.setPlaybackRate(playbackSpeed), [player, playbackSpeed]);

  const nowMs = () => Math.max(0, Math.round(player.currentTime * 1000));
  // Returns the handler and does not jump yet. The place is read at the press, so `onSeek` gets
  // the time before the jump.
  const jump = (deltaMs: number) => () => {
    const timeMs = nowMs();
    onSeek(timeMs);
    if (isUsableWindow(window)) bridge.seekToMs(jumpWithin(timeMs, deltaMs, window));
    else bridge.seekBy(deltaMs);
  };
  return {
    seekBack: jump(-JUMP_MS),
    seekForward: jump(JUMP_MS),
    sliderHandlers: {
      onSlidingStart: () => {
        onScrubbing(true);
        // The bridge's answer decides whether the film plays after the drag. A tap has no start,
        // so the ref stays false and playback is not touched.
        playsAfterScrub.current = bridge.pauseAndFlushSafely(true);
      },
      onSlidingComplete: (seconds: number) => {
        onSeek(nowMs());
        const maxSeconds = timeline.sliderMaxSecondsSV.get();
        // The slider counts from the start of the window: with a start of 60000 ms, second 30
        // becomes 90000 ms. Without a window, second 30 of 120 becomes the ratio 0.25, and a
        // length of 0 seeks nowhere.
        if (isUsableWindow(window)) bridge.seekToMs(window.startMs + 1000 * Math.min(maxSeconds, seconds));
        else if (maxSeconds > 0) bridge.seekToRatio(seconds / maxSeconds);
        if (playsAfterScrub.current) player.play();
        // Reset, or the next tap would start a film that was paused in the meantime.
        playsAfterScrub.current = false;
        onScrubbing(false);
      },
    },
  };
}
