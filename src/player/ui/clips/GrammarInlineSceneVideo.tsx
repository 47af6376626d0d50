import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from 'react-i18next';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { useLearningScenePlayback } from '@/player/data/clips/scenePlayback';
import { failureTextKey, useVideoDetails } from '@/player/data/videoDetails';
import { ReviewSceneVideoSurface } from './ReviewSceneVideoSurface';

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
  const { t } = useTranslation();
  const router = useRouter();
  const id = videoId.trim();
  const isActive = enabled && id !== '';
  const { video, canPlayStreaming, streamAddress, failure, isLoading, refetch } = useVideoDetails(id, {
    enabled: isActive,
  });
  const scene = useLearningScenePlayback({
    sceneKey: sceneKey ?? `${id}-${clipStartSec}`,
    enabled: isActive,
    canPlayStreaming,
    hlsUrl: streamAddress,
    clipStartSec,
    clipEndSec,
    isSurfaceVisible: isActive,
  });
  const stop = useEffectEvent(scene.pauseSceneAndResetPlaying);
  useEffect(() => {
    if (!isActive) stop();
  }, [isActive]);

  const status = () => {
    if (!isActive) return null;
    if (failure) return t(failureTextKey(failure));
    if (isLoading) return t('player.playback.loading');
    return video && !canPlayStreaming ? t('player.playback.not_ready') : null;
  };
  return (
    <View className="overflow-hidden" style={containerStyle}>
      <ReviewSceneVideoSurface
        player={scene.scenePlayer}
        isScenePlaying={scene.isScenePlaying}
        isSceneLoading={scene.isSceneLoading}
        canPlayStreaming={canPlayStreaming}
        sceneStreamStatusLine={status()}
        isPlaybackUnauthorized={failure === 'unauthorized'}
        playbackQueryIsError={failure !== null}
        onRetryRefetch={() => void refetch()}
        onOverlayPlay={scene.handleSceneOverlayPlay}
        onPauseTap={scene.handleScenePauseFromVideoTap}
        onUnauthorized={() => router.push('/auth')}
        containerClassName="size-full"
      />
    </View>
  );
}
