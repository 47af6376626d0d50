import { useTranslation } from 'react-i18next';
import { FilmClipSurface } from '@/player/ui/clips/FilmClipSurface';
import type { HeadScene } from '../data/useHeadScene';

interface SceneClipSurfaceProps {
  scene: HeadScene;
  /** Beside starting the clip. */
  onPlay?: () => void;
  playRingActive?: boolean;
}

/** The clip of the card on screen, on the card itself or among its examples. */
export function SceneClipSurface({ scene, ...surface }: SceneClipSurfaceProps) {
  const { t } = useTranslation();
  return (
    <FilmClipSurface
      {...surface}
      scene={scene.controls}
      canPlay={scene.canPlay}
      details={scene.details}
      loadingA11y={t('player.playback.loading')}
      containerClassName="aspect-video w-full"
    />
  );
}
