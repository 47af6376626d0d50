/*
 * Acts when a stream that had already been ready falls back to loading: it seeks to the current
 * position after 6 seconds and loads the source again after 13. A change of status clears both
 * timers, so a nudge that helps also cancels the reload. The reload takes a number from the shared
 * generations, which tells it whether newer work has begun meanwhile.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import type { StreamSource, VideoPlayer, VideoStatus } from '@/platform/videoPlayerTypes';
import type { PlaybackBridge } from './playbackBridge';
import type { StreamGenerations } from './streamGenerations';

const NUDGE_AFTER_MS = 6_000;
const RELOAD_AFTER_MS = 13_000;

interface RunningStream {
  player: VideoPlayer;
  bridge: PlaybackBridge;
  generations: StreamGenerations;
  videoStatus: VideoStatus;
  /** None for a clip that ships with the app. */
  source: StreamSource | null;
}

/** Gets a stream going again that has stopped for data in the middle: first by a nudge, then by loading it anew. */
export function usePlaybackStallRecovery({ player, bridge, generations, videoStatus, source }: RunningStream): void {
  const readyAddress = useRef<string>(undefined);
  // Keeping the address and not a mere flag means that the first loading of a new source is no
  // stall.
  useEffect(() => {
    if (videoStatus === 'readyToPlay') readyAddress.current = source?.uri;
  }, [videoStatus, source?.uri]);

  const reload = useEffectEvent(async () => {
    const resumes = bridge.getIsPlayerPlayingSafely();
    const position = positionOf(player);
    if (!source || position === null) return;
    const generation = generations.beginGeneration();
    await player.replaceAsync(source);
    // Newer work may have begun during the await, and a seek now would move its film.
    if (generations.isStale(generation)) return;
    player.seekTo(position);
    if (resumes) player.play();
    bridge.flushPlaybackFromPlayer();
  });
  const isStall = useEffectEvent(() => source !== null && readyAddress.current === source.uri);

  useEffect(() => {
    if (videoStatus !== 'loading' || !isStall()) return;
    const nudge = setTimeout(() => {
      const position = positionOf(player);
      if (position !== null) player.seekTo(position);
    }, NUDGE_AFTER_MS);
    const reloading = setTimeout(() => void reload().catch(() => undefined), RELOAD_AFTER_MS);
    return () => {
      clearTimeout(nudge);
      clearTimeout(reloading);
    };
  }, [videoStatus, player]);
}

/**
 * NaN fails both comparisons and gives null like a negative or infinite time, while 0 is a valid
 * place.
 */
const positionOf = ({ currentTime }: VideoPlayer): number | null =>
  currentTime >= 0 && currentTime < Infinity ? currentTime : null;
