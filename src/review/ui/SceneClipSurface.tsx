import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { ReviewSceneVideoSurface } from '@/player/ui/clips/ReviewSceneVideoSurface';
import type { HeadScene } from '../data/useHeadScene';

interface SceneClipSurfaceProps {
  scene: HeadScene;
  /** Beside starting the clip. */
  onPlay?: () => void;
  playRingActive?: boolean;
}

/** The clip of the card on screen, on the card itself or among its examples. */
export function SceneClipSurface({ scene, onPlay, playRingActive }: SceneClipSurfaceProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const { controls, canPlay, statusKey, details } = scene;
  return (
    <ReviewSceneVideoSurface
      player={controls.scenePlayer}
      isScenePlaying={controls.isScenePlaying}
      isSceneLoading={controls.isSceneLoading}
      canPlayStreaming={canPlay}
      sceneStreamStatusLine={statusKey && t(statusKey)}
      loadingA11y={t('player.playback.loading')}
      isPlaybackUnauthorized={statusKey !== null && details.failure === 'unauthorized'}
      playbackQueryIsError={statusKey !== null && details.failure !== null}
      onRetryRefetch={() => void details.refetch()}
      onOverlayPlay={() => {
        controls.handleSceneOverlayPlay();
        onPlay?.();
      }}
      onPauseTap={controls.handleScenePauseFromVideoTap}
      onUnauthorized={() => router.push('/auth')}
      playRingActive={playRingActive}
      containerClassName="aspect-video w-full"
    />
  );
}
