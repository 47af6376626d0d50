/*
 * Plays three short clips of a film and shows the same surface when playback is refused, has
 * failed or points to a film that is not there. Each Clip turns its start and film into a playback
 * hook call and hands the resulting player and flags to the video surface. The refused and failed
 * cases are set through props and need no failing request.
 */
import { useTranslation } from 'react-i18next';
import { toObjectStorageUrl } from '@/core/objectStorage';
import { useReviewScenePlayback } from '@/player/data/clips/scenePlayback';
import { ReviewSceneVideoSurface } from '@/player/ui/clips/ReviewSceneVideoSurface';
import { AppText } from '@/shell/kit/AppText';

const nothing = () => undefined;

/** Clips of a film that the development backend serves, and what stands there when there is none. */
export function SceneClipSection() {
  const { t } = useTranslation();
  return (
    <>
      <AppText className="text-sm">Three clips</AppText>
      {[20, 120, 240].map((start) => (
        <Clip key={start} start={start} />
      ))}
      <AppText className="text-sm">Refused, failed, not there</AppText>
      <Clip start={0} film="" isPlaybackUnauthorized status={t('library.unauthorizedTitle')} />
      <Clip start={0} film="" playbackQueryIsError status={t('details.load_error')} />
      <Clip start={0} film="films/none/index.m3u8" />
    </>
  );
}

interface ClipProps {
  start: number;
  film?: string;
  status?: string;
  isPlaybackUnauthorized?: boolean;
  playbackQueryIsError?: boolean;
}

/**
 * An empty film stands for having nothing to stream, while leaving film out picks the default one.
 * The path under films/none is not empty, so that clip does count as playable and its trouble
 * arises in playback itself.
 */
function Clip({
  start,
  film = 'films/a-cake-for-number-nine/index.m3u8',
  status,
  isPlaybackUnauthorized = false,
  playbackQueryIsError = false,
}: ClipProps) {
  const { t } = useTranslation();
  const canPlayStreaming = film !== '';
  // Each clip lasts four seconds: a start of 20 gives the range 20 to 24. The card id is the start
  // as text, so the three clips of the first group have different ids. Nothing is prefetched, as
  // there is no next card.
  const scene = useReviewScenePlayback({
    cardId: String(start),
    hasVideoContext: true,
    canPlayStreaming,
    effectiveHlsUrl: toObjectStorageUrl(film) ?? '',
    sceneClipStart: start,
    sceneClipEnd: start + 4,
    isSurfaceVisible: true,
    nextPrefetch: null,
  });
  // A missing status becomes null. Retry and unauthorized handlers are empty, so the refused and
  // failed surfaces stay as they are when pressed.
  return (
    <ReviewSceneVideoSurface
      player={scene.scenePlayer}
      isScenePlaying={scene.isScenePlaying}
      isSceneLoading={scene.isSceneLoading}
      canPlayStreaming={canPlayStreaming}
      sceneStreamStatusLine={status ?? null}
      loadingA11y={t('player.playback.loading')}
      isPlaybackUnauthorized={isPlaybackUnauthorized}
      playbackQueryIsError={playbackQueryIsError}
      onRetryRefetch={nothing}
      onOverlayPlay={scene.handleSceneOverlayPlay}
      onPauseTap={scene.handleScenePauseFromVideoTap}
      onUnauthorized={nothing}
      containerClassName="h-52 w-full rounded-2xl"
    />
  );
}
