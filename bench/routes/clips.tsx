/*
 * Shows three clips of one film, each with its own player, and starts them without a touch. Each
 * clip waits three seconds, then sets its scene playing, and the state from the playback hook goes
 * on to the surface. The callbacks do nothing, as nobody touches this page.
 */
import { useEffect } from 'react';
import { toObjectStorageUrl } from '@/core/objectStorage';
import { useReviewScenePlayback } from '@/player/data/clips/scenePlayback';
import { ReviewSceneVideoSurface } from '@/player/ui/clips/ReviewSceneVideoSurface';

const FILM = toObjectStorageUrl('films/a-cake-for-number-nine/index.m3u8') ?? '';
const nothing = () => undefined;

/** The page of `npm run bench` where three clips play at once. */
export default function ClipsBench() {
  return [20, 120, 240].map((start) => <Clip key={start} start={start} />);
}

function Clip({ start }: { start: number }) {
  const scene = useReviewScenePlayback({
    cardId: String(start),
    hasVideoContext: true,
    canPlayStreaming: true,
    effectiveHlsUrl: FILM,
    sceneClipStart: start,
    sceneClipEnd: start + 60,
    isSurfaceVisible: true,
    nextPrefetch: null,
  });
  const { scenePlayer, setIsScenePlaying } = scene;
  // Browsers refuse to start a video with sound that nobody has touched, so the player is muted at
  // once and again right before it plays. The cleanup stops the timer of a clip that has gone, or
  // whose player has been replaced.
  useEffect(() => {
    scenePlayer.setMuted(true);
    const timer = setTimeout(() => {
      scenePlayer.setMuted(true);
      setIsScenePlaying(true);
    }, 3000);
    return () => clearTimeout(timer);
  }, [scenePlayer, setIsScenePlaying]);
  return (
    <ReviewSceneVideoSurface
      player={scenePlayer}
      isScenePlaying={scene.isScenePlaying}
      canPlayStreaming
      sceneStreamStatusLine={null}
      isPlaybackUnauthorized={false}
      playbackQueryIsError={false}
      onRetryRefetch={nothing}
      onOverlayPlay={nothing}
      onPauseTap={nothing}
      onUnauthorized={nothing}
    />
  );
}
