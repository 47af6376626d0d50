import { useIsFocused } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { SubtitleTrack } from '@/api/shapes/catalog';
import { toObjectStorageUrl } from '@/core/objectStorage';
import { useUserDatabase } from '@/core/userDatabase';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { usePortraitPlayerStore } from '@/subtitles/data/portraitPlayerStore';
import { useSubtitleHydration } from '@/subtitles/data/useSubtitleHydration';
import type { SubtitleCue } from '@/subtitles/model/cue';
import { enrichCuesWithTokenVisualCache } from '@/subtitles/model/tokenVisuals';
import { chooseTrack } from '../model/subtitleTracks';

interface FilmSubtitles {
  videoId: string;
  /** Empty for the first lesson, which brings its lines itself. */
  tracks: SubtitleTrack[];
  ownCues: SubtitleCue[] | undefined;
}

/** Fills the player's lines from the chosen track, and empties them when the film is closed. */
export function useFilmSubtitles({ videoId, tracks, ownCues }: FilmSubtitles) {
  const { t } = useTranslation();
  const db = useUserDatabase();
  const { locale } = useContentLocale();
  const { initSession, clearSession } = usePortraitPlayerStore.getState();

  // A choice holds until the tracks or the language change; "none" is then forgotten too.
  const situation = [locale, ...tracks.map(({ id, language }) => `${id} ${language}`)].join('|');
  const [choice, setChoice] = useState<{ trackId: string | null; situation: string } | null>(null);
  const track =
    choice?.situation === situation
      ? tracks.find(({ id }) => id === choice.trackId)
      : chooseTrack(tracks, choice?.trackId ?? null, locale);

  const [loaded, setLoaded] = useState<SubtitleCue[]>([]);
  const hydration = useSubtitleHydration({
    db,
    enabled: !ownCues,
    videoId,
    subtitleTrackKey: track?.id ?? 'off',
    fileUrl: toObjectStorageUrl(track?.fileUrl),
    initSession: setLoaded,
    subtitleIdleMessage: t('player.subtitle_processing.message'),
  });

  // Another film may be open behind this one, or over it: the lines on show are those of the one in front.
  const isInFront = useIsFocused();
  const shown = useRef<SubtitleCue[]>(null);
  useEffect(() => {
    if (!isInFront) return;
    shown.current = ownCues ? enrichCuesWithTokenVisualCache(ownCues) : loaded;
    initSession(shown.current);
  }, [isInFront, ownCues, loaded, initSession]);
  useEffect(
    () => () => {
      if (usePortraitPlayerStore.getState().cues === shown.current) clearSession();
    },
    [clearSession],
  );

  const { subtitleStatus, subtitleLoadingMessage } = hydration;
  const isLoading = ['downloading', 'parsing', 'importing'].includes(subtitleStatus);
  return {
    /** What is being done with them right now. */
    progressText: isLoading ? subtitleLoadingMessage : null,
    trackId: track?.id ?? null,
    selectTrack: (trackId: string | null) => setChoice({ trackId, situation }),
  };
}
