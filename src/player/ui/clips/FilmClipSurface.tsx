/*
 * Joins a scene's playback with the state of its film's details and passes both to
 * ReviewSceneVideoSurface. The details turn into one status line, the flags for signing in or
 * retrying, and the refetch behind the retry button. Without details there is no line and neither
 * flag is set.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import type { useReviewScenePlayback } from '../../data/clips/scenePlayback';
import { failureTextKey, type useVideoDetails } from '../../data/videoDetails';
import { ReviewSceneVideoSurface, type ReviewSceneVideoSurfaceProps } from './ReviewSceneVideoSurface';

type FilmDetails = ReturnType<typeof useVideoDetails>;

interface FilmClipSurfaceProps
  extends Pick<ReviewSceneVideoSurfaceProps, 'loadingA11y' | 'playRingActive' | 'containerClassName'> {
  scene: ReturnType<typeof useReviewScenePlayback>;
  canPlay: boolean;
  /** Of the film, which may be missing, refused or not ready; null when nobody has asked for them. */
  details: FilmDetails | null;
  /** Beside starting the clip. */
  onPlay?: () => void;
}

/** The clip of a film, or what stands in its way. */
export function FilmClipSurface({ scene, canPlay, details, onPlay, ...surface }: FilmClipSurfaceProps) {
  const { t } = useTranslation();
  const router = useRouter();
  // Null stands for nothing to say and is passed on as null, so no translation is looked up for
  // it.
  const statusKey = details && statusKeyOf(details);
  return (
    <ReviewSceneVideoSurface
      {...surface}
      player={scene.scenePlayer}
      isScenePlaying={scene.isScenePlaying}
      isSceneLoading={scene.isSceneLoading}
      canPlayStreaming={canPlay}
      sceneStreamStatusLine={statusKey && t(statusKey)}
      isPlaybackUnauthorized={details?.failure === 'unauthorized'}
      playbackQueryIsError={Boolean(details?.failure)}
      onRetryRefetch={() => void details?.refetch()}
      onOverlayPlay={() => {
        scene.handleSceneOverlayPlay();
        onPlay?.();
      }}
      onPauseTap={scene.handleScenePauseFromVideoTap}
      onUnauthorized={() => router.push('/auth')}
    />
  );
}

/**
 * The order matters: a failure hides the loading text, and not ready is said only once loading is
 * over and a video is there. An answer without a video gives null, so no reason is shown.
 */
function statusKeyOf({ failure, isLoading, video, canPlayStreaming }: FilmDetails) {
  if (failure) return failureTextKey(failure);
  if (isLoading) return 'player.playback.loading' as const;
  return video && !canPlayStreaming ? ('player.playback.not_ready' as const) : null;
}
