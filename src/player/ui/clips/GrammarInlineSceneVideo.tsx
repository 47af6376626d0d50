import { useEffect, useEffectEvent } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { useLearningScenePlayback } from '../../data/clips/scenePlayback';
import { useVideoDetails } from '../../data/videoDetails';
import { FilmClipSurface } from './FilmClipSurface';

const USUAL_CLIP_SECONDS = 5;

interface GrammarInlineSceneVideoProps {
  videoId: string;
  clipStartSec: number;
  clipEndSec?: number;
  /** Its card is the current one, its sheet is open. */
  enabled: boolean;
  /** A new one loads the clip again, also when it is the same. */
  sceneKey?: string;
  containerStyle?: StyleProp<ViewStyle>;
}

/** The film scene of a grammar example, played in place. */
export function GrammarInlineSceneVideo({
  videoId,
  clipStartSec,
  clipEndSec = clipStartSec + USUAL_CLIP_SECONDS,
  enabled,
  sceneKey,
  containerStyle,
}: GrammarInlineSceneVideoProps) {
  const id = videoId.trim();
  const isActive = enabled && id !== '';
  const details = useVideoDetails(id, { enabled: isActive });
  const scene = useLearningScenePlayback({
    sceneKey: sceneKey ?? `${id}-${clipStartSec}`,
    enabled: isActive,
    canPlayStreaming: details.canPlayStreaming,
    hlsUrl: details.streamAddress,
    clipStartSec,
    clipEndSec,
    isSurfaceVisible: isActive,
  });
  const stop = useEffectEvent(scene.pauseSceneAndResetPlaying);
  useEffect(() => {
    if (!isActive) stop();
  }, [isActive]);

  return (
    <View className="overflow-hidden" style={containerStyle}>
      <FilmClipSurface
        scene={scene}
        canPlay={details.canPlayStreaming}
        details={isActive ? details : null}
        containerClassName="size-full"
      />
    </View>
  );
}
