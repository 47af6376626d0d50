import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { logger } from '@/core/logger';
import { onNetworkReturn } from '@/core/sync/online';
import type { VideoPlayer, VideoSource } from '@/platform/videoPlayerTypes';
import {
  isDecoderPlaybackError,
  isDeviceNetworkPlaybackError,
  isMissingPlaybackSource,
} from '../../model/playbackErrors';
import { cachedHlsSource, hlsSource } from '../videoCache';
import type { PlaybackBridge, PlaybackState } from './playbackBridge';
import { type PlaybackFailure, reportPlaybackFailure } from './reportPlaybackFailure';
import { waitUntil } from './waits';

/** How long a stream that is loaded again after a decoder failure may still show the old one. */
const DECODER_PATIENCE_MS = 15_000;

interface FailingFilm extends PlaybackState {
  player: VideoPlayer;
  bridge: PlaybackBridge;
  /** What is known of the film, for the report. */
  film: Pick<PlaybackFailure, 'videoId' | 'playbackHlsUrl' | 'rawHlsUrl' | 'processingStatus' | 'canPlayStreaming'>;
  refetchDetails: () => void;
  /** Opens the film as if for the first time; who has pressed play meanwhile need not do so again. */
  reopen: (startsPlaying: boolean) => void;
}

/**
 * Sees to a film that stops with an error: reloads it when decoder or network were the reason, asks for a new address
 * when the stream is gone, and reports what is left. Gives the text for the learner and the report for a failed load.
 */
export function usePlaybackFailures({
  player,
  bridge,
  film,
  refetchDetails,
  reopen,
  videoStatus,
  playbackError,
  lastStatusChange,
}: FailingFilm) {
  const address = film.playbackHlsUrl;
  const lastKey = useRef('');
  const [spentDecoderReload, setSpentDecoderReload] = useState('');
  const hasFailed = videoStatus === 'error';
  const isMissing = hasFailed && isMissingPlaybackSource(playbackError);
  const isOffline = hasFailed && isDeviceNetworkPlaybackError(playbackError);
  const mayRecover =
    hasFailed && address !== '' && isDecoderPlaybackError(playbackError) && spentDecoderReload !== address;

  const report = (failure: Pick<PlaybackFailure, 'reason' | 'error' | 'oldStatus' | 'generation'>) => {
    lastKey.current = reportPlaybackFailure({ ...film, videoStatus, ...failure }, lastKey.current);
  };

  useEffect(() => {
    lastKey.current = '';
  }, [address]);

  const reportStatus = useEffectEvent(() =>
    report({ reason: 'statusChange', error: playbackError, oldStatus: lastStatusChange?.oldStatus }),
  );
  useEffect(() => {
    if (hasFailed && !mayRecover) reportStatus();
  }, [hasFailed, mayRecover, playbackError]);

  const refetch = useEffectEvent(refetchDetails);
  const hasAskedAgain = useRef(false);
  useEffect(() => {
    if (!isMissing || !address || hasAskedAgain.current) return;
    hasAskedAgain.current = true;
    refetch();
  }, [isMissing, address]);

  useEffect(() => {
    if (!mayRecover) return;
    void (async () => {
      logger.warn('PlayerScreen', 'decoder failed, reloading the stream once', {
        resumeSeconds: bridge.failedAt.seconds,
      });
      try {
        // Past the disk cache: what it holds may be the damage.
        await reloadAfterFailure(player, bridge, hlsSource(address));
        await waitUntil(() => player.status !== 'error', DECODER_PATIENCE_MS);
      } catch (error) {
        logger.warn('PlayerScreen', 'decoder recovery failed', error);
      }
      setSpentDecoderReload(address);
    })();
  }, [mayRecover, address, player, bridge]);

  // The film goes on by itself once the network is back. One that has not opened yet does so, at the learner's place.
  const openAgain = useEffectEvent(reopen);
  useEffect(() => {
    if (!isOffline) return;
    return onNetworkReturn(() => {
      const isUntouched = bridge.getDurationSecondsSafely() === 0 && bridge.choices === 0;
      if (isUntouched) openAgain(bridge.failedAt.wasPlaying);
      else void reloadAfterFailure(player, bridge, cachedHlsSource(address)).catch(() => undefined);
    });
  }, [isOffline, address, player, bridge]);

  const textKey = () => {
    if (!hasFailed || mayRecover) return null;
    if (isMissing) return 'player.playback.source_unavailable' as const;
    return isOffline ? ('player.playback.connection_lost' as const) : ('player.playback.error_generic' as const);
  };
  return {
    textKey: textKey(),
    reportLoadFailure: (error: unknown, generation: number) => report({ reason: 'replaceAsync', error, generation }),
  };
}

/** Loads a source anew and goes on where the failure met it, or where the learner has moved it since. */
async function reloadAfterFailure(player: VideoPlayer, bridge: PlaybackBridge, source: VideoSource): Promise<void> {
  const { wasPlaying } = bridge.failedAt;
  const seconds = player.currentTime || bridge.failedAt.seconds;
  await player.replaceAsync(source);
  player.seekTo(seconds);
  if (wasPlaying) player.play();
}
