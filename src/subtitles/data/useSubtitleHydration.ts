/*
 * Brings the lines of the chosen track into the player and reports the progress as a status with a
 * message. Each change of film, track, address or attempt aborts the former run and starts a new
 * one, which reports back through a callback. Stored lines are shown first and downloaded ones
 * replace them. Only a failure without stored lines counts as failed, and then the return of the
 * network starts another attempt.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { logger } from '@/core/logger';
import { onNetworkReturn } from '@/core/sync/online';
import type { SubtitleCue } from '../model/cue';
import { downloadCues, readKeptCues, type Track } from './loadSubtitles';

const SCOPE = 'useSubtitleHydration';

type SubtitleStatus = 'idle' | 'downloading' | 'parsing' | 'importing' | 'ready' | 'failed';

interface HydrationOptions extends Pick<Track, 'db' | 'videoId'> {
  /** "off" when the learner wants no subtitles. */
  subtitleTrackKey: string;
  fileUrl: string | null | undefined;
  /** The film's details are there. */
  enabled: boolean;
  initSession: (cues: SubtitleCue[]) => void;
  /** The message while nothing is loading. */
  subtitleIdleMessage: string;
}

/** Fills the player's lines from the device, then from the network, and tells how far that is. */
export function useSubtitleHydration(options: HydrationOptions) {
  const { db, videoId, subtitleTrackKey, fileUrl, enabled, initSession, subtitleIdleMessage } = options;
  const { t } = useTranslation();
  const [subtitleStatus, setSubtitleStatus] = useState<SubtitleStatus>('idle');
  const [attempt, setAttempt] = useState(0);
  // As an effect event it calls the latest `initSession` without being a dependency, so a new
  // function from the caller does not restart the download.
  const show = useEffectEvent((status: SubtitleStatus, cues?: SubtitleCue[]) => {
    if (cues) initSession(cues);
    setSubtitleStatus(status);
  });

  useEffect(() => {
    const run = new AbortController();
    const { signal } = run;
    const isWanted = enabled && subtitleTrackKey !== 'off';
    const track = isWanted && fileUrl ? { db, videoId, subtitleTrackKey, fileUrl, signal } : null;
    void hydrate(track, (status, cues) => {
      // Without this check, a late answer for the former track could replace the lines of the
      // current one.
      if (!signal.aborted) show(status, cues);
    });
    return () => run.abort();
  }, [db, enabled, fileUrl, subtitleTrackKey, videoId, attempt]);

  const hasFailed = subtitleStatus === 'failed';
  // Listens only while failed; a raised `attempt` reruns the effect above although the track is
  // the same.
  useEffect(() => (hasFailed ? onNetworkReturn(() => setAttempt((count) => count + 1)) : undefined), [hasFailed]);

  const isLoading = subtitleStatus === 'downloading' || subtitleStatus === 'parsing' || subtitleStatus === 'importing';
  return {
    subtitleStatus,
    subtitleLoadingMessage: isLoading ? t(`player.subtitle_status.${subtitleStatus}`) : subtitleIdleMessage,
  };
}

async function hydrate(
  track: Track | null,
  /** Replaces the player's lines when it is given some. */
  show: (status: SubtitleStatus, cues?: SubtitleCue[]) => void,
): Promise<void> {
  if (!track) {
    // The empty list clears the player; without it the old lines would stay.
    show('ready', []);
    return;
  }
  let hasLines = false;
  try {
    // Passes no lines, so those of the former track remain on screen meanwhile.
    show('downloading');
    const kept = await readKeptCues(track);
    hasLines = kept.length > 0;
    if (hasLines) show('ready', kept);
    await downloadCues(track, {
      onArrival: () => show('parsing'),
      onCues: (cues) => show('importing', cues),
    });
    show('ready');
  } catch (error) {
    const { videoId, subtitleTrackKey, fileUrl, signal } = track;
    if (signal?.aborted) {
      logger.debug(SCOPE, `hydration aborted: ${videoId}, ${subtitleTrackKey}`);
    } else if (hasLines) {
      logger.warn(SCOPE, 'subtitle network refresh failed; using cached cues', { fileUrl }, error);
      // The status may have moved on to "parsing" by now; this sets it back and leaves the stored
      // lines alone.
      show('ready');
    } else {
      logger.error(SCOPE, 'hydrateSubtitleCues failed', error, undefined, { fileUrl });
      show('failed', []);
    }
  }
}
