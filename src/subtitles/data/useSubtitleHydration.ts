import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { logger } from '@/core/logger';
import { onNetworkReturn } from '@/core/sync/online';
import type { Db } from '@/platform/databaseTypes';
import type { SubtitleCue } from '../model/cue';
import { cuesFromBody } from '../model/cuesFromBody';
import { enrichCuesWithTokenVisualCache } from '../model/tokenVisuals';
import { fetchSubtitleResponse, readTrack } from './loadSubtitles';
import { persistSubtitleBody, resolveCachedSubtitleBody } from './subtitleCache';

const SCOPE = 'useSubtitleHydration';

type SubtitleStatus = 'idle' | 'downloading' | 'parsing' | 'importing' | 'ready' | 'failed';

interface Track {
  db: Db;
  videoId: string;
  /** "off" when the learner wants no subtitles. */
  subtitleTrackKey: string;
  fileUrl: string | null | undefined;
}

interface HydrationOptions extends Track {
  /** The film's details are there. */
  enabled: boolean;
  initSession: (cues: SubtitleCue[]) => void;
  /** The message while nothing is loading. */
  subtitleIdleMessage: string;
}

/** Fills the player's lines from the device, then from the network, and tells how far that is. */
export function useSubtitleHydration({ initSession, subtitleIdleMessage, enabled, ...track }: HydrationOptions) {
  const { db, videoId, subtitleTrackKey, fileUrl } = track;
  const { t } = useTranslation();
  const [subtitleStatus, setSubtitleStatus] = useState<SubtitleStatus>('idle');
  const [attempt, setAttempt] = useState(0);
  const show = useEffectEvent((status: SubtitleStatus, cues?: SubtitleCue[]) => {
    if (cues) initSession(enrichCuesWithTokenVisualCache(cues));
    setSubtitleStatus(status);
  });

  useEffect(() => {
    const run = new AbortController();
    const wanted = enabled && subtitleTrackKey !== 'off';
    void hydrate({ db, videoId, subtitleTrackKey, fileUrl: wanted ? fileUrl : null }, run.signal, (status, cues) => {
      if (!run.signal.aborted) show(status, cues);
    });
    return () => run.abort();
  }, [db, enabled, fileUrl, subtitleTrackKey, videoId, attempt]);

  const hasFailed = subtitleStatus === 'failed';
  useEffect(() => (hasFailed ? onNetworkReturn(() => setAttempt((count) => count + 1)) : undefined), [hasFailed]);

  const isLoading = subtitleStatus === 'downloading' || subtitleStatus === 'parsing' || subtitleStatus === 'importing';
  return {
    subtitleStatus,
    subtitleLoadingMessage: isLoading ? t(`player.subtitle_status.${subtitleStatus}`) : subtitleIdleMessage,
  };
}

async function hydrate(
  { db, videoId, subtitleTrackKey, fileUrl }: Track,
  signal: AbortSignal,
  /** Replaces the player's lines when it is given some. */
  show: (status: SubtitleStatus, cues?: SubtitleCue[]) => void,
): Promise<void> {
  if (!fileUrl) {
    show('ready', []);
    return;
  }
  let hasLines = false;
  try {
    show('downloading');
    const cached = await resolveCachedSubtitleBody(db, videoId, subtitleTrackKey);
    if (signal.aborted) return;
    if (cached) {
      show('parsing');
      const cues = cuesFromBody(cached, null, fileUrl);
      hasLines = cues.length > 0;
      if (hasLines) show('ready', cues);
    }
    const response = await fetchSubtitleResponse(fileUrl, signal);
    show('parsing');
    const { body, cues } = await readTrack(response, fileUrl);
    if (signal.aborted) return;
    show('importing', cues);
    await persistSubtitleBody(db, videoId, subtitleTrackKey, body);
    show('ready');
  } catch (error) {
    if (signal.aborted) {
      logger.debug(SCOPE, `hydration aborted: ${videoId}, ${subtitleTrackKey}`);
    } else if (hasLines) {
      logger.warn(SCOPE, 'subtitle network refresh failed; using cached cues', { fileUrl }, error);
      show('ready');
    } else {
      logger.error(SCOPE, 'hydrateSubtitleCues failed', error, undefined, { fileUrl });
      show('failed', []);
    }
  }
}
