import { useEffect, useState, useSyncExternalStore } from 'react';
import { logger } from '@/core/logger';
import { useVideoPlayer } from '@/platform/videoPlayer';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import { cachedHlsSource, CLIP_BUFFER } from '../videoCache';
import { useVideoPlayerStreamLifecycle } from '../playback/streamGenerations';
import { primeSceneAtClipStart, scheduleAfterSeekSettles } from '../playback/waits';

const LOOP_TEST_MS = 250;
const SHORTEST_LEARNING_CLIP_SECONDS = 3;

export interface ScenePlaybackOptions {
  /** A new one loads the clip again, also when it is the same. */
  cardId: string | undefined;
  hasVideoContext: boolean;
  canPlayStreaming: boolean;
  effectiveHlsUrl: string;
  /** Seconds in the video. */
  sceneClipStart: number;
  sceneClipEnd: number;
  isSurfaceVisible: boolean;
  /** The clip that comes next; the same record as long as it is the same clip. */
  nextPrefetch: { hlsUrl: string; clipStart: number } | null;
}

interface ScenePlaybackController {
  scenePlayer: VideoPlayer;
  /** The clip plays as long as this is set, its surface is visible and there is something to play. */
  isScenePlaying: boolean;
  isSceneLoading: boolean;
  setIsScenePlaying(isPlaying: boolean): void;
  handleSceneOverlayPlay(): void;
  handleScenePauseFromVideoTap(): void;
  pauseSceneAndResetPlaying(): void;
}

/** Plays a short piece of a film over and over, always from its start, and loads the next one ahead. */
export function useReviewScenePlayback({
  cardId,
  hasVideoContext,
  canPlayStreaming,
  effectiveHlsUrl,
  sceneClipStart,
  sceneClipEnd,
  isSurfaceVisible,
  nextPrefetch,
}: ScenePlaybackOptions): ScenePlaybackController {
  const scenePlayer = useVideoPlayer({ bufferSeconds: CLIP_BUFFER });
  const prefetchPlayer = useVideoPlayer({ muted: true, bufferSeconds: CLIP_BUFFER });
  const mainGenerations = useVideoPlayerStreamLifecycle(scenePlayer);
  const prefetchGenerations = useVideoPlayerStreamLifecycle(prefetchPlayer);
  const [isScenePlaying, setIsScenePlaying] = useState(false);
  const status = useSyncExternalStore(scenePlayer.onStatusChange, () => scenePlayer.status);
  const isPlayable = hasVideoContext && canPlayStreaming;
  const uri = isPlayable ? effectiveHlsUrl : '';
  const clip = uri && [cardId, sceneClipStart, uri].join(' ');
  /** The clip that waits at its start. Any other one still has to get there, and a press before that would be lost. */
  const [preparedClip, setPreparedClip] = useState('');

  const [wasPlayable, setWasPlayable] = useState(isPlayable);
  if (isPlayable !== wasPlayable) {
    setWasPlayable(isPlayable);
    if (!isPlayable) setIsScenePlaying(false);
  }

  useEffect(() => {
    const generation = mainGenerations.beginGeneration();
    const isOvertaken = () => mainGenerations.isStale(generation);
    const run = startRun('scene replaceAsync failed', {
      task: async (isActive) => {
        await scenePlayer.replaceAsync(uri ? cachedHlsSource(uri) : null);
        if (uri && isActive()) scenePlayer.seekTo(sceneClipStart); // else the film's first seconds would be loaded, too
        const isCurrent = () => isActive() && !isOvertaken();
        if (uri && isCurrent()) await primeSceneAtClipStart(scenePlayer, sceneClipStart, { isCurrent });
      },
      onEnd: () => {
        if (!isOvertaken()) setPreparedClip(clip);
      },
    });
    return () => {
      run.end();
      mainGenerations.beginGeneration();
    };
  }, [clip, uri, sceneClipStart, scenePlayer, mainGenerations]);

  // Takes over from a load that is still under way: the clip waits at its start once it can be seen.
  useEffect(() => {
    if (!isSurfaceVisible || !clip) return;
    const generation = mainGenerations.beginGeneration();
    const run = startRun('surface re-prime failed', {
      task: async (isActive) => {
        const isCurrent = () => isActive() && !mainGenerations.isStale(generation);
        await primeSceneAtClipStart(scenePlayer, sceneClipStart, { isCurrent });
      },
      onEnd: () => setPreparedClip(clip),
    });
    return run.end;
  }, [isSurfaceVisible, clip, sceneClipStart, scenePlayer, mainGenerations]);

  useEffect(() => {
    const generation = prefetchGenerations.beginGeneration();
    const run = startRun('next scene prefetch replaceAsync failed', {
      task: async (isActive) => {
        await prefetchPlayer.replaceAsync(nextPrefetch?.hlsUrl ? cachedHlsSource(nextPrefetch.hlsUrl) : null);
        if (nextPrefetch?.hlsUrl && isActive()) prefetchPlayer.seekTo(nextPrefetch.clipStart);
        const isCurrent = () => isActive() && !prefetchGenerations.isStale(generation);
        if (nextPrefetch?.hlsUrl && isCurrent())
          await primeSceneAtClipStart(prefetchPlayer, nextPrefetch.clipStart, { muted: true, isCurrent });
      },
    });
    return () => {
      run.end();
      prefetchGenerations.beginGeneration();
    };
  }, [nextPrefetch, prefetchPlayer, prefetchGenerations]);

  // A wish to play that comes before the clip waits at its start is kept until then: getting there ends with a pause.
  const isPrepared = clip !== '' && clip === preparedClip;
  useEffect(() => {
    if (!isPrepared || !isSurfaceVisible || !isScenePlaying) {
      scenePlayer.pause();
      return;
    }
    const toStart = () => scenePlayer.seekTo(sceneClipStart);
    scenePlayer.play();
    toStart();
    let isActive = true;
    scheduleAfterSeekSettles(() => isActive && toStart());
    const timer = setInterval(() => {
      if (scenePlayer.currentTime >= sceneClipEnd) toStart();
    }, LOOP_TEST_MS);
    return () => {
      isActive = false;
      clearInterval(timer);
      scenePlayer.pause();
    };
  }, [isScenePlaying, isSurfaceVisible, isPrepared, sceneClipStart, sceneClipEnd, scenePlayer]);

  const isWaiting = (isSurfaceVisible || isScenePlaying) && status === 'loading';
  const isSceneLoading = clip !== '' && (!isPrepared || isWaiting);
  const pauseSceneAndResetPlaying = () => {
    scenePlayer.pause();
    setIsScenePlaying(false);
  };
  return {
    scenePlayer,
    isScenePlaying,
    isSceneLoading,
    setIsScenePlaying,
    handleSceneOverlayPlay: () => {
      if (canPlayStreaming && !isSceneLoading) setIsScenePlaying(true);
    },
    handleScenePauseFromVideoTap: pauseSceneAndResetPlaying,
    pauseSceneAndResetPlaying,
  };
}

interface LearningScenePlaybackOptions {
  sceneKey: string;
  enabled: boolean;
  canPlayStreaming: boolean;
  hlsUrl: string;
  clipStartSec: number;
  clipEndSec: number;
  isSurfaceVisible: boolean;
}

/** A clip for an example: three seconds at least, and nothing loaded ahead. */
export const useLearningScenePlayback = (options: LearningScenePlaybackOptions): ScenePlaybackController =>
  useReviewScenePlayback({
    cardId: options.sceneKey,
    hasVideoContext: options.enabled,
    canPlayStreaming: options.canPlayStreaming,
    effectiveHlsUrl: options.hlsUrl,
    sceneClipStart: options.clipStartSec,
    sceneClipEnd: Math.max(options.clipStartSec + SHORTEST_LEARNING_CLIP_SECONDS, options.clipEndSec),
    isSurfaceVisible: options.isSurfaceVisible,
    nextPrefetch: null,
  });

interface Run {
  task: (isActive: () => boolean) => Promise<void>;
  /** Also after a failure. */
  onEnd?: () => void;
}

/** Starts work that can be overtaken: what it has to say after its end is not heard. */
function startRun(failureMessage: string, { task, onEnd = ignore }: Run) {
  let isActive = true;
  const work = async () => {
    try {
      await task(() => isActive);
    } catch (error) {
      if (isActive) logger.warn('useReviewScenePlayback', failureMessage, error);
    }
    if (isActive) onEnd();
  };
  void work();
  return {
    end: () => {
      isActive = false;
    },
  };
}

const ignore = () => undefined;
