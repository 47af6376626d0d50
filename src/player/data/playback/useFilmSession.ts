/*
 * Joins one player with the hooks that load its source, recover it and report on it. The bridge
 * and the generations are made once from the player and handed on, so loading and stall recovery
 * judge by the same record. A failure that needs a fresh start comes back through reopen, which
 * raises the opening's count and so changes the key of the source. The reports of watching depend
 * on the caller, who passes each watched time to report and calls reportSeek before a jump.
 */
import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import type { CatalogVideo } from '@/api/shapes/catalog';
import { useAuthStore } from '@/core/session/authStore';
import { useVideoPlayer } from '@/platform/videoPlayer';
import type { PlayerClipConfig, PlayerOnboardingConfig } from '../../model/playerConfig';
import type { WatchSource } from '../../model/playerHref';
import { usePlaybackDropOffReporter } from '../reports/dropOffReporter';
import { useLessonStartedAnalytics } from '../reports/lessonStarted';
import { useVideoProgressReporter } from '../reports/watchReporter';
import type { PlaceInFilm } from '../resume';
import { cachedHlsSource, CLIP_BUFFER } from '../videoCache';
import { useFilmSource } from './filmSource';
import { usePlayerPlaybackBridge } from './playbackBridge';
import { usePlaybackStallRecovery } from './stallRecovery';
import { useVideoPlayerStreamLifecycle } from './streamGenerations';
import { usePlaybackFailures } from './usePlaybackFailures';

export interface Film {
  videoId: string;
  watchSource: WatchSource;
  /** Null for the clip that ships with the app. */
  video: CatalogVideo | null;
  /**
   * False leaves the film without a stream and switches off the progress, lesson and drop-off
   * reports.
   */
  canPlayStreaming: boolean;
  /** Empty when there is none. */
  streamAddress: string;
  startSeconds?: number;
  /** Null for a piece of the film, and for a guest. */
  place: PlaceInFilm | null;
  refetchDetails: () => void;
  onboarding?: PlayerOnboardingConfig;
  clip?: PlayerClipConfig;
}

interface TimeHandlers {
  onTimeMs: (timeMs: number) => void;
  onNativeTimeMs: (timeMs: number) => void;
}

/** The player of one film from open to close: what it plays, how it recovers, and what is reported of it. */
export function useFilmSession(film: Film, { onTimeMs, onNativeTimeMs }: TimeHandlers) {
  const { videoId, watchSource, video, canPlayStreaming, streamAddress, onboarding, clip } = film;
  const isWhole = !onboarding && !clip;
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  // Asks for a time update five times a second. The buffer stays undefined unless a clip is
  // played.
  const player = useVideoPlayer({ timeUpdateSeconds: 0.2, bufferSeconds: clip && CLIP_BUFFER });
  const { bridge, values, ...playback } = usePlayerPlaybackBridge(player, { onTimeMs, onNativeTimeMs });
  const generations = useVideoPlayerStreamLifecycle(player);

  // An onboarding piece opens playing, while a clip or a whole film opens with startsPlaying
  // false. A reopening replaces both values together.
  const [opening, setOpening] = useState({ count: 1, startsPlaying: onboarding !== undefined });
  const failures = usePlaybackFailures({
    player,
    bridge,
    ...playback,
    refetchDetails: film.refetchDetails,
    reopen: (startsPlaying) => {
      // The place is asked for again before the new opening is rendered. Pieces and guests have no
      // place, so nothing happens for them.
      film.place?.askAgain();
      setOpening({ count: opening.count + 1, startsPlaying });
    },
    film: {
      videoId,
      playbackHlsUrl: streamAddress,
      rawHlsUrl: video?.hlsUrl ?? null,
      processingStatus: video?.processingStatus ?? null,
      canPlayStreaming,
    },
  });
  const storedClip = onboarding?.videoSource;
  const stream = canPlayStreaming ? cachedHlsSource(streamAddress) : null;
  usePlaybackStallRecovery({ player, bridge, generations, videoStatus: playback.videoStatus, source: stream });
  // A stored clip wins over the stream. The count stands in the key so that the same source can be
  // opened twice: "1 stored clip" becomes "2 stored clip" after one reopening.
  useFilmSource({
    player,
    bridge,
    generations,
    source: storedClip ?? stream,
    sourceKey: `${opening.count} ${storedClip === undefined ? (stream?.uri ?? '') : 'stored clip'}`,
    startSeconds: film.startSeconds,
    getResumeSeconds: film.place?.take,
    startsPlaying: opening.startsPlaying,
    onFailure: failures.reportLoadFailure,
  });

  // Both are needed: a player that is meant to play but is loading in the middle of a film does
  // not count as running.
  const isRunning = playback.isPlaying && playback.videoStatus === 'readyToPlay';
  const watched = { isPlaying: playback.isPlaying, isRunning };
  const progress = useVideoProgressReporter({
    ...watched,
    videoId,
    source: watchSource,
    place: film.place,
    isAllowed: isAuthenticated && canPlayStreaming,
    getCurrentPlaybackSeconds: bridge.getCurrentPlaybackSeconds,
    getDurationSeconds: bridge.getDurationSecondsSafely,
    syncPositionBeforeSave: bridge.flushPlaybackFromPlayer,
  });
  const lessonStart = useLessonStartedAnalytics({
    isRunning,
    videoId,
    source: watchSource,
    contentType: video?.contentType,
    enabled: !onboarding && canPlayStreaming,
  });
  // Takes signed-in learners and whole films only, whereas progress is also kept for pieces, and
  // the lesson start is also reported for guests.
  const dropOff = usePlaybackDropOffReporter({
    ...watched,
    contentId: videoId,
    // Read when asked, since the length may not be known at render time; 600 seconds become
    // 600000.
    getDurationMs: () => bridge.getDurationSecondsSafely() * 1000,
    enabled: isAuthenticated && canPlayStreaming && isWhole,
  });

  const isFocused = useIsFocused();
  // As an effect event it sees the latest progress without being a dependency, so the effect below
  // runs on a change of focus and not on each render. The pause comes before the save, and nobody
  // waits for the save.
  const leave = useEffectEvent(() => {
    bridge.pauseAndFlushSafely();
    void progress.flushNow();
  });
  useEffect(() => {
    if (!isFocused) leave();
  }, [isFocused]);

  // The surrounding screen starts and pauses its piece of a film by numbers that it counts up.
  const { resumeToken = 0, pauseToken = 0 } = onboarding ?? clip ?? {};
  // Zero means that nothing was asked for, which is also the default without a piece. Counting up
  // from 1 to 2 plays again, which a flag that stays true could not do.
  useEffect(() => {
    if (resumeToken !== 0) player.play();
  }, [resumeToken, player]);
  // Declared after the resume effect, so when both numbers change in one render the pause comes
  // last.
  useEffect(() => {
    if (pauseToken !== 0) bridge.pauseAndFlushSafely();
  }, [pauseToken, bridge]);

  return {
    player,
    bridge,
    values,
    playback,
    failureTextKey:
      storedClip === undefined && !canPlayStreaming ? ('player.playback.not_ready' as const) : failures.textKey,
    /** With every time that counts as watched. */
    report: (timeMs: number) => {
      progress.consumePlaybackTick();
      lessonStart.onPlaybackTick();
      dropOff.onPlaybackTick(timeMs);
    },
    /** Before the learner jumps away from a place. */
    reportSeek: dropOff.onSeek,
  };
}
